import {
  useCallback,
  useEffect,
  useId,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react'
import { quotePlayback } from '../../shared/audio/quotePlayback'
import type { Quotation, StatementSpan } from '../../shared/coding/statementSpan'
import { type AlignedWord, alignSegment } from '../../shared/transcript/alignSegment'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import type { AudioSession } from './AudioSession'
import { hasPassageTiming } from './hasPassageTiming'
import { recordingSource } from './recordingSource'
import { useSharedAudio } from './useSharedAudio'

/** Words of a turn, to be heard alone. */
interface ClipWords extends Quotation {
  segment_id?: string
}

interface Clip {
  id: string
  src: string
  /** Seconds. */
  start: number
  end: number
  /** What the session counts once it has gone to the clip's start. Any later seek ends the clip. */
  revision: number
}

export interface MapAudition {
  /** What was played last and is still at its words, playing or not; empty for none. */
  clipId: string
  /** What is heard now; empty in silence. */
  playingId: string
  /** What is to be known of the playback, or why there is none. */
  message: string
  /** Plays the words from their first to their last, or pauses them. Nothing happens without a recording. */
  toggle: (
    id: string,
    doc: Pick<TranscriptDocument, 'segments'>,
    words: ClipWords,
    audioId: string | null | undefined,
  ) => void
  stop: () => void
}

/** Seconds. */
const LEAD_OUT = 0.15
const SHORTEST = 0.2

/** Plays the words of single passages, through the one audio that all screens share. */
export function useMapAudio(projectId: string): MapAudition {
  const { session, register } = useSharedAudio()
  const [clip, setClip] = useState<Clip>()
  const [message, setMessage] = useState('')
  const current = useRef<Clip>(undefined)
  const ownerId = useId()
  const src = clip?.src
  const isHeard = useSyncExternalStore(session.subscribe, () => isPlaying(session, clip))
  const hasFailed = useSyncExternalStore(session.subscribe, () => session.getSnapshot().error)

  const play = useCallback((next: Clip | undefined) => {
    current.current = next
    setClip(next)
  }, [])
  const stop = useCallback(() => {
    const { current: ended } = current
    // First: the pause is told to whoever watches the clip.
    play(undefined)
    if (isAtClip(session, ended)) session.pause()
  }, [session, play])

  useEffect(
    () => (src ? register({ id: ownerId, src, passive: true }) : undefined),
    [register, ownerId, src],
  )
  useEffect(() => {
    if (!clip) return
    return session.subscribe(() => {
      if (current.current !== clip) return
      if (!isAtClip(session, clip)) play(undefined)
      else if (session.getSnapshot().time >= clip.end) stop()
    })
  }, [session, clip, play, stop])
  // biome-ignore lint/correctness/useExhaustiveDependencies: a clip belongs to its project.
  useEffect(() => {
    setMessage('')
    return stop
  }, [stop, projectId])

  const toggle: MapAudition['toggle'] = useCallback(
    (id, { segments }, words, audioId) => {
      if (!audioId) return
      if (current.current?.id === id && isPlaying(session, current.current)) return stop()
      const turn = segments.find((segment) => segment.id === words.segment_id)
      if (!turn || !hasPassageTiming(turn)) {
        return setMessage('Show this passage in the transcript. Its audio timing is unavailable.')
      }
      const { note, ...times } = heardIn(turn, words)
      const src = recordingSource(projectId, audioId)
      setMessage(note)
      session.activate(src)
      play({ id, src, ...times, revision: session.getSnapshot().seekRevision + 1 })
      session.seek(times.start, true)
    },
    [session, projectId, play, stop],
  )
  return useMemo(
    () => ({
      clipId: clip?.id ?? '',
      playingId: (isHeard && clip?.id) || '',
      message: hasFailed ? 'The linked audio could not be opened.' : message,
      toggle,
      stop,
    }),
    [clip, isHeard, hasFailed, message, toggle, stop],
  )
}

const isAtClip = (session: AudioSession, clip: Clip | undefined): boolean => {
  const { src, seekRevision } = session.getSnapshot()
  return clip !== undefined && src === clip.src && seekRevision === clip.revision
}

const isPlaying = (session: AudioSession, clip: Clip | undefined): boolean => {
  const { src, playing } = session.getSnapshot()
  return playing && src === clip?.src
}

/** From when to when words are heard, and how exact that is. */
function heardIn(turn: TranscriptSegment, words: Quotation) {
  const aligned = alignSegment(turn)
  const { start, span, timing } = quotePlayback(turn, words, aligned)
  const isTimed = timing === 'word' || timing === 'approximate'
  const end = (isTimed && span && endOf(aligned, span)) || turn.end
  const notes = { word: '', approximate: 'Playback uses approximate word timing.' }
  const note = isTimed ? notes[timing] : 'Playing from the start of the passage.'
  return { start, end: Math.max(start + SHORTEST, end), note }
}

function endOf(aligned: readonly AlignedWord[], { start, end }: StatementSpan): number | undefined {
  const last = aligned.findLast((word) => word.charStart < end && word.charEnd > start)
  return last && Number.isFinite(last.end) ? last.end + LEAD_OUT : undefined
}
