import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { useSharedAudio } from '../audio/useSharedAudio'
import { momentStep, type SpeakerMoment } from './momentStep'

/** Seconds before its end at which a paused moment counts as heard. */
const HEARD_OUT = 0.05

const isSounding = (moment?: SpeakerMoment) =>
  moment?.state === 'starting' || moment?.state === 'playing'
const isHeard = (moment?: SpeakerMoment) => moment !== undefined && moment.state !== 'ended'

/** Plays one turn at a time through the shared audio, from its start to its end. */
export function useSpeakerMoment(src: string | undefined, onHearing: (on: boolean) => void) {
  const { session } = useSharedAudio()
  const [moment, setMoment] = useState<SpeakerMoment>()
  /** Known at once, where `moment` waits for the next render. */
  const latest = useRef<SpeakerMoment>(undefined)
  const takes = useRef(0)

  function hold(next?: SpeakerMoment) {
    // At once: the page must not scroll to what plays.
    if (isHeard(next) !== isHeard(latest.current)) onHearing(isHeard(next))
    latest.current = next
    setMoment(next)
  }

  const look = useEffectEvent(() => {
    const held = latest.current
    if (!held) return
    const { audio } = session
    const now = session.getSnapshot()
    const state = momentStep(held, src, {
      ...now,
      elementTime: audio.currentTime,
      hasEnded: audio.ended,
    })
    if (state === held.state) return
    if (state === 'released') return hold()
    hold({ ...held, state, isResuming: false })
    if (state === 'ended' && now.playing) session.pause()
  })
  useEffect(() => session.subscribe(() => look()), [session])

  const sounds = isSounding(moment)
  useEffect(() => {
    if (!sounds) return
    let frame = requestAnimationFrame(function follow() {
      look()
      frame = requestAnimationFrame(follow)
    })
    return () => cancelAnimationFrame(frame)
  }, [sounds])

  const leave = useEffectEvent(() => {
    // Nobody else would end it.
    if (isSounding(latest.current)) session.pause()
    if (isHeard(latest.current)) onHearing(false)
  })
  useEffect(() => () => leave(), [])

  function hear(
    label: string,
    { id, start, end }: Pick<TranscriptSegment, 'id' | 'start' | 'end'>,
  ) {
    if (!src) return
    session.activate(src)
    hold({
      label,
      segmentId: id,
      start,
      end,
      take: ++takes.current,
      state: 'starting',
      isResuming: false,
      seekRevision: session.getSnapshot().seekRevision + 1,
    })
    session.seek(start, true, false)
  }

  function pause() {
    const held = latest.current
    if (!held || !isSounding(held)) return
    hold({ ...held, state: 'paused' })
    session.pause()
  }

  function resume() {
    const held = latest.current
    if (held?.state !== 'paused') return
    const { currentTime, ended } = session.audio
    if (ended || currentTime >= held.end - HEARD_OUT) {
      hear(held.label, { ...held, id: held.segmentId })
    } else {
      hold({ ...held, isResuming: true })
      session.toggle()
    }
  }

  return { moment, isSounding: sounds, hear, pause, resume }
}
