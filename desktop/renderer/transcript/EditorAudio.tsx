/*
 * Draws the player for the interview's recording and lends it to the desk, so that other parts can
 * play from it. The voices drawn in the player are worked out from a copy of the document that
 * changes only when speakers, times or word counts do. The pseudonyms are laid over the finished
 * voices afterwards, so switching them on or off leaves the voices' own input as it was.
 */
import { useCallback, useState } from 'react'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import { AudioPlayer, type AudioPlayerHandle } from '../audio/AudioPlayer'
import { usePlayerVoice } from '../audio/usePlayerVoice'
import { useSharedAudio } from '../audio/useSharedAudio'
import type { LineDesk } from './LineDesk'
import { underPseudonyms } from './underPseudonyms'

interface EditorAudioProps {
  project: ProjectDetailForScreens
  document: TranscriptDocument
  src: string
  desk: LineDesk
  showsPseudonyms: boolean
  /** The recording can't be found or read. */
  onLost: () => void
}

/** Plays the interview, for its lines too. */
export function EditorAudio(props: EditorAudioProps) {
  const { project, document, src, desk, showsPseudonyms, onLost } = props
  const { session } = useSharedAudio()
  const { transcriptId } = desk.transcript
  const doc = useVoices(document)
  const voice = usePlayerVoice({ project, transcriptId, doc })
  const shown = voice && showsPseudonyms ? underPseudonyms(voice, document.segments) : voice
  const lend = useCallback(
    (player: AudioPlayerHandle | null) => {
      // React calls this with null when the player goes, which takes it off the desk so that
      // nobody plays through one that is gone. The position is a function, so it is read at the
      // moment of asking.
      desk.recording = player ? { player, position: () => session.position(src) } : undefined
    },
    [desk, session, src],
  )
  return <AudioPlayer ref={lend} src={src} voice={shown} onError={onLost} wrapNarrow />
}

/**
 * Turns are compared by content when they aren't the same object. Correcting a word in a turn of
 * 12 words leaves 12, so the voice is the same; a changed speaker or time makes it another.
 */
const isSameVoice = (a: TranscriptSegment, b: TranscriptSegment | undefined) =>
  a === b ||
  (a.speaker === b?.speaker &&
    a.start === b.start &&
    a.end === b.end &&
    a.words?.length === b.words?.length)

/** The document as it was when who speaks when last changed: a corrected word is no reason to draw voices anew. */
function useVoices(document: TranscriptDocument): TranscriptDocument {
  const [steady, setSteady] = useState(document)
  // The lengths are compared before the turns, since every() looks only at the steady ones and
  // would miss a turn added at the end.
  const isSame =
    steady.participant_pseudonym === document.participant_pseudonym &&
    steady.segments.length === document.segments.length &&
    steady.segments.every((turn, index) => isSameVoice(turn, document.segments[index]))
  if (isSame) return steady
  // State is set while rendering, which React answers by rendering again at once. That ends after
  // one round, because the steady document is then the current one and isSame holds.
  setSteady(document)
  return document
}
