import type { StatementSpan } from '../../shared/coding/statementSpan'
import { onceDrawn } from '../frame/motion/onceDrawn'
import { scrollTowards } from '../transcript/scrollTowards'
import { textRange } from '../transcript/textRange'

/** A letter of a line, and where it stood in the window when that was last looked at. */
interface Anchor {
  line: Element
  letter: number
  top: number
  /** Pixels from the top of its line, and how that was then. */
  below?: number
  field?: Field | undefined
}

/** A text that can be written in: how long it is, and in what width and type it is set. */
interface Field {
  length: number
  look: string
}

/** Where the text is on its way to. */
interface Goal {
  line: Element
  letter: number
  /** Pixels below the upper edge of the text. */
  below: number
}

/** How the letters of a line are counted and found. */
export interface LineText {
  count: (line: Element) => number
  box: (line: Element, span: StatementSpan) => Pick<DOMRect, 'top' | 'height'>
  /** Where boxes are only guessed. */
  field?: (line: Element) => Field
}

const DRAWN_TEXT: LineText = {
  count: (line) => line.textContent?.length ?? 0,
  box: (line, span) => textRange(line, span).getBoundingClientRect(),
}

/** Pixels of a line that have to be seen for it to be the one that is read. */
const SEEN = 12
/** Of the height in view, what words may take to be shown in its middle. */
const MIDDLE = 0.6
/** Milliseconds after somebody has gone somewhere for which whatever folds away takes the text along. */
const MOVING = 500

/** By what they scroll. */
const places = new WeakMap<Element, ReadingPlace>()

/** Brings words of a line that is read to the middle of the view; of many, the first. Without any, all of it. */
export function showWords(
  line: Element,
  words: StatementSpan = { start: 0, end: line.textContent?.length ?? 0 },
  glides = false,
): void {
  let area: Element | null = line
  while (area && !places.has(area)) area = area.parentElement
  if (area) places.get(area)?.showWords(line, words, glides)
}

/**
 * Keeps the words that are read where they are in the window while the layout around them changes: another size of type, a
 * panel that opens, a notice above, turns that are hidden.
 */
export class ReadingPlace {
  /** Whether somebody has gone anywhere, or the text with the voice. */
  hasMoved = false
  /** What is held: a letter stays the same one until the text is scrolled, or the text would creep with every new width. */
  private anchor: Anchor | undefined
  private goal: Goal | undefined
  /** The lines around the place that it was brought to aren't drawn yet, and the text may still be too short for it. */
  private isArriving = false
  /** What was read when it was hidden, until somebody goes anywhere else. */
  private hidden: Anchor | undefined
  private lines: readonly Element[] = []
  /** As they were when the anchor was looked at. */
  private seen = { scrolled: 0, height: 0, room: 0, edge: 0 }
  private movedAt = -Infinity

  constructor(
    /** What scrolls. Its first child holds the text. */
    private readonly area: HTMLElement,
    /** Finds the elements whose text is read, without those that are hidden. */
    private readonly selector: string,
    /** Told the line that is read, and its first letter in view, whenever that or its place may be another. */
    private readonly onMove: (line: Element, letter: number) => void = () => undefined,
    /** How many pixels at the top of the area lie over the text. */
    private readonly covered: () => number = () => 0,
    private readonly text = DRAWN_TEXT,
  ) {}

  /** Watches the layout from now on; the answer ends that. */
  watch(): () => void {
    const { area } = this
    places.set(area, this)
    const done = new AbortController()
    const options = { passive: true, signal: done.signal }
    const observer = new ResizeObserver(() => this.settle())
    observer.observe(area)
    if (area.firstElementChild) observer.observe(area.firstElementChild)
    const move = () => {
      this.hasMoved = true
      this.move()
    }
    const scroll = () => {
      // What was scrolled here has been looked at, and by now the layout may have moved on.
      if (area.scrollTop === this.seen.scrolled) return
      // A text that has become shorter pushes back who read near its end: that is settled with the layout.
      if (this.isCut() && this.isPushed()) return
      this.hasMoved = true
      if (!this.goal) this.move()
      this.look()
    }
    area.addEventListener('scroll', scroll, options)
    area.addEventListener('scrollend', () => this.arrive(), options)
    for (const name of ['wheel', 'touchmove', 'keydown', 'pointerdown']) {
      area.addEventListener(name, move, options)
    }
    // A text is opened where it was left: else the frame that folds over it would leave it further up each time.
    this.move()
    this.settle()
    return () => {
      observer.disconnect()
      done.abort()
    }
  }

  private move(): void {
    this.movedAt = performance.now()
    this.hidden = undefined
    this.goal = undefined
  }

  /** Scrolls until a letter of a line is so many pixels below the upper edge of the text. */
  show(line: Element, letter: number, below = 0, glides = false): void {
    this.move()
    this.goal = { line, letter, below }
    if (!glides || !scrollTowards(this.area, this.wayTo(this.goal))) this.arrive()
  }

  showWords(line: Element, words: StatementSpan, glides: boolean): void {
    const room = this.area.clientHeight - this.covered()
    const { height } = this.text.box(line, words)
    this.show(line, words.start, (room - Math.min(height, MIDDLE * room)) / 2, glides)
  }

  private topOf(line: Element, letter: number): number {
    return this.text.box(line, { start: letter, end: letter + 1 }).top
  }

