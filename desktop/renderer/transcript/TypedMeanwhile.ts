import { flushSync } from 'react-dom'

interface Typed {
  field: HTMLElement
  command: string
  text: string | undefined
}

/** What the browser is asked to do again, by what it was about to do. */
const COMMANDS: Readonly<Record<string, string | undefined>> = {
  insertLineBreak: 'insertLineBreak',
  deleteContentBackward: 'delete',
  deleteContentForward: 'forwardDelete',
}

/** Keys that were pressed in lines while these couldn't be written in, to be typed there as soon as they can. */
export class TypedMeanwhile {
  private typed: Typed[] = []

  get isWaiting(): boolean {
    return this.typed.length > 0
  }

  /** Takes over what the browser is about to write. */
  keep(event: InputEvent): void {
    event.preventDefault()
    const { inputType, data, target } = event
    const command = data === null ? COMMANDS[inputType] : 'insertText'
    if (!command || !(target instanceof HTMLElement)) return
    this.typed.push({ field: target, command, text: data ?? undefined })
  }

  write(): void {
    const { typed } = this
    this.typed = []
    // The fields have to have their new text before.
    flushSync(() => undefined)
    for (const { field, command, text } of typed) {
      if (field !== document.activeElement) field.focus({ preventScroll: true })
      // Unlike a new value, this is undone like all that is typed.
      if (field === document.activeElement) document.execCommand(command, false, text)
    }
  }
}
