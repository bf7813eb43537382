import { useEffect, useEffectEvent } from 'react'
import { letterOf } from '../../../frame/letterOf'
import { takesTyping } from '../../../frame/takesTyping'
import { isInMenuOrDialog, questionOpen, somethingOpen } from '../../../layout/somethingOpen'
import { leavePicked, unchoose } from '../codingActions'
import { closePicker, openPicker } from '../picking'
import type { ReflexiveHost } from '../ReaderHost'
import type { ReaderPane } from '../ReaderPane'
import { noteChosen } from '../readingNotes'
import { closeInspection, hideSide, isSideShown } from '../sidePanel'
import { closeFind, openFind } from './FindBar'

const PRESSED = 'button, a, summary'

/** Whatever is open comes before the reader, but for the code picker, which is a part of it. */
const hasOther = () => somethingOpen((surface) => !surface.matches('[data-rta-picker]'))

/** Keys that work wherever the focus is: Escape for one thing a press, letters for what is chosen. */
export function useReaderKeys(pane: ReaderPane, rta: ReflexiveHost): void {
  const press = useEffectEvent((event: KeyboardEvent) => {
    if (questionOpen()) return
    if (letterOf(event) === 'f' && (event.metaKey || event.ctrlKey)) {
      event.preventDefault()
      openFind(pane)
    } else if (event.defaultPrevented) {
      return
    } else if (event.key === 'Escape') {
      if (hasOther()) return
      if (stepBack(pane, rta)) event.preventDefault()
    } else if (!hasOther() && typeOnChosen(pane, event)) {
      event.preventDefault()
    }
  })
  useEffect(() => {
    if (rta.hidden) return
    addEventListener('keydown', press)
    return () => removeEventListener('keydown', press)
  }, [rta.hidden])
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

/** A letter begins the code or the note on the chosen words; answers whether it did. */
function typeOnChosen(pane: ReaderPane, event: KeyboardEvent): boolean {
  const { key, metaKey, ctrlKey, altKey } = event
  const { chosen, isPickerOpen } = pane.get()
  const target = event.target as Element
  if (!chosen || isPickerOpen || metaKey || ctrlKey || altKey) return false
  if (takesTyping(target) || target.closest('select') || isInMenuOrDialog(target)) return false
  const isEnter = key === 'Enter' && !target.closest(PRESSED)
  const isLetter = [...key].length === 1 && key.trim() !== ''
  if (!isEnter && !isLetter) return false
  const typed = isLetter ? key : ''
  if (pane.host.mode === 'familiarise') noteChosen(pane, typed)
  else openPicker(pane, typed)
  return true
}
