import { useEffect } from 'react'
import { letterOf } from '../../../frame/letterOf'
import { questionOpen } from '../../../layout/somethingOpen'
import { leavePicked, unchoose } from '../codingActions'
import { closePicker, openPicker } from '../picking'
import type { ReflexiveHost } from '../ReaderHost'
import type { ReaderPane } from '../ReaderPane'
import { noteChosen } from '../readingNotes'
import { closeInspection, hideSide, isSideShown } from '../sidePanel'
import { useReaderKeys } from '../useReaderKeys'
import { closeFind, openFind } from './FindBar'

/** Escape for one thing a press, letters for what is chosen, and ⌘F. */
export function useReflexiveKeys(pane: ReaderPane, rta: ReflexiveHost): void {
  useReaderKeys(
    {
      escape: () => stepBack(pane, rta),
      enter: () => beginOnChosen(pane),
      character: ({ key }) => beginOnChosen(pane, key),
    },
    !rta.hidden,
  )
  useEffect(() => {
    if (rta.hidden) return
    // Also while one types, or has a menu open.
    const find = (event: KeyboardEvent) => {
      if (letterOf(event) !== 'f' || !(event.metaKey || event.ctrlKey) || questionOpen()) return
      event.preventDefault()
      openFind(pane)
    }
    addEventListener('keydown', find)
    return () => removeEventListener('keydown', find)
  }, [pane, rta.hidden])
}

/** Leaves the innermost thing; answers whether there was one. */
function stepBack(pane: ReaderPane, rta: ReflexiveHost): boolean {
  const { isPickerOpen, isFindOpen, inspectedTurn, isSideCalled, chosen } = pane.get()
  if (isPickerOpen) closePicker(pane, 'escape')
  else if (isFindOpen) closeFind(pane)
  else if (inspectedTurn && isSideShown(pane)) closeInspection(pane)
  else if (isSideCalled && rta.focus) {
    hideSide(pane)
    document.querySelector<HTMLElement>('[data-reader-focus]')?.focus({ preventScroll: true })
  } else if (chosen) unchoose(pane)
  else if (rta.focus) rta.setFocus(false)
  else return leavePicked(pane)
  return true
}

/** Begins the code or the note on the chosen words, with what was typed; answers whether there are any. */
function beginOnChosen(pane: ReaderPane, typed = ''): boolean {
  if (!pane.get().chosen) return false
  if (pane.host.mode === 'familiarise') noteChosen(pane, typed)
  else openPicker(pane, typed)
  return true
}
