import { useEffect, useRef } from 'react'
import { useNavigate } from 'react-router'
import { useReducedMotion } from '../frame/motion/useReducedMotion'
import styles from './FocusLine.module.css'
import type { LiveFocusSession } from './focusHarvestRecord'
import { progressOf } from './focusSession'
import { clockLabel } from './harvestWords'
import { useFocusClock, useFocusHarvest } from './useFocusHarvest'

/** Fills along the navigation while a session runs, whatever screen is shown. */
export function FocusLine() {
  const { live } = useFocusHarvest()
  return live && <Line live={live} />
}

function Line({ live }: { live: LiveFocusSession }) {
  const navigate = useNavigate()
  const { fraction, remainingSeconds } = progressOf(live, useFocusClock())
  const isPaused = live.pausedAt !== null
  const label = `${clockLabel(remainingSeconds)} remaining · Focus session${isPaused ? ' paused' : ''}`
  return (
    // biome-ignore lint/a11y/noInteractiveElementToNoninteractiveRole: it shows how far the session is, and leads there.
    <button
      ref={useFill(live)}
      type="button"
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={live.plannedMinutes}
      aria-valuenow={Math.round(fraction * live.plannedMinutes)}
      aria-label={label}
      data-focus-label={label}
      data-paused={isPaused ? '' : undefined}
      className={styles.line}
      onClick={() => navigate('/focus')}
    />
  )
}

/** Moves the fill on by half a pixel at a time: as smooth to the eye as every frame, and nearly free. */
function useFill(live: LiveFocusSession) {
  const line = useRef<HTMLButtonElement>(null)
  const isReduced = useReducedMotion()
  useEffect(() => {
    const steps = 2 * (line.current?.clientHeight || 1)
    const pause = isReduced ? 1000 : (live.plannedMinutes * 60_000) / steps
    let timer = 0
    let frame = 0
    function paint() {
      const { fraction } = progressOf(live, Date.now())
      line.current?.style.setProperty('--focus-fill', `${(fraction * 100).toFixed(2)}%`)
      if (live.pausedAt !== null) return
      timer = window.setTimeout(() => {
        frame = requestAnimationFrame(paint)
      }, pause)
    }
    paint()
    return () => {
      clearTimeout(timer)
      cancelAnimationFrame(frame)
    }
  }, [live, isReduced])
  return line
}
