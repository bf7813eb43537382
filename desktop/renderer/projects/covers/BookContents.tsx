/*
 * Lists a study's first interviews as links into their transcripts, up to the number that fits,
 * and ends with a link to the full list when some are left over.
 */
import { Link } from 'react-router'
import { interviewTitle } from '../../../shared/study/interviewTitle'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import { DoneSeal } from '../../frame/controls/DoneSeal'
import { isDone, useDoneMarks } from '../../interviews/doneMarks'
import styles from './BookContents.module.css'

interface BookContentsProps {
  projectId: string
  interviews: readonly TranscriptMeta[]
  /** How many have room on the page. */
  most: number
}

/**
 * Keeps what stands before the first “ | ”: “Ruth | pilot” becomes “Ruth”. A missing or blank
 * title reaches interviewTitle as an empty string, which gives “Untitled interview”.
 */
const nameOf = ({ title }: TranscriptMeta) =>
  interviewTitle((title ?? '').split(' | ', 1).join('').trim())

/** The first page of a study's open book. */
export function BookContents({ projectId, interviews, most }: BookContentsProps) {
  useDoneMarks()
  // Five interviews with room for three leave 2; zero or less means that all fit, and no link is
  // added.
  const left = interviews.length - most
  return (
    <nav aria-label="Interviews in this study" className={styles.contents}>
      <ol>
        {interviews.slice(0, most).map((interview) => {
          const done = isDone(interview)
          const name = nameOf(interview)
          return (
            <li key={interview.id}>
              <Link
                to={`/projects/${projectId}/transcript/${interview.id}`}
                aria-label={done ? `${name}, done` : undefined}
              >
                {name}
              </Link>
              {done && <DoneSeal />}
            </li>
          )
        })}
      </ol>
      {left > 0 && <Link to={`/projects/${projectId}/transcripts`}>and {left} more</Link>}
    </nav>
  )
}
