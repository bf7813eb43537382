import { useState } from 'react'
import { quotePlayback } from '../../shared/audio/quotePlayback'
import type { Annotation, AnnotationPatch } from '../../shared/coding/annotations'
import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from '../audio/hasPassageTiming'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { changePassages } from '../studio/createWorkspaces'
import { loadAnalysisTranscript } from '../transcript/loadAnalysisTranscript'
import type { SourceContextRequest } from './sourceContext'

/** Words that a link could lead to instead. */
export interface SourceRepairChoice {
  segmentId: string
  /** UTF-16 units in the turn's text, end exclusive. */
  start: number
  end: number
  quote: string
}

/** Leads an extract's link to other words of its interview; what was written about it stays. */
export function useSourceRepair(
  projectId: string,
  { transcriptId, audioId }: Pick<SourceContextRequest, 'transcriptId' | 'audioId'>,
  changed?: () => void,
) {
  const [choice, setChoice] = useState<SourceRepairChoice>()
  const [relinked, setRelinked] = useState<Annotation>()
  const [isRepairing, setRepairing] = useState(false)
  const [error, setError] = useState('')

  function choose(chosen: SourceRepairChoice | undefined) {
    setError('')
    setChoice(chosen)
  }

  function letGo() {
    choose(undefined)
    getSelection()?.removeAllRanges()
  }

  async function repair(annotation: Annotation, chosen: SourceRepairChoice) {
    setRepairing(true)
    setError('')
    try {
      const document = await loadAnalysisTranscript(projectId, transcriptId)
      const link = linkTo(chosen, document, Boolean(audioId))
      const update = () => api.annotations.update(projectId, annotation.id, link)
      setRelinked(await changePassages(projectId, update))
      letGo()
      changed?.()
    } catch (failure) {
      setError(friendlyError(failure))
    }
    setRepairing(false)
  }

  return { choice, choose, letGo, relinked, isRepairing, error, repair }
}

export type SourceRepair = ReturnType<typeof useSourceRepair>

/** Refused when the interview says something else there by now. */
function linkTo(
  { segmentId, start, end, quote }: SourceRepairChoice,
  { segments }: TranscriptDocument,
  isRecorded: boolean,
): AnnotationPatch {
  const turn = segments.find(({ id }) => id === segmentId)
  if (turn?.text.slice(start, end) !== quote) {
    throw new Error('The source changed again. Reopen its context and select the words again.')
  }
  const words = { quote, quote_start: start, quote_end: end }
  const isTimed = isRecorded && hasPassageTiming(turn)
  return {
    ...words,
    segment_id: segmentId,
    line_number: turn.line_number,
    timestamp: isTimed ? formatTimestamp(quotePlayback(turn, words).start) : '',
    speaker: turn.speaker,
  }
}
