import type { LiveFocusSession } from './focusHarvestRecord'
import { jarsFor } from './focusSession'
import { clockLabel, jarWord } from './harvestWords'
import { SessionButtons } from './SessionButtons'
import styles from './SessionControls.module.css'

interface RunningSessionProps {
  live: LiveFocusSession
  remainingSeconds: number
}

export function RunningSession({ live, remainingSeconds }: RunningSessionProps) {
  const isPaused = live.pausedAt !== null
  const clock = clockLabel(remainingSeconds)
  const jars = jarsFor(live.plannedMinutes)
  return (
    <>
      <p
        role="timer"
        aria-label={`${clock} left in this focus session${isPaused ? ', paused' : ''}`}
        className={styles.timer}
      >
        <strong>{clock}</strong> left of {live.plannedMinutes} minutes{isPaused && ' · paused'}
      </p>
      <p className={styles.reward}>{jars > 0 ? `🍯 ${jarWord(jars)} when it finishes` : NO_JAR}</p>
      <div className={styles.buttons}>
        <SessionButtons isPaused={isPaused} />
      </div>
    </>
  )
}

/** Said of a length that is too short for one. */
export const NO_JAR = 'no jar — the minutes count'
