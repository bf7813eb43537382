import { useMemo, useSyncExternalStore } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import { extractsByTurn } from '../../shared/ipa/turnExtracts'
import type {
  NamedInterview,
  ProjectDetail,
  TranscriptMeta,
} from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import type { PassageSource } from '../annotator/AnnotatorTarget'
import { recordingSource } from '../audio/recordingSource'
import { useKeptEqual } from '../frame/useKeptEqual'
import { useAnnotations } from '../study/useStored'
import { useAnalysisTranscript } from '../transcript/useAnalysisTranscript'
import { Interview } from './Interview'

/** What is stored of an open interview, and all that follows from it. */
export interface OpenInterview {
  interview: Interview
  meta: NamedInterview
  /** Its words, speakers and times. The notes in it may be old: those of a turn are asked for with `useTurn`. */
  words: TranscriptDocument
  /** Of the whole study. */
  annotations: readonly Annotation[]
  /** Those of this interview, by the id of their turn. */
  extracts: Readonly<Record<string, readonly Annotation[]>>
  /** Of the recording; none for an interview that is only text. */
  src: string | undefined
  source: PassageSource
}

const NONE: readonly never[] = []

/** An interview of the study once it can be analysed, or why it can't. */
export function useInterview(
  project: ProjectDetail,
  transcriptId: string,
): { open?: OpenInterview; error?: string; reload: () => Promise<void> } {
  const { value, error, reload } = useAnalysisTranscript(project.id, transcriptId)
  const interview = useMemo(
    () => new Interview(project.id, transcriptId),
    [project.id, transcriptId],
  )
  const latest = useSyncExternalStore(
    value ? interview.subscribe : subscribeToNothing,
    interview.getWords,
  )
  const words = value && latest
  const annotations = useAnnotations(project.id).value ?? NONE
  const found = useMemo(
    () => (words ? extractsByTurn(annotations, transcriptId, words.segments) : {}),
    [annotations, transcriptId, words],
  )
  const extracts = useKeptEqual(found)
  const meta = project.transcripts.find(({ id }) => id === transcriptId)
  const open = useMemo((): OpenInterview | undefined => {
    if (!words || !meta) return undefined
    return {
      interview,
      meta,
      words,
      annotations,
      extracts,
      src: meta.audio_file_id ? recordingSource(project.id, meta.audio_file_id) : undefined,
      source: sourceOf(meta, words),
    }
  }, [project.id, interview, meta, words, annotations, extracts])
  return { open, error, reload }
}

const subscribeToNothing = () => () => undefined

const sourceOf = (
  { project_id, id, title, json_path }: TranscriptMeta,
  { participant_pseudonym, audio_file }: TranscriptDocument,
): PassageSource => ({
  projectId: project_id,
  transcriptId: id,
  transcriptTitle: title ?? '',
  participant: participant_pseudonym,
  source: json_path || audio_file,
})

/** One turn with the notes on it as they are now. Its row is drawn again when it changes, and no other. */
export const useTurn = (interview: Interview, turnId: string) =>
  useSyncExternalStore(interview.subscribe, () => interview.getTurn(turnId))
