import type { SupervisionMeeting } from '../../../shared/records/supervision'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { recordIn } from '../../study/recordIn'
import { MeetingList } from './MeetingList'
import { MonthCalendar } from './MonthCalendar'
import { suggestNext } from './meetings'
import { dayName, gapWords } from './meetingWords'
import styles from './SupervisionDates.module.css'

interface SupervisionDatesProps {
  meetings: readonly SupervisionMeeting[]
  today: string
  /** How many notes wait for a date. */
  undated: number
  /** In view: a meeting's id, or the notes without a date. */
  page: string | undefined
  onChoose: (page: string) => void
  /** Given the day that was offered. */
  onSet: (day: string) => void
  /** Asks for the date of a new one, which may be suggested. */
  onDate: (day?: string) => void
}

/** When there is a supervision, when there was one, and when the next could be. */
export function SupervisionDates(props: SupervisionDatesProps) {
  const { meetings, today, undated, page, onChoose, onSet, onDate } = props
  const offer = suggestNext(meetings, today)
  return (
    <aside className={styles.side}>
      <MonthCalendar
        meetings={meetings}
        today={today}
        meeting={recordIn(meetings, page)}
        offered={offer?.date}
        onOpen={({ id }) => onChoose(id)}
        onPick={onDate}
      />
      <div className={styles.dates}>
        {offer && (
          <div className={styles.offer}>
            <p>
              Your next supervision: <strong>{dayName(offer.date, today)}</strong>,{' '}
              {gapWords(offer.gap)}?
            </p>
            <button type="button" className={buttons.button} onClick={() => onSet(offer.date)}>
              Set it
            </button>
            <button type="button" className={buttons.quiet} onClick={() => onDate(offer.date)}>
              Another day…
            </button>
          </div>
        )}
        <MeetingList
          meetings={meetings}
          today={today}
          undated={undated}
          current={page}
          onChoose={onChoose}
        />
        {!offer && page !== undefined && (
          <button type="button" className={buttons.quiet} onClick={() => onDate()}>
            <Icon name="plus" size={13} /> Set a supervision
          </button>
        )}
      </div>
    </aside>
  )
}
