/*
 * Joins one player to the audio session that the whole page shares. The player registers as an
 * owner, and its recording is made active when it appears or comes to the front. What it shows is
 * derived from the session's snapshot, and its controls first activate their own recording, except
 * for pausing and changing the speed.
 */
import { useEffect, useId, useMemo } from 'react'
import { PLAYBACK_SPEEDS } from './AudioSession'
import { ownerInFront, useAudioSnapshot, useSharedAudio } from './useSharedAudio'

interface Source {
  src: string
  /** Takes the audio neither when it appears nor from anyone else. */
  passive: boolean
  /** Seconds at which to begin. */
  initialTime: number | null | undefined
  autoPlay: boolean
}

/** One player's share of the page's audio: what it shows of its recording, and what its controls do. */
export function useSharedPlayer({ src, passive, initialTime, autoPlay }: Source) {
  const { session, owners, register } = useSharedAudio()
  const snapshot = useAudioSnapshot()
  const id = useId()
  const front = ownerInFront(owners)?.id

  useEffect(() => register({ id, src, passive }), [register, id, src, passive])
  useEffect(() => {
    if (passive) return
    session.activate(src)
    // A finite time wins: the seek carries autoPlay along. Without one, a toggle starts the
    // recording, and is held back while something plays.
    if (Number.isFinite(initialTime)) session.seek(initialTime as number, autoPlay, false)
    else if (autoPlay && !session.getSnapshot().playing) session.toggle()
  }, [session, src, passive, initialTime, autoPlay])
  // When the owner in front goes away, the newest remaining one that isn't passive activates its
  // recording again.
  useEffect(() => {
    if (front === id && !passive) session.activate(src)
  }, [session, src, passive, front, id])

  const controls = useMemo(() => {
    return {
      toggle() {
        session.activate(src)
        session.toggle()
      },
      playFrom(seconds: number) {
        session.activate(src)
        session.seek(seconds, true)
      },
      scrub(seconds: number) {
        session.activate(src)
        session.scrub(seconds)
      },
      pause() {
        if (session.getSnapshot().src === src) session.pause()
      },
      nextSpeed() {
        // A rate that isn't in the list gives -1, so the next is the first speed, just as after
        // the last.
        const place = PLAYBACK_SPEEDS.indexOf(session.getSnapshot().rate)
        session.setRate(PLAYBACK_SPEEDS[(place + 1) % PLAYBACK_SPEEDS.length] ?? 1)
      },
    }
  }, [session, src])

  const loaded = snapshot.src === src
  const head = {
    current: session.position(src),
    duration: loaded ? snapshot.duration : 0,
    playing: loaded && snapshot.playing,
    rate: snapshot.rate,
  }
  const failed = loaded && snapshot.error
  return { head, failed, controls, concealed: front !== undefined && front !== id }
}

export type PlayerControls = ReturnType<typeof useSharedPlayer>['controls']
