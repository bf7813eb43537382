import type { ReactNode } from 'react'
import type { JobStatus } from '../../shared/study/jobRecords'
import buttons from '../frame/controls/buttons.module.css'
import { Track } from '../jobs/Track'
import { toFraction } from '../jobs/toFraction'
import { RunnerSlot } from './RunnerSlot'
import styles from './WaitingGame.module.css'

interface WaitingGameProps {
  status: JobStatus
  progress: number
  /** What the work is at. */
  words: string
  hide: () => void
  /** What can be done about the work. */
  children: ReactNode
}

/** The game, and above it in one line the work that is waited for. */
export const WaitingGame = ({ status, progress, words, hide, children }: WaitingGameProps) => (
  <div className={styles.waiting}>
    <div className={styles.strip}>
      <p title={words} className={styles.words}>
        {words}
      </p>
      {children}
      <button type="button" className={buttons.quiet} onClick={hide}>
        Hide game
      </button>
    </div>
    <div
      role="progressbar"
      aria-label={words}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(toFraction(progress) * 100)}
    >
      <Track progress={progress} smooth />
    </div>
    <section aria-label="Optional waiting game" className={styles.panel}>
      <RunnerSlot status={status} />
    </section>
  </div>
)
