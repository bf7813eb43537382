import { type RefObject, useEffect, useEffectEvent } from 'react'
import type { StatementSpan } from '../../shared/coding/statementSpan'
import { alignSegment } from '../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { spokenCharEnd } from '../../shared/transcript/wordTimes'
import { useSharedAudio } from '../audio/useSharedAudio'
import { takesTyping } from '../frame/takesTyping'
import { somethingOpen } from '../layout/somethingOpen'
import { leadOf } from './liveSpans'
import type { OwnWay } from './OwnWay'
import { isWriting, listenUntilKey, TURN_TEXT } from './revealAudioPassage'
import { segmentAtAudioTime } from './segmentAtAudioTime'
import { useAudioScrubFollow } from './useAudioScrubFollow'
import type { useHeardTurn } from './useHeardTurn'

interface FollowVoice {
  getTurns: () => readonly TranscriptSegment[]
  src: string | undefined
  heard: ReturnType<typeof useHeardTurn>
  /** Where it counts that the person scrolls; without it, everywhere in the window. */
  area?: RefObject<HTMLElement | null>
  ownWay: OwnWay
  /** What is heard now is no reason to move. */
  isStill?: boolean
  /** Brings a turn into view, or the word of it that is heard. */
  reveal: (segmentId: string, word?: StatementSpan) => void
}

/** What is said at a time, where that is known; nothing at the beginning of a turn, which is seen with who speaks. */
function wordAt(turn: TranscriptSegment, seconds: number): StatementSpan | undefined {
  const aligned = alignSegment(turn)
  const end = spokenCharEnd(aligned, seconds)
  const start = leadOf(aligned, end)
  return start > 0 ? { start, end } : undefined
}

const MOVES = ['wheel', 'touchmove', 'keydown', 'pointerdown']
const SCROLL_KEYS = ['PageUp', 'PageDown', 'Home', 'End', 'ArrowUp', 'ArrowDown']

/** Whether the person scrolls, be it with keys or the scrollbar. In a text field, keys move its caret. */
function isOwnMove(event: Event): boolean {
  if (event instanceof KeyboardEvent) {
    return SCROLL_KEYS.includes(event.key) && !takesTyping(event.target as Element)
  }
  if (!(event instanceof PointerEvent)) return true
  const { scrollHeight, clientHeight, clientWidth } = event.target as Element
  return scrollHeight > clientHeight && event.offsetX >= clientWidth
}

/**
 * Whether a menu or card belongs to a line, or words are chosen or being chosen: what is pressed next is meant for them.
 */
const holdsWords = () =>
  somethingOpen() ||
  getSelection()?.isCollapsed === false ||
  document.querySelector(`:is(${TURN_TEXT}):active`) !== null

/** Keeps what is heard in view, unless the person writes or looks at something else. */
export function useFollowVoice(following: FollowVoice): void {
  const { getTurns, src, heard, area, ownWay, isStill = false, reveal } = following
  const { session } = useSharedAudio()

  useEffect(() => {
    const place = area?.current ?? window
    const done = new AbortController()
    const take = (event: Event) => isOwnMove(event) && ownWay.take()
    for (const move of MOVES) {
      place.addEventListener(move, take, { passive: true, signal: done.signal })
    }
    return () => done.abort()
  }, [area, ownWay])

  useEffect(() => (heard.playing ? listenUntilKey() : undefined), [heard.playing])
  const follow = useEffectEvent((isNext: boolean) => {
    if (!src || !heard.playing || isStill || ownWay.isTaken || isWriting() || holdsWords()) return
    const turn = getTurns().find(({ id }) => id === heard.id)
    const word = turn && wordAt(turn, session.position(src))
    if (turn && (word || isNext)) reveal(turn.id, word)
  })
  // When playback begins, with each turn, and with the words of a long one.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the turn is looked at anew.
  useEffect(() => {
    follow(true)
    return heard.playing ? session.subscribe(() => follow(false)) : undefined
  }, [session, heard.id, heard.playing])

  const followScrub = useAudioScrubFollow(src, (seconds) => {
    ownWay.end()
    const turn = segmentAtAudioTime(getTurns(), seconds)
    if (turn) reveal(turn.id, wordAt(turn, seconds))
  })
  useEffect(
    () => session.onSeek((moved, seconds) => moved === src && followScrub(seconds)),
    [session, src, followScrub],
  )
}
