/** What a click or a key presses, with a label standing for its field. */
function pressed({ target }: Event): Element | null {
  const control = (target as Element).closest('button, a, summary, label, input, select')
  return control instanceof HTMLLabelElement ? control.control : control
}

const nameOf = (control: Element | null) =>
  control?.getAttribute('aria-label') ?? control?.textContent

/**
 * Many people click twice wherever they click. What was pressed may be gone by then, and the second click would press
 * what has come in its place: the next name of a list, or something on the next screen. It is swallowed. So is what
 * Enter would go on to press while it is held down.
 */
export function swallowStrayPresses(): () => void {
  let first: { control: Element | null; name?: string | null } = { control: null }
  function hear(event: MouseEvent) {
    const control = pressed(event)
    if (event.detail < 2) first = { control, name: nameOf(control) }
    else if (control && control !== first.control && nameOf(control) !== first.name) {
      event.preventDefault()
      event.stopImmediatePropagation()
    }
  }
  function hold(event: KeyboardEvent) {
    if (event.repeat && event.key === 'Enter' && pressed(event)) event.preventDefault()
  }
  addEventListener('click', hear, true)
  addEventListener('keydown', hold, true)
  return () => {
    removeEventListener('click', hear, true)
    removeEventListener('keydown', hold, true)
  }
}
