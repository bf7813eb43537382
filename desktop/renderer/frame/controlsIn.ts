const CONTROLS = [
  'button:enabled',
  'input:enabled:not([type="hidden"])',
  'select:enabled',
  'textarea:enabled',
  'summary',
  'a[href]',
  '[tabindex]:not([tabindex="-1"])',
].join()

/** What can take the focus inside an element, in document order. */
export function controlsIn(element: Element | null | undefined): HTMLElement[] {
  return [...(element?.querySelectorAll<HTMLElement>(CONTROLS) ?? [])].filter(
    (control) => control.tabIndex >= 0 && control.checkVisibility({ visibilityProperty: true }),
  )
}

interface TabPress {
  readonly key: string
  readonly shiftKey: boolean
  preventDefault(): void
  stopPropagation(): void
}

/** Leads Tab round inside a panel: from its last control to the first, and back. */
export function wrapTab(press: TabPress, panel: Element | null): void {
  if (press.key !== 'Tab') return
  const controls = controlsIn(panel)
  const [first, last] = [controls[0], controls.at(-1)]
  const focused = document.activeElement
  const inside = controls.some((control) => control === focused)
  if (inside && focused !== (press.shiftKey ? first : last)) return
  press.preventDefault()
  press.stopPropagation()
  const next = press.shiftKey ? last : first
  next?.focus()
}
