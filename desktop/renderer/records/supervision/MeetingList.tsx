import { useState } from 'react'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import styles from './MeetingList.module.css'
import { ahead, past } from './meetings'
import { dayShort, nearWords } from './meetingWords'
import { UNDATED } from './shownPage'

interface MeetingListProps {
  meetings: readonly SupervisionMeeting[]
  today: string
  /** How many notes wait for a date. */
  undated: number
  /** A meeting's id, or the notes without a date. */
  current: string | undefined
  onChoose: (page: string) => void
}

/** Of those that are over, until more are asked for. */
const MOST_PAST = 12

/** What is coming, then what is over, the latest first. */
export function MeetingList({ meetings, today, undated, current, onChoose }: MeetingListProps) {
  const [showsAll, showAll] = useState(false)
  const over = past(meetings, today)
  const listed = over.filter(({ id }, index) => showsAll || index < MOST_PAST || id === current)
  const hidden = over.length - listed.length
  const page = (id: string) => ({
    type: 'button' as const,
    'aria-current': id === current || undefined,
    onClick: () => onChoose(id),
  })
  return (
    <nav data-meetings="" aria-label="Supervisions" className={styles.list}>
      {ahead(meetings, today).map(({ id, date }, index) => (
        <button key={id} {...page(id)}>
          {dayShort(date, today)}
          <small>{nearWords(date, today) || (index === 0 && 'next')}</small>
        </button>
      ))}
      {listed.map(({ id, date }) => (
        <button key={id} {...page(id)}>
          {dayShort(date, today)}
        </button>
      ))}
      {hidden > 0 && (
        <button type="button" className={styles.more} onClick={() => showAll(true)}>
          Show {hidden} earlier
        </button>
      )}
      {undated > 0 && (
        <button {...page(UNDATED)}>
          Earlier notes, no date
          <small>{undated}</small>
        </button>
      )}
    </nav>
  )
}
