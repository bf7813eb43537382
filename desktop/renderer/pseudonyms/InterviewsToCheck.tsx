import { interviewTitle } from '../../shared/study/interviewTitle'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import { useRevealed } from '../frame/useRevealed'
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
        <Row
          key={interview.id}
          interview={interview}
          isCurrent={interview === current}
          onChoose={onChoose}
        />
      ))}
    </ul>
  </nav>
)

interface RowProps extends Pick<InterviewsToCheckProps, 'onChoose'> {
  interview: TranscriptMeta
  isCurrent: boolean
}

function Row({ interview, isCurrent, onChoose }: RowProps) {
  const { id, title, pseudonymised } = interview
  const row = useRevealed<HTMLLIElement>(isCurrent)
  return (
    <li ref={row}>
      <button
        type="button"
        className={styles.interview}
        aria-current={isCurrent || undefined}
        onClick={() => onChoose(id)}
      >
        <span className={styles.mark} data-filled={pseudonymised || undefined}>
          {pseudonymised && <Icon name="check" size={11} />}
        </span>
        <span className={styles.title}>{interviewTitle(title)}</span>
        <span className={styles.state}>{pseudonymised ? 'Pseudonymised' : 'Needs pseudonyms'}</span>
      </button>
    </li>
  )
}
