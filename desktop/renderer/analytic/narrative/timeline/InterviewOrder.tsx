import { memo, useMemo } from 'react'
import type { ProjectDetail } from '../../../../shared/study/projectRecords'
import text from '../../../frame/controls/text.module.css'
import { useAnnotations } from '../../../study/useStored'
import type { AccountOutline } from '../useNarrativePassages'
import styles from './InterviewOrder.module.css'
import { type InterviewCourse, interviewOrder } from './interviewOrder'

interface InterviewOrderProps {
  project: ProjectDetail
  account: AccountOutline
  /** Of the interviews that have been read. */
  courses: Readonly<Record<string, InterviewCourse>>
}

/** Where the passages of an account stand in its interviews. */
export const InterviewOrder = memo(function InterviewOrder(props: InterviewOrderProps) {
  const { project, account, courses } = props
  const { transcriptIds, episodes } = account
  const annotations = useAnnotations(project.id).value
  const { marks, span } = useMemo(
    () => interviewOrder(episodes, annotations ?? [], courses),
    [episodes, annotations, courses],
  )
  const titles = project.transcripts
    .filter(({ id }) => transcriptIds.includes(id))
    .map(({ title }) => title || 'Interview')
    .join(', ')
  const isRead = transcriptIds.every((id) => id in courses)
  return (
    <section aria-label="Order in the interview" className={styles.order}>
      {isRead && marks.length === 0 ? (
        <p className={text.small}>The interview order appears once passages are linked.</p>
      ) : (
        <>
          <ul className={styles.bar}>
            {marks.map(({ at, label }, index) => (
              <li
                // biome-ignore lint/suspicious/noArrayIndexKey: several can have the same label and place.
                key={index}
                style={{ insetInlineStart: `${at * 100}%` }}
              >
                <span role="img" aria-label={label} title={label} />
              </li>
            ))}
          </ul>
          <p className={`${text.small} ${styles.span}`}>
            <span title={titles} className={text.oneLine}>
              {titles}
            </span>
            {marks.length > 0 && `: ${span}`}
          </p>
        </>
      )}
    </section>
  )
})
