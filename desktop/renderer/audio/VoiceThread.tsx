import { useMemo, useRef } from 'react'
import { useDevicePixelRatio } from '../avatars/useDevicePixelRatio'
import { useRoomColours } from '../frame/appearance/useRoomColours'
import { prefersReducedMotion } from '../frame/motion/prefersReducedMotion'
import { useSize } from '../frame/useSize'
import styles from './AudioBar.module.css'
import { drawThread, paintThread, THREAD_MARGIN, type Thread } from './drawThread'
import { speechLevels } from './levels'
import type { ThreadVoice } from './PlayerVoice'
import { threadColumns } from './threadColumns'
import { type Playhead, usePlayhead } from './usePlayhead'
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
  const columns = useMemo(() => {
    if (width <= 0 || !duration) return undefined
    const size = { width, reach: Math.max(2, height / 2 - (slim ? 3 : 11)), still: slim ? 4 : 6 }
    return threadColumns({ duration, levels, rate, turns, silences }, size)
  }, [width, height, slim, duration, levels, rate, turns, silences])
  const thread = useMemo(() => {
    const colours = { participant, interviewer, paper }
    return columns && paintThread({ width, height, ratio, slim, columns, colours })
  }, [width, height, ratio, slim, columns, participant, interviewer, paper])

  /** What was drawn last: most frames look like the one before. */
  const drawn = useRef<{ thread?: Thread; look?: string }>({})
  usePlayhead(head, thread, (time) => {
    if (!canvas.current || !thread) return
    const isMoving = playing && !prefersReducedMotion()
    const bead = {
      x: (Math.min(time, duration) / duration) * width,
      voice: voiceAt(turns, time),
      loud: isMoving ? (levels[Math.min(Math.round(time * rate), levels.length - 1)] ?? 0) : 0,
    }
    const look = `${bead.x.toFixed(1)} ${bead.voice} ${bead.loud}`
    if (drawn.current.thread === thread && drawn.current.look === look) return
    drawn.current = { thread, look }
    drawThread(canvas.current, thread, bead)
  })
  return <canvas ref={canvas} className={styles.thread} />
}
