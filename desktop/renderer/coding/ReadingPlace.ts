import { textRange } from '../transcript/textRange'

/** A letter of a line, and how far down the window it stands. */
interface Anchor {
  line: Element
  letter: number
  top: number
}

/** Pixels of a line that have to be seen for it to be the one that is read. */
const SEEN = 12

/**
 * Keeps the words that are read where they are in the window while the layout around them changes: another size of
 * type, a panel that opens, a frame that folds away, turns that are hidden above.
 */
export class ReadingPlace {
  private anchor: Anchor | undefined
  private lines: readonly Element[] = []
  private scrolled = 0

  constructor(
    /** What scrolls. Its first child holds the text. */
    private readonly area: HTMLElement,
    /** Finds the elements whose text is read, without those that are hidden. */
    private readonly selector: string,
    /** Told the line that is read, and its first letter in view, whenever that or its place may be another. */
    private readonly onMove: (line: Element, letter: number) => void = () => undefined,
    /** How many pixels at the top of the area lie over the text. */
    private readonly covered: () => number = () => 0,
  ) {}

  /** Watches the layout from now on; the answer ends that. */
  watch(): () => void {
    const { area } = this
    const observer = new ResizeObserver(() => this.hold())
    observer.observe(area)
    if (area.firstElementChild) observer.observe(area.firstElementChild)
    const look = () => this.look()
    this.hold()
    area.addEventListener('scroll', look, { passive: true })
    return () => {
      observer.disconnect()
      area.removeEventListener('scroll', look)
    }
  }

  private hold(): void {
    const { area, anchor } = this
    this.lines = [...area.querySelectorAll(this.selector)]
    const isAtEnd = area.scrollTop + area.clientHeight >= area.scrollHeight - 1
    // Somebody has just gone elsewhere. At the end it may only be the text that became shorter.
    const hasMoved = area.scrollTop !== this.scrolled && !isAtEnd
    if (anchor && !hasMoved && anchor.line.getClientRects().length > 0) {
      area.scrollTop += topOf(anchor.line, anchor.letter) - anchor.top
    }
    this.look()
  }

  private look(): void {
    const { area, lines } = this
    // While it isn't shown, it says that it is at its start.
    if (area.clientHeight === 0) return
    this.scrolled = area.scrollTop
    const edge = area.getBoundingClientRect().top + this.covered() + SEEN
    const line = lines[firstFrom(lines.length, (at) => bottomOf(lines[at]) > edge)]
    if (!line) return
    const letter =
      line.getBoundingClientRect().top >= edge - SEEN
        ? 0
        : firstFrom(line.textContent?.length ?? 0, (at) => topOf(line, at) >= edge - SEEN)
    this.anchor = { line, letter, top: topOf(line, letter) }
    this.onMove(line, letter)
  }
}

const bottomOf = (line: Element | undefined) => line?.getBoundingClientRect().bottom ?? 0

const topOf = (line: Element, letter: number): number =>
  textRange(line, { start: letter, end: letter + 1 }).getBoundingClientRect().top

/** The first place from which on something holds, of so many; the last one when it never does. */
function firstFrom(count: number, holds: (place: number) => boolean): number {
  let [low, high] = [0, Math.max(0, count - 1)]
  while (low < high) {
    const middle = (low + high) >> 1
    if (holds(middle)) high = middle
    else low = middle + 1
  }
  return low
}
