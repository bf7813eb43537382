/*
 * Shows the supervision a note is linked to as words around a button, and offers others in a menu.
 * The link itself belongs to the parent: a choice that carries a link goes straight to onChange,
 * while one without a link opens the date dialog, and the meeting saved there is turned into a
 * link. What is kept here is just whether the menu and the dialog are open. Keys are heard on the
 * wrapping element, so one handler serves the button and the menu items.
 */
import { Fragment, type KeyboardEvent, useLayoutEffect, useState } from 'react'
import type { DiaryEntry, SupervisionLink } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import text from '../../frame/controls/text.module.css'
import { pressKeyAmong } from '../../frame/menus/pressMenuKey'
import { useMenuPanel } from '../../frame/menus/useMenuPanel'
import { choicesFor, type SupervisionChoice } from './choicesFor'
import { notesFor, partFor } from './meetings'
import { dayName, nearWords } from './meetingWords'
import { SupervisionDateDialog } from './SupervisionDateDialog'
import styles from './SupervisionDateLine.module.css'

interface SupervisionDateLineProps {
  projectId: string
  meetings: readonly SupervisionMeeting[]
  /** Of the diary. */
  entries: readonly DiaryEntry[]
  value: SupervisionLink
  today: string
  onChange: (link: SupervisionLink) => void
}

/** Which supervision a note belongs to, with a short menu of others. */
export function SupervisionDateLine(props: SupervisionDateLineProps) {
  const { projectId, meetings, value, today, onChange } = props
  const [isDating, setDating] = useState(false)
  const { open, toggle, close, trigger, panel, closeAndReturn, closesWhenLeft } =
    useMenuPanel<HTMLDivElement>({ align: 'start', gap: 6 })
  const { before, date, after } = lineWords(props)

  // A layout effect runs before the browser paints, so the menu has the focus by the time it is
  // seen. Without preventScroll the page could jump when the panel takes the focus.
  useLayoutEffect(() => {
    if (open) panel.current?.focus({ preventScroll: true })
  }, [open, panel])

  function pressKey(event: KeyboardEvent) {
    // The date dialog is rendered inside the same element, so its keys can bubble up to here. With
    // the menu closed they pass untouched.
    if (!open) return
    // Tab is not prevented, so the browser moves the focus on by itself. closeAndReturn would pull
    // it back to the button.
    if (event.key === 'Tab') return close()
    if (event.key === 'Escape') {
      // What the line stands in stays open.
      event.preventDefault()
      event.stopPropagation()
      return closeAndReturn()
    }
    pressKeyAmong(panel.current?.querySelectorAll('button') ?? [], event)
  }

  // The menu closes in both cases. Without a link there is nothing to report yet, so onChange
  // waits until the dialog has saved a meeting.
  function choose({ link }: SupervisionChoice) {
    closeAndReturn()
    if (link) onChange(link)
    else setDating(true)
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: hears the keys of its button and its menu.
    <div className={styles.line} onKeyDown={pressKey} {...closesWhenLeft}>
      {before}
      <button
        ref={trigger}
        type="button"
        className={styles.date}
        aria-haspopup="menu"
        aria-expanded={open}
        onClick={toggle}
      >
        {date}
      </button>
      <span className={text.quiet}>{after.map((words) => ` · ${words}`).join('')}</span>
      {open && (
        <div
          ref={panel}
          role="menu"
          aria-label="Which supervision"
          tabIndex={-1}
          className={styles.menu}
        >
          <Choices choices={choicesFor(meetings, today)} value={value} onChoose={choose} />
        </div>
      )}
      {isDating && (
        <SupervisionDateDialog
          projectId={projectId}
          supervisor={meetings.at(-1)?.with}
          onSaved={(meeting) => onChange({ meeting_id: meeting.id, part: partFor(meeting, today) })}
          onClose={() => setDating(false)}
        />
      )}
    </div>
  )
}

/**
 * Builds the text before, on and after the button. A link of part 'notes' to a meeting on 4
 * February gives 'Notes from ' and that day. A link whose meeting is not in the list gets general
 * words and 'no date yet', so it can still be shown.
 */
function lineWords({ meetings, entries, value, today }: SupervisionDateLineProps) {
  const { meeting_id, part } = value
  const before = part === 'notes' ? 'Notes from ' : 'For '
  const meeting = meetings.find(({ id }) => id === meeting_id)
  if (!meeting) {
    const date = part === 'notes' ? 'a supervision' : 'your next supervision'
    return { before, date, after: ['no date yet'] }
  }
  // Only notes to bring are counted. For part 'notes' the count stays 0, its words are empty, and
  // the filter below drops them together with empty near words.
  const gathered = part === 'bring' ? notesFor(entries, meeting.id, part).length : 0
  const after = [nearWords(meeting.date, today), gathered > 0 ? `${gathered} to bring already` : '']
  return { before, date: dayName(meeting.date, today), after: after.filter(Boolean) }
}

interface ChoicesProps {
  choices: readonly SupervisionChoice[]
  value: SupervisionLink
  onChoose: (choice: SupervisionChoice) => void
}

const Choices = ({ choices, value, onChoose }: ChoicesProps) =>
  choices.map((choice, index) => {
    const { key, label, hint, link } = choice
    // Meeting and part must both match. A choice without a link fails the first comparison, so
    // link.part is not read for it.
    const isChosen = link?.meeting_id === value.meeting_id && link.part === value.part
    return (
      <Fragment key={key}>
        {key === 'none' && index > 0 && <hr />}
        <button
          type="button"
          role="menuitemradio"
          aria-checked={isChosen}
          tabIndex={-1}
          onClick={() => onChoose(choice)}
        >
          <span aria-hidden="true">{isChosen && '✓'}</span>
          <span>
            {label}
            <small>{hint}</small>
          </span>
        </button>
      </Fragment>
    )
  })
