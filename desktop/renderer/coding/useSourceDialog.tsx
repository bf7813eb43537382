import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react'
import type { CaseStatement } from '../../shared/ipa/caseStatements'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { recordIn } from '../study/recordIn'
import { useAnnotations, useCodes } from '../study/useStored'
import { loadAnalysisTranscript } from '../transcript/loadAnalysisTranscript'
import { CaseEvidence } from './CaseEvidence'
import type { SourceContextRequest } from './sourceContext'

interface WantedSource {
  transcriptId: string
  /** What is shown of the interview, as that stands now. */
  find: (doc: TranscriptDocument) => CaseStatement | Promise<CaseStatement>
  /** It is heard as soon as it is shown. */
  autoPlay?: boolean
}

/**
 * Shows words among those around them. Of several sources that were asked for, only the last one opens, and none once
 * the screen was left. `changed` is told once something was stored.
 */
export function useSourceDialog(
  project: ProjectDetail,
  openTranscript: (transcriptId: string, line: number, annotationId?: string) => void,
  changed?: () => void,
): {
  /** Fails with why it can't be shown, if it still is what was asked for last. */
  show: (wanted: WantedSource) => Promise<void>
  close: () => void
  dialog: ReactNode
} {
  const annotations = useAnnotations(project.id).value ?? []
  const codes = useCodes(project.id).value
  const [source, setSource] = useState<SourceContextRequest>()
  const generation = useRef(0)

  const close = useCallback(() => {
    generation.current += 1
    setSource(undefined)
  }, [])
  useEffect(() => close, [close])

  const show = useCallback(
    async ({ transcriptId, find, autoPlay }: WantedSource) => {
      const own = ++generation.current
      const isLatest = () => own === generation.current
      try {
        const doc = await loadAnalysisTranscript(project.id, transcriptId)
        const statement = await find(doc)
        const audioId = recordIn(project.transcripts, transcriptId)?.audio_file_id
        if (isLatest()) setSource({ autoPlay, transcriptId, doc, audioId, statement })
      } catch (failure) {
        if (isLatest()) throw failure
      }
    },
    [project],
  )

  const dialog = source && (
    <CaseEvidence
      key={`${source.transcriptId}:${source.statement.key}`}
      projectId={project.id}
      interviews={project.transcripts}
      source={source}
      annotations={annotations}
      codes={codes}
      changed={changed}
      close={close}
      openTranscript={openTranscript}
    />
  )
  return { show, close, dialog }
}
