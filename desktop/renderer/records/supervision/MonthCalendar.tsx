/*
 * Shows a month as a grid of day buttons, where a day with a supervision opens it and any other
 * day is picked for a new one. The month in view and the day for the keyboard are state of their
 * own, so one can leaf through months without changing the meeting. When the meeting in view
 * changes, both jump to its day. Only one day at a time can be reached with Tab; the arrow keys
 * move that place, and the month along with it.
 */
import { type KeyboardEvent, useId, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { nextAhead, type SupervisionMeeting } from '../../../shared/records/supervision'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import styles from './MonthCalendar.module.css'
import { dayName } from './meetingWords'
import { daysAfter, daysAround, firstOfMonth, isInMonth, monthName, monthsAfter } from './monthDays'

const WEEKDAYS = ['M', 'T', 'W', 'T', 'F', 'S', 'S']

/**
 * In days: a row of the grid is a week, so up and down go by 7.
 */
const STEPS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -7, ArrowDown: 7 }

interface MonthCalendarProps {
  meetings: readonly SupervisionMeeting[]
  today: string
  /** The one in view. */
  meeting: SupervisionMeeting | undefined
  /** A day for the next one. */
  offered: string | undefined
  onOpen: (meeting: SupervisionMeeting) => void
  onPick: (day: string) => void
}

/** A month of supervisions. Any day without one can get one. */
export function MonthCalendar(props: MonthCalendarProps) {
  const { meetings, today, meeting, offered, onOpen, onPick } = props
  const start = meeting?.date ?? today
  // Any day of the month will do here, not just the first.
  const [month, setMonth] = useState(start)
  const [focusDay, setFocusDay] = useState(start)
  // Two can be on one day.
  const shown = `${meeting?.id} ${start}`
  const [followed, follow] = useState(shown)
  const grid = useRef<HTMLDivElement>(null)
  const id = useId()
  // Set during the render, so React renders again with the right month before anything is painted.
  // follow has to be among them: without it the two would differ each time and the render would
  // never settle.
  if (shown !== followed) {
    follow(shown)
    setMonth(start)
    setFocusDay(start)
  }

  const days = daysAround(month)
  // After leafing to another month the focus day may not be in the grid. The first of the month
  // then steps in, or no day could be reached with Tab.
  const stop = days.includes(focusDay) ? focusDay : firstOfMonth(month)
  // With two on one day, the later in the list is the one that the day opens.
  const byDay = new Map(meetings.map((each) => [each.date, each]))
  const next = nextAhead(meetings, today)?.date

  function choose(day: string) {
    setFocusDay(day)
    const there = byDay.get(day)
    if (there) onOpen(there)
    else onPick(day)
  }

  function pressKey(event: KeyboardEvent) {
    const step = STEPS[event.key]
    // No step is 0, so this lets through just the four arrows. With a modifier they are left to
    // the browser and the system.
    if (!step || event.ctrlKey || event.metaKey || event.altKey) return
    event.preventDefault()
    // Counted from the stop, which is the day that has the focus, and not from a focus day that
    // may be out of view. ArrowUp on the 3rd lands in the month before, and the grid then turns to
    // that month.
    const day = daysAfter(stop, step)
    // The next key, however soon, is for the new day.
    flushSync(() => {
      setFocusDay(day)
      if (!isInMonth(day, month)) setMonth(day)
    })
    // Finds the new day only because flushSync has already put the new tabindex into the page.
    grid.current?.querySelector<HTMLElement>('[tabindex="0"]')?.focus()
  }

  function spoken(day: string): string {
    const name = dayName(day, today)
    // A supervision goes before an offer on the same day, as it does in data-offered below.
    if (byDay.has(day)) return `${name}, supervision${day === next ? ' (next)' : ''}`
    return day === offered ? `${name}, offered for your next supervision` : name
  }

  return (
    <div className={styles.calendar}>
      <header className={styles.head}>
        <h2 id={id} aria-live="polite">
          {monthName(month)}
        </h2>
        <button
          type="button"
          aria-label="Previous month"
          className={buttons.icon}
          onClick={() => setMonth(monthsAfter(month, -1))}
        >
          <Icon name="chevronLeft" size={14} />
        </button>
        <button
          type="button"
          aria-label="Next month"
          className={buttons.icon}
          onClick={() => setMonth(monthsAfter(month, 1))}
        >
          <Icon name="chevronRight" size={14} />
        </button>
      </header>
      <div className={styles.days} aria-hidden="true">
        {WEEKDAYS.map((name, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: some names are the same.
          <span key={index}>{name}</span>
        ))}
      </div>
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields. */}
      <div
        ref={grid}
        role="group"
        aria-labelledby={id}
        className={styles.days}
        onKeyDown={pressKey}
      >
        {days.map((day) => (
          <button
            key={day}
            type="button"
            tabIndex={day === stop ? 0 : -1}
            aria-label={spoken(day)}
            aria-current={day === today ? 'date' : undefined}
            data-outside={!isInMonth(day, month) || undefined}
            data-meeting={byDay.has(day) || undefined}
            data-next={day === next || undefined}
            data-shown={day === meeting?.date || undefined}
            data-offered={(day === offered && !byDay.has(day)) || undefined}
            onClick={() => choose(day)}
          >
            {Number(day.slice(8))}
          </button>
        ))}
      </div>
    </div>
  )
}
