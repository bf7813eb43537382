import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import type { Code } from '../../shared/coding/codes'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { stored } from '../study/stored'
import { useAnnotations, useCodes } from '../study/useStored'
import { loadAnalysisTranscript } from '../transcript/loadAnalysisTranscript'
import { CaseEvidence } from './CaseEvidence'
import type { SourceContextRequest } from './sourceContext'

/** What opening a source needs of its studio, whichever method that is for. */
interface StudioRoad {
  fail(failure: unknown): void
  controller: { refresh(): Promise<void> }
}

export type OpenSource = (extract: Annotation, options?: { autoPlay?: boolean }) => Promise<void>

/**
 * Leads from an extract to where it was said. The extract plays as soon as it is shown, unless asked not to. Of
 * several sources that were asked for, only the last one opens, and none once the studio was left.
 */
export function useOpenSource(
  project: ProjectDetail,
  { fail, controller }: StudioRoad,
  openTranscript: (transcriptId: string, line: number, annotationId?: string) => void,
): { openSource: OpenSource; closeSource: () => void; dialog: ReactNode } {
  const annotations = useAnnotations(project.id).value ?? []
  const codes = useCodes(project.id).value
  const [source, setSource] = useState<SourceContextRequest>()
  const generation = useRef(0)

  const closeSource = useCallback(() => {
    generation.current += 1
    setSource(undefined)
  }, [])
  useEffect(() => closeSource, [closeSource])

  const openSource: OpenSource = useCallback(
    async (extract, { autoPlay = true } = {}) => {
      const own = ++generation.current
      const isLatest = () => own === generation.current
      try {
        const [doc, codes] = await Promise.all([
          loadAnalysisTranscript(project.id, extract.transcript_id),
          stored.codes.latest(project.id),
        ])
        const interview = project.transcripts.find(({ id }) => id === extract.transcript_id)
        if (isLatest()) {
          setSource({
            autoPlay,
            transcriptId: extract.transcript_id,
            doc,
            audioId: interview?.audio_file_id,
            statement: statementOf(extract, doc, codes),
          })
        }
      } catch (failure) {
        if (isLatest()) fail(failure)
      }
    },
    [project, fail],
  )

  const dialog = source && (
    <CaseEvidence
      key={`${source.transcriptId}:${source.statement.key}`}
      projectId={project.id}
      source={source}
      annotations={annotations}
      codes={codes}
      // What was reviewed on the old words has to be reviewed again, and the store has seen to that.
      changed={() => controller.refresh().catch(fail)}
      close={closeSource}
      openTranscript={openTranscript}
    />
  )
  return { openSource, closeSource, dialog }
}

/** An extract under the names of its codes, with its turn as the interview stands now. */
function statementOf(
  { id, code_ids, segment_id, line_number, quote, quote_start, quote_end }: Annotation,
  { segments }: Pick<TranscriptDocument, 'segments'>,
  codes: readonly Code[],
): SourceContextRequest['statement'] {
  const turn = segments.find((turn) =>
    segment_id ? turn.id === segment_id : turn.line_number === line_number,
  )
  const names = codes.filter((code) => code_ids.includes(code.id)).map(({ name }) => name)
  return {
    key: id,
    annotation_id: id,
    segment_id: turn?.id ?? segment_id ?? '',
    line: turn?.line_number ?? line_number,
    text: names.join(', '),
    quote,
    quote_start,
    quote_end,
    pet: '',
  }
}
