import { type ReactNode, useCallback } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import type { Code } from '../../shared/coding/codes'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { stored } from '../study/stored'
import type { SourceContextRequest } from './sourceContext'
import { useSourceDialog } from './useSourceDialog'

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
  // What was reviewed on the old words has to be reviewed again, and the store has seen to that.
  const changed = () => controller.refresh().catch(fail)
  const { show, close, dialog } = useSourceDialog(project, openTranscript, changed)

  const openSource: OpenSource = useCallback(
    async (extract, { autoPlay = true } = {}) => {
      const find = async (doc: TranscriptDocument) =>
        statementOf(extract, doc, await stored.codes.latest(project.id))
      await show({ transcriptId: extract.transcript_id, find, autoPlay }).catch(fail)
    },
    [project, show, fail],
  )
  return { openSource, closeSource: close, dialog }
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
