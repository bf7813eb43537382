import { Link } from 'react-router'
import type { Annotation } from '../../../shared/coding/annotations'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { editorAddress } from '../../transcript/editorAddress'
import { sourceFacts } from '../sourceFacts'
import styles from './PassageList.module.css'

interface PassageListProps {
  title: string
  passages: readonly Annotation[]
  /** With the study, each leads to its interview. */
  projectId?: string
}

/** What people said under a code or a theme. */
export function PassageList({ title, passages, projectId }: PassageListProps) {
  const { rows, end } = useRowsInReach(passages)
  if (passages.length === 0) return null
  return (
    <section aria-label={title}>
      <h3>{title}</h3>
      <ul>
        {rows.map((passage) => (
          <li key={passage.id} className={styles.passage}>
            <blockquote>“{passage.quote}”</blockquote>
            <p className={styles.source}>
              {sourceFacts(passage, lineAndTime(passage))}
              {projectId && (
                <Link
                  to={editorAddress(projectId, passage.transcript_id, {
                    line: passage.line_number,
                    letter: passage.quote_start,
                  })}
                >
                  open transcript
                </Link>
              )}
            </p>
          </li>
        ))}
      </ul>
      {end}
    </section>
  )
}

const lineAndTime = ({ line_number, timestamp }: Annotation): string =>
  timestamp ? `L${line_number} [${timestamp}]` : `L${line_number}`
