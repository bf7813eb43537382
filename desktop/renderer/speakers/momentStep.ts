type MomentState = 'starting' | 'playing' | 'paused' | 'ended'

/** A turn that is heard to get to know its speaker. */
export interface SpeakerMoment {
  /** The speaker it was started for. */
  label: string
  segmentId: string
  /** Seconds in the recording. */
  start: number
  end: number
  /** Counts the moments heard. */
  take: number
  state: MomentState
  /** Paused, and asked to go on. */
  isResuming: boolean
  /** The audio session's count of seeks, as long as nobody else has moved the playback. */
  seekRevision: number
}

interface SessionReport {
  src: string
  seekRevision: number
  playing: boolean
  error: boolean
  /** Seconds, as last published. */
  time: number
  /** Seconds, as the audio element has it at this instant. */
  elementTime: number
  hasEnded: boolean
}

/** Further from the published time, the element is still where it was before the seek. */
const SAME_PLACE = 1.5

/** What becomes of a moment, which lets go as soon as anything else uses the audio. */
export function momentStep(
  moment: SpeakerMoment,
  src: string | undefined,
  now: SessionReport,
): MomentState | 'released' {
  const { state, end, seekRevision, isResuming } = moment
  if (state === 'ended') return state
  if (now.src !== src || now.seekRevision !== seekRevision || now.error) return 'released'
  if (state === 'starting') return now.playing ? 'playing' : state
  if (state === 'paused') {
    if (!now.playing) return state
    return isResuming ? 'playing' : 'released'
  }
  const isPast = now.elementTime >= end && Math.abs(now.elementTime - now.time) < SAME_PLACE
  if (isPast || now.hasEnded) return 'ended'
  return now.playing ? state : 'paused'
}
