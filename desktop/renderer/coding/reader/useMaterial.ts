/*
 * Gathers the transcript, codes and annotations of a project and derives from them what one
 * interview needs. Annotations are narrowed to the case, joined with voice marks if that layer is
 * on, and then grouped by turn through a finder built from the present turns. Each derived step is
 * memoised on its inputs, so a new transcript rebuilds the finder and the grouping but not the
 * narrowed lists.
 */
import { useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import { turnFinder } from '../../../shared/coding/turnFinder'
import {
  codedIn,
  passagesByTurn,
  type TurnPassage,
  voiceMarksIn,
} from '../../../shared/coding/turnPassages'
import type { NamedInterview } from '../../../shared/study/projectRecords'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { recordingSource } from '../../audio/recordingSource'
import { useKeptEqual } from '../../frame/useKeptEqual'
import type { Stored } from '../../study/StoredCopies'
import { useAnnotations, useCodes } from '../../study/useStored'
import { useAnalysisTranscript } from '../../transcript/useAnalysisTranscript'
import type { ReaderHost } from './ReaderHost'

/** All that is stored of what is read, as it is now. */
export interface Material {
  /**
   * Kept whole because its value is undefined until there is a transcript, which the empty list in
   * turns can't tell from one without segments.
   */
  transcript: Stored<TranscriptDocument>
  turns: readonly TranscriptSegment[]
  interview: NamedInterview | undefined
  /** Of the recording; none for an interview that is only text. */
  src: string | undefined
  codes: readonly Code[]
  /** Of the whole study. */
  extracts: readonly Annotation[]
  /** Of this interview, and those that its text is marked with by turn. */
  coded: readonly Annotation[]
  /**
   * Empty unless the host asks for the voice layer.
   */
  voices: readonly Annotation[]
  /**
   * Holds voice marks as well as coded passages.
   */
  byTurn: Readonly<Record<string, readonly TurnPassage[]>>
  turnOf: ReturnType<typeof turnFinder<TranscriptSegment>>
}

/**
 * One shared array, since a new one at each drawing would make the memos below run again while
 * nothing has been read.
 */
const NONE: readonly never[] = []

export function useMaterial({ project, caseId, voiceLayer = false }: ReaderHost): Material {
  const transcript = useAnalysisTranscript(project.id, caseId)
  const turns = transcript.value?.segments ?? NONE
  const codes = useCodes(project.id).value ?? NONE
  const extracts = useAnnotations(project.id).value ?? NONE
  const coded = useMemo(() => codedIn(extracts, caseId), [extracts, caseId])
  const voices = useMemo(
    () => (voiceLayer ? voiceMarksIn(extracts, caseId) : NONE),
    [extracts, caseId, voiceLayer],
  )
  const turnOf = useMemo(() => turnFinder(turns), [turns])
  const found = useMemo(
    () => passagesByTurn([...coded, ...voices], turnOf),
    [coded, voices, turnOf],
  )
  const interview = project.transcripts.find(({ id }) => id === caseId)
  const recording = interview?.audio_file_id
  return {
    transcript,
    turns,
    interview,
    src: recording ? recordingSource(project.id, recording) : undefined,
    codes,
    extracts,
    coded,
    voices,
    byTurn: useKeptEqual(found),
    turnOf,
  }
}