  /** A line that is written in, or cut, grows and shrinks below what is read. */
  private isWritten({ line, field }: Anchor): boolean {
    const now = field && this.text.field?.(line)
    return now !== undefined && now.look === field?.look && now.length !== field.length
  }

  /** Where the text begins to be seen. */
  private edge(): number {
    return this.area.getBoundingClientRect().top + this.covered()
  }

  private wayTo({ line, letter, below }: Goal): number {
    return this.topOf(line, letter) - this.edge() - below
  }

  /** The words stay there until somebody scrolls, while lines that come near are drawn and get their real heights. */
  private arrive(): void {
    const { area, goal } = this
    if (!goal) return
    this.goal = undefined
    const top = this.topOf(goal.line, goal.letter) - this.wayTo(goal)
    area.scrollTop += this.wayTo(goal)
    this.lines = [...area.querySelectorAll(this.selector)]
    this.look({ ...goal, top })
    this.isArriving = true
    onceDrawn(() => {
      this.isArriving = false
    })
  }

  /** After the layout has changed, and before it is painted. */
  private settle(): void {
    const { area, seen } = this
    if (this.goal) {
      this.arrive()
      return
    }
    this.lines = [...area.querySelectorAll(this.selector)]
    const isBack = this.followHidden()
    const { anchor } = this
    // A text at its start stays there, whatever grows above it.
    const isAtStart = !isBack && area.scrollTop === 0 && seen.scrolled === 0
    if (anchor && !isAtStart && isShown(anchor.line)) {
      // Where somebody went meanwhile, by a jump or the wheel, is not to be taken back.
      const gone = this.isCut() ? 0 : area.scrollTop - seen.scrolled
      const isMoving = performance.now() - this.movedAt < MOVING
      const taken = isMoving ? this.edge() - seen.edge : 0
      const top = anchor.top - gone + taken
      const isWritten = this.isWritten(anchor)
      const findTop = () =>
        isWritten
          ? anchor.line.getBoundingClientRect().top + (anchor.below ?? 0)
          : this.topOf(anchor.line, anchor.letter)
      const drift = findTop() - top
      if (Math.abs(drift) >= 1) area.scrollTop += drift
      // What is less than a pixel in one step would be a line after many. At its end, the text may not get there.
      const now = findTop()
      const held = { ...anchor, top: this.isArriving || Math.abs(now - top) < 1 ? top : now }
      this.look(gone === 0 && !isWritten ? held : undefined)
    } else this.look()
  }

  /** Words that are hidden give way to those that come next, until they are back: answers whether they are. */
  private followHidden(): boolean {
    const { area, anchor, hidden, lines } = this
    if (hidden && isShown(hidden.line)) {
      this.anchor = hidden
      this.hidden = undefined
      return true
    }
    if (!anchor?.line.isConnected || isShown(anchor.line) || area.clientHeight === 0) return false
    this.hidden ??= anchor
    const isBehind = (line: Element) =>
      anchor.line.compareDocumentPosition(line) & Node.DOCUMENT_POSITION_FOLLOWING
    const line = lines.find(isBehind) ?? lines.at(-1)
    if (line) this.anchor = { line, letter: 0, top: anchor.top }
    return false
  }

  private isCut(): boolean {
    const { area, seen } = this
    return area.scrollHeight < seen.height && area.scrollTop < seen.scrolled
  }

  /** At the end of the text, whether the area was as high as it is now or as it was. */
  private isPushed(): boolean {
    const { area, seen } = this
    return area.scrollTop + Math.max(area.clientHeight, seen.room) >= area.scrollHeight - 1
  }

  /** Tells what is at the top, and holds that or what was held before. */
  private look(held?: Anchor): void {
    const { area, lines } = this
    // While it isn't shown, it says that it is at its start.
    if (area.clientHeight === 0) return
    const edge = this.edge()
    const { scrollTop: scrolled, scrollHeight: height, clientHeight: room } = area
    this.seen = { scrolled, height, room, edge }
    const line = lines[firstFrom(lines.length, (at) => bottomOf(lines[at], edge) > edge + SEEN)]
    if (!line) return
    const letter =
      line.getBoundingClientRect().top >= edge
        ? 0
        : firstFrom(this.text.count(line), (at) => this.topOf(line, at) >= edge)
    const first = { line, letter, top: this.topOf(line, letter) }
    const anchor: Anchor = held ?? first
    this.anchor = {
      ...anchor,
      below: this.topOf(anchor.line, anchor.letter) - anchor.line.getBoundingClientRect().top,
      field: this.text.field?.(anchor.line),
    }
    // Of the letters in a row, the one that is held goes on to the next visit.
    const isHeld = held?.line === line && Math.abs(this.topOf(line, held.letter) - first.top) < 1
    this.onMove(line, isHeld ? held.letter : letter)
  }
}

const isShown = (line: Element): boolean => line.getClientRects().length > 0

/**
 * A line that the browser skips while it is out of sight has no place of its own, only that of the part it is in. Where
 * somebody has just gone to, it is skipped no longer, only not drawn yet.
 */
function bottomOf(line: Element | undefined, edge: number): number {
  let part: Element | null | undefined = line
  while (part && !part.checkVisibility({ contentVisibilityAuto: true })) part = part.parentElement
  const box = part?.getBoundingClientRect()
  const isAtEdge = box && box.top <= edge && edge < box.bottom
  return (isAtEdge ? line : part)?.getBoundingClientRect().bottom ?? 0
}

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
