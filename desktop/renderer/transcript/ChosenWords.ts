/** Words chosen in the field of one turn. */
export interface Choice {
  segmentId: string
  /** UTF-16 units in the turn's text, end exclusive. */
  start: number
  end: number
  /** Where the toolbar belongs, in window pixels. */
  x: number
  y: number
}

/** Fewer are a slip of the pointer. */
const FEWEST = 3
/** Milliseconds for which a release of the pointer says where the words were chosen. */
const RELEASED_JUST_NOW = 1500

type Field = Pick<HTMLTextAreaElement, 'selectionStart' | 'selectionEnd' | 'getBoundingClientRect'>

/** The words that something can be done with: at most one choice at a time. */
export class ChosenWords {
  private choice: Choice | undefined
  /** What was chosen last: once let go of, the same words are no longer offered when their field is focused again. */
  private seen = ''
  private released = { x: 0, y: 0, at: -Infinity }
  /** Where the chosen words are, and how far down the window that was when the toolbar got its place. */
  private field: Field | undefined
  private fieldTop = 0
  private readonly listeners = new Set<() => void>()

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  readonly get = (): Choice | undefined => this.choice

  /** To be told where words were chosen, just before they are followed. */
  releasePointer({ clientX: x, clientY: y }: Pick<MouseEvent, 'clientX' | 'clientY'>): void {
    this.released = { x, y, at: performance.now() }
    this.seen = ''
  }

  /** Follows what is chosen in a turn's field. */
  follow(segmentId: string, field: Field): void {
    const { selectionStart: start, selectionEnd: end } = field
    const now = `${segmentId} ${start} ${end}`
    if (now === this.seen) return
    this.seen = now
    if (end - start < FEWEST) this.drop(segmentId)
    else this.set({ segmentId, start, end, ...this.placeAt(field) })
    this.field = field
    this.fieldTop = field.getBoundingClientRect().top
  }

  /** To be told when the page is scrolled: the toolbar goes with the words. */
  moveAlong(): void {
    if (!this.choice || !this.field) return
    const { top } = this.field.getBoundingClientRect()
    if (top !== this.fieldTop) this.set({ ...this.choice, y: this.choice.y + top - this.fieldTop })
    this.fieldTop = top
  }

  /** Lets go of the words, or only of those of one turn. */
  drop(segmentId = this.choice?.segmentId): void {
    if (this.choice && this.choice.segmentId === segmentId) this.set(undefined)
  }

  private placeAt(field: Field) {
    const { x, y, at } = this.released
    if (performance.now() - at < RELEASED_JUST_NOW) return { x, y }
    const { left, width, top } = field.getBoundingClientRect()
    return { x: left + width / 2, y: top }
  }

  private set(choice: Choice | undefined): void {
    this.choice = choice
    for (const listener of this.listeners) listener()
  }
}
