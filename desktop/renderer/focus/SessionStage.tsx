import { useSteadyFocus } from '../frame/useSteadyFocus'
import styles from './FocusHarvest.module.css'
import type { LiveFocusSession } from './focusHarvestRecord'
import { progressOf } from './focusSession'
import { PixelWorld } from './PixelWorld'
import { RunningSession } from './RunningSession'
import { StartSession, type StartSessionProps } from './StartSession'
import { useFocusClock } from './useFocusHarvest'

interface SessionStageProps extends StartSessionProps {
  live: LiveFocusSession | null
}

/** The timer's controls, and the garden that shows how far it is. */
export function SessionStage({ live, ...start }: SessionStageProps) {
  const now = useFocusClock()
  const steadyFocus = useSteadyFocus<HTMLDivElement>('first')
  const progress = live ? progressOf(live, now) : { fraction: 0, remainingSeconds: 0 }
  const livePhase = live && (live.pausedAt === null ? 'running' : 'paused')
  return (
    <section aria-label="Focus session" className={styles.stage}>
      <div {...steadyFocus} className={styles.controls}>
        <h2>Focus session</h2>
        {live ? (
          <RunningSession live={live} remainingSeconds={progress.remainingSeconds} />
        ) : (
          <StartSession {...start} />
        )}
      </div>
      <div className={styles.world}>
        <PixelWorld
          {...progress}
          phase={livePhase ?? (start.completed ? 'complete' : 'idle')}
          jars={start.completed?.jars}
        />
      </div>
    </section>
  )
}
