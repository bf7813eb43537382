/*
 * Shows a button that opens a menu of meetings, and hands the chosen one to onChoose. useMenuPanel
 * holds whether the menu is open, and the rows are built anew from the meetings at each render.
 * Storing the choice is up to the caller.
 */
import { useLayoutEffect } from 'react'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import buttons from '../../frame/controls/buttons.module.css'
import { MenuRows } from '../../frame/menus/MenuRows'
import { pressMenuKey } from '../../frame/menus/pressMenuKey'
import { useMenuPanel } from '../../frame/menus/useMenuPanel'
import { recordIn } from '../../study/recordIn'
import styles from './GiveADate.module.css'
import { partFor } from './meetings'
import { dayName } from './meetingWords'

interface GiveADateProps {
  meetings: readonly SupervisionMeeting[]
  today: string
  onChoose: (meeting: SupervisionMeeting) => void
}

const PARTS = { bring: 'To bring', notes: 'Notes from it' }

/** Puts a note that waits for a date under one of the meetings. */
export function GiveADate({ meetings, today, onChoose }: GiveADateProps) {
  const { open, toggle, trigger, panel, closeAndReturn } = useMenuPanel<HTMLDivElement>({
    align: 'end',
    gap: 6,
  })
  // The panel exists only while open, so its first button can't be focused before that render.
  // preventScroll keeps the page from jumping.
  useLayoutEffect(() => {
    if (open) panel.current?.querySelector('button')?.focus({ preventScroll: true })
  }, [open, panel])

  // toReversed makes a copy, so the caller's list stays as it is.
  const rows = meetings.toReversed().map((meeting) => ({
    id: meeting.id,
    label: dayName(meeting.date, today),
    detail: PARTS[partFor(meeting, today)],
  }))
  // A row carries only an id, so the meeting is looked up again. If it is no longer in the list,
  // the menu just closes.
  function choose({ id }: { id: string }) {
    closeAndReturn()
    const meeting = recordIn(meetings, id)
    if (meeting) onChoose(meeting)
  }

  return (
    <>
      <button
        ref={trigger}
        type="button"
        className={buttons.quiet}
        aria-haspopup="menu"
        aria-expanded={open}
        onClick={toggle}
      >
        Give it a date
      </button>
      {open && (
        <div
          ref={panel}
          role="menu"
          tabIndex={-1}
          aria-label="Give it a date"
          className={styles.menu}
          onKeyDown={pressMenuKey}
        >
          <MenuRows role="menuitem" rows={rows} choose={choose} />
        </div>
      )}
    </>
  )
}
