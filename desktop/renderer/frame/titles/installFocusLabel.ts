import { lift, lower } from '../dialogs/topLayer'
import './focusLabel.css'
import { FOCUS_LABEL } from './settleTitles'

/** Pixels between label and control, and between label and window edge. */
const GAP = 6
const INSET = 8

function place(label: HTMLElement, control: Element): void {
  const box = control.getBoundingClientRect()
  const { offsetWidth: width, offsetHeight: height } = label
  const below = box.bottom + GAP
  const left = Math.min((box.left + box.right - width) / 2, innerWidth - width - INSET)
  label.style.left = `${Math.max(INSET, left)}px`
  label.style.top = `${below + height < innerHeight ? below : box.top - GAP - height}px`
}

/** One label for the whole page; answers how to take it away. */
export function installFocusLabel(root: Document): () => void {
  const label = root.createElement('div')
  label.className = 'kw-focus-label'
  label.ariaHidden = 'true'
  label.popover = 'manual'
  root.body.append(label)

  const hide = () => lower(label)
  function show({ target }: FocusEvent) {
    const control = target as Element
    const words = control.getAttribute(FOCUS_LABEL)
    hide()
    if (!words || !control.matches(':focus-visible')) return
    label.textContent = words
    lift(label)
    place(label, control)
  }

  root.addEventListener('focusin', show)
  root.addEventListener('focusout', hide)
  // What was pressed may open a menu in the same place.
  root.addEventListener('click', hide, true)
  addEventListener('scroll', hide, true)
  addEventListener('resize', hide)
  return () => {
    label.remove()
    root.removeEventListener('focusin', show)
    root.removeEventListener('focusout', hide)
    root.removeEventListener('click', hide, true)
    removeEventListener('scroll', hide, true)
    removeEventListener('resize', hide)
  }
}
