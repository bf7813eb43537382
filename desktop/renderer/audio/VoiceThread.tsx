import { useMemo, useRef } from 'react'
import { useDevicePixelRatio } from '../avatars/useDevicePixelRatio'
import { useRoomColours } from '../frame/appearance/useRoomColours'
import { prefersReducedMotion } from '../frame/motion/prefersReducedMotion'
import styles from './AudioBar.module.css'
import { drawThread, THREAD_MARGIN, type Thread, threadPaths } from './drawThread'
import { speechLevels } from './levels'
import type { ThreadVoice } from './PlayerVoice'
import { threadColumns } from './threadColumns'
import { type Playhead, usePlayhead } from './usePlayhead'
import { useSize } from './useSize'
import { voiceAt } from './voiceTurns'

interface VoiceThreadProps {
  head: Playhead
  voice: ThreadVoice
  slim: boolean
}

/** How loud a recording is, in the colours of whoever speaks. */
export function VoiceThread({ head, voice, slim }: VoiceThreadProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const { width: fullWidth, height } = useSize(canvas)
  const width = fullWidth - 2 * THREAD_MARGIN
  const ratio = useDevicePixelRatio()
  const { raised: paper } = useRoomColours()
  const { duration, playing } = head
  const { rate, turns, silences, participant, interviewer } = voice

  const levels = useMemo(
    () => voice.levels ?? speechLevels(turns, duration, rate),
    [voice.levels, turns, duration, rate],
  )
  const paths = useMemo(() => {
    if (width <= 0 || !duration) return undefined
    const size = { width, reach: Math.max(2, height / 2 - (slim ? 3 : 11)), still: slim ? 4 : 6 }
    return threadPaths(threadColumns({ duration, levels, rate, turns, silences }, size), height / 2)
  }, [width, height, slim, duration, levels, rate, turns, silences])
  const thread = useMemo<Thread | undefined>(
    () =>
      paths && { width, height, ratio, slim, paths, colours: { participant, interviewer, paper } },
    [width, height, ratio, slim, paths, participant, interviewer, paper],
  )

  usePlayhead(head, thread, (time) => {
    if (!canvas.current || !thread) return
    const isMoving = playing && !prefersReducedMotion()
    drawThread(canvas.current, thread, {
      x: (Math.min(time, duration) / duration) * width,
      voice: voiceAt(turns, time),
      loud: isMoving ? (levels[Math.min(Math.round(time * rate), levels.length - 1)] ?? 0) : 0,
    })
  })
  return <canvas ref={canvas} className={styles.thread} />
}
