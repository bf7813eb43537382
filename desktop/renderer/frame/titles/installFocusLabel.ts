import { type BesideOptions, placeBeside } from '../dialogs/placeBeside'
import { keepPlaced, lift, lower } from '../dialogs/topLayer'
import './focusLabel.css'
import { FOCUS_LABEL } from './settleTitles'

const BESIDE: BesideOptions = { align: 'middle', gap: 6, tight: 'cover', margin: [8, 0] }

function place(label: HTMLElement, control: Element): void {
  const size = { width: label.offsetWidth, height: label.offsetHeight }
  const window = { width: innerWidth, height: innerHeight }
  const { left, top } = placeBeside(control.getBoundingClientRect(), size, window, BESIDE)
  Object.assign(label.style, { left: `${left}px`, top: `${top}px` })
}

/** One label for the whole page; answers how to take it away. */
export function installFocusLabel(root: Document): () => void {
  const label = root.createElement('div')
  label.className = 'kw-focus-label'
  label.ariaHidden = 'true'
  label.popover = 'manual'
  root.body.append(label)

  // An interview may get another name while the focus is on its menu.
  const renaming = new MutationObserver(([change]) => change && show(change))
  let letGo = () => {}
  function hide() {
    renaming.disconnect()
    letGo()
    lower(label)
  }
  function show({ target }: Pick<FocusEvent | MutationRecord, 'target'>) {
    const control = target as Element
    const words = control.getAttribute(FOCUS_LABEL)
    hide()
    if (!words || !control.matches(':focus-visible')) return
    label.textContent = words
    lift(label)
    letGo = keepPlaced(label, control, () => place(label, control))
    renaming.observe(control, { attributeFilter: [FOCUS_LABEL] })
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
