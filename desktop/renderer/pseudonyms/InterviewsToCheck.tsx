import { interviewTitle } from '../../shared/study/interviewTitle'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import styles from './InterviewsToCheck.module.css'

interface InterviewsToCheckProps {
  interviews: readonly TranscriptMeta[]
  current: TranscriptMeta | undefined
  onChoose: (id: string) => void
}

export const InterviewsToCheck = ({ interviews, current, onChoose }: InterviewsToCheckProps) => (
  <nav aria-label="Interviews to check" className={styles.interviews}>
    <h2>Interviews</h2>
    {interviews.length === 0 && <p className={styles.none}>No interviews yet.</p>}
    <ul className={styles.list}>
      {interviews.map((interview) => (
        <li key={interview.id}>
          <button
            type="button"
            className={styles.interview}
            aria-current={interview === current || undefined}
            onClick={() => onChoose(interview.id)}
          >
            <span className={styles.mark} data-filled={interview.pseudonymised || undefined}>
              {interview.pseudonymised && <Icon name="check" size={11} />}
            </span>
            <span className={styles.title}>{interviewTitle(interview.title)}</span>
            <span className={styles.state}>
              {interview.pseudonymised ? 'Pseudonymised' : 'Needs pseudonyms'}
            </span>
          </button>
        </li>
      ))}
    </ul>
  </nav>
)
