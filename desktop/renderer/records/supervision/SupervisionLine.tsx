/*
 * Links to the next supervision's page in the diary and tells how many notes are gathered for it.
 * Until the meetings have been read they count as an empty list, so the line stays away during
 * loading too.
 */
import { Link } from 'react-router'
import { calendarDay } from '../../../shared/plain/calendarDay'
import { nextAhead } from '../../../shared/records/supervision'
import { Icon } from '../../frame/controls/Icon'
import { useToday } from '../../frame/timeOfDay'
import { useDiary, useSupervision } from '../../study/useStored'
import { notesFor } from './meetings'
import { dayName, nearWords } from './meetingWords'
import styles from './SupervisionLine.module.css'

/** The next supervision in one line, and nothing while none is ahead. */
export function SupervisionLine({ projectId }: { projectId: string }) {
  const today = calendarDay(useToday())
  const meeting = nextAhead(useSupervision(projectId).value?.meetings ?? [], today)
  const entries = useDiary(projectId).value ?? []
  // Has to come after the hooks, which React needs called in the same order at each render.
  if (!meeting) return null
  // Empty when there are no near words for the day; the link then reads 'Supervision on' and the
  // day's name.
  const near = nearWords(meeting.date, today)
  const gathered = notesFor(entries, meeting.id, 'bring').length
  const place = `view=supervision&meeting=${encodeURIComponent(meeting.id)}`
  return (
    <p className={styles.line}>
      <Icon name="calendar" size={14} />
      <Link to={`/projects/${projectId}/diary?${place}`}>
        Supervision {!near && 'on '}
        <strong>{near || dayName(meeting.date, today)}</strong>
      </Link>
      {gathered > 0 && <span>· {gathered} to bring</span>}
    </p>
  )
}
