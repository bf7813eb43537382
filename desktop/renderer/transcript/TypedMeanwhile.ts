import { flushSync } from 'react-dom'

/** What the browser is asked for, and for a whole word or row, how that is chosen first. */
type Command = [name: string, direction?: 'backward' | 'forward', unit?: 'word' | 'lineboundary']

interface Typed {
  field: HTMLElement
  command: Command
  text: string | undefined
}

/** What the browser is asked to do again, by what it was about to do. */
const COMMANDS: Readonly<Record<string, Command | undefined>> = {
  insertLineBreak: ['insertLineBreak'],
  deleteContentBackward: ['delete'],
  deleteContentForward: ['forwardDelete'],
  deleteByCut: ['delete'],
  deleteWordBackward: ['delete', 'backward', 'word'],
  deleteWordForward: ['delete', 'forward', 'word'],
  deleteSoftLineBackward: ['delete', 'backward', 'lineboundary'],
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
    const command: Command | undefined = data === null ? COMMANDS[inputType] : ['insertText']
    if (!command || !(target instanceof HTMLElement)) return
    this.typed.push({ field: target, command, text: data ?? undefined })
  }

  write(): void {
    const { typed } = this
    const { activeElement: place } = document
    this.typed = []
    // The fields have to have their new text before.
    flushSync(() => undefined)
    for (const { field, command, text } of typed) {
      const [name, direction, unit] = command
      if (field !== document.activeElement) field.focus({ preventScroll: true })
      if (field !== document.activeElement) continue
      // Words that are chosen are all that is deleted.
      if (direction && isCaret(field)) getSelection()?.modify('extend', direction, unit)
      // Unlike a new value, this is undone like all that is typed.
      document.execCommand(name, false, text)
    }
    // Where the researcher has gone since.
    if (place instanceof HTMLElement && place !== document.activeElement) {
      place.focus({ preventScroll: true })
    }
  }
}

const isCaret = (field: HTMLElement) =>
  field instanceof HTMLTextAreaElement && field.selectionStart === field.selectionEnd
