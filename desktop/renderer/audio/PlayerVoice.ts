import type { Silence } from './silences'
import type { VoiceTurn } from './voiceTurns'

/** A moment that the listener noted. */
export interface AudioMoment {
  id: string
  /** Seconds. */
  at: number
  label: string
}

/** Two people talking, as the thread of a player draws them. */
export interface ThreadVoice {
  /** Loudness, 0 to 1; none while it isn't known. */
  levels?: Float32Array
  /** Levels a second. */
  rate: number
  turns: readonly VoiceTurn[]
  /** Long silences that are also quiet. */
  silences: readonly Silence[]
  /** Colours on the thread. */
  participant: string
  interviewer: string
  moments?: readonly AudioMoment[]
}

/** Who asked the questions. */
export interface Asker {
  /** Empty when nobody is named. */
  name: string
  avatarId: string | null
  /** Somebody other than the researcher who uses the application. */
  other: boolean
  projectId: string
  /** What the transcript calls them, when that is a name; else empty. */
  label: string
  /** The project's researcher; can be empty. */
  researcher: string
}

/** What a voiced player shows of one interview. */
export interface PlayerVoice extends ThreadVoice {
  /** The participant's name. */
  name: string
  avatarId: string | null
  /** The interview's own colour. */
  tag: string | null
  /** When each sentence begins, in seconds. */
  sentences: readonly number[]
  asker?: Asker
  /** Notes a moment, at so many seconds, in the screen's own way. */
  onMoment?: (seconds: number) => void
  /** Keeps a moment with the listener's words, which the player asks for. */
  composeMoment?: (seconds: number, text: string) => Promise<unknown>
  /** Where such words outlast a power cut: a key that begins with the ids of the project and the interview. */
  momentKey?: string
  /** Told whether such words are being written, so that they stay in view. */
  onComposing?: (isWritten: boolean) => void
  /** Whether the keys A and N work. */
  letterKeys?: boolean
}
