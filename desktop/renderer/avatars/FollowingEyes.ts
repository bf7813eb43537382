import { isStill } from '../frame/motion/isStill'
import { getLatestPointer, type PointerSample, subscribe } from '../frame/motion/pointerStore'
import { DIZZY_DURATION_MS, DizzyDetector, dizzySequence } from './dizziness'
import { drawAvatar } from './drawAvatar'
import {
  AHEAD,
  type EyeMode,
  easeTowards,
  isPointInRect,
  isTrackingActive,
  type Offset,
  pupilOffset,
  quantised,
  rectCentre,
} from './eyeMovement'

/** How a token is drawn, whatever its eyes do. */
export type Look = {
  token: string
  size: number
  blink: boolean
  smooth: boolean
  oversample: number
}

/** From an eye's offset, half a cell at most, to whole cells. */
const PUPIL_TO_DRAW_INPUT = 2

/** What moves with the pointer: the row or card around a token, or else its own box. */
const SURFACES = '[data-inline-root], [data-avatar-hover-surface]'

const isSame = (one: Offset, other: Offset): boolean => one.dx === other.dx && one.dy === other.dy

/** The eyes of one token on the page. They outlive a change of its look. */
export class FollowingEyes {
  readonly #canvas: HTMLCanvasElement
  readonly #detector = new DizzyDetector()
  #look: Look
  #offset = AHEAD
  #drawn = { ...AHEAD, blink: false }
  #isHovered = false
  #dizzySince: number | undefined
  #frame = 0
  #lastFrame = 0

  constructor(canvas: HTMLCanvasElement, look: Look) {
    this.#canvas = canvas
    this.#look = look
    const get = () => ({
      ...this.#drawn,
      dizzy: this.#dizzySince !== undefined,
      hovered: this.#isHovered,
      loop: this.#frame !== 0,
    })
    Object.defineProperty(canvas, '__kwEyes', { value: { get }, configurable: true })
  }

  /** Draws the token with its eyes looking ahead. */
  rest(look: Look): void {
    this.#look = look
    this.#draw(AHEAD, look.blink)
  }

  /** Follows the pointer until the answered function is called. */
  follow(mode: EyeMode): () => void {
    // Eyes that look anywhere stay where the pointer left the window.
    const onLeave = mode === 'anywhere' ? undefined : () => this.#wake(mode)
    const unsubscribe = subscribe((pointer) => this.#notice(pointer, mode), onLeave)
    return () => {
      unsubscribe()
      cancelAnimationFrame(this.#frame)
      this.#frame = 0
    }
  }

  #draw(offset: Offset, blink: boolean, spin?: number): void {
    const { token, size, smooth, oversample } = this.#look
    const pupil = { dx: offset.dx * PUPIL_TO_DRAW_INPUT, dy: offset.dy * PUPIL_TO_DRAW_INPUT }
    drawAvatar(this.#canvas, token, size, { blink, pupil, spin, smooth, oversample })
    this.#drawn = { ...offset, blink }
  }

  #measure(): { surface: DOMRect; centre: { x: number; y: number } } {
    const box = this.#canvas.parentElement ?? this.#canvas
    const own = box.getBoundingClientRect()
    const surface = box.closest(SURFACES)?.getBoundingClientRect() ?? own
    return { surface, centre: rectCentre(own) }
  }

  #notice(pointer: PointerSample, mode: EyeMode): void {
    const { surface, centre } = this.#measure()
    const isActive = isTrackingActive(pointer, surface, mode, centre) && !isStill()
    if (!isActive) {
      this.#wake(mode)
      return
    }
    this.#start(mode)
    if (mode === 'anywhere' && !isPointInRect(pointer, surface)) return
    if (this.#detector.push(pointer, centre)) this.#dizzySince ??= performance.now()
  }

  /** Lets eyes that still look at something turn back. */
  #wake(mode: EyeMode): void {
    if (this.#isHovered || !isSame(this.#drawn, AHEAD)) this.#start(mode)
  }

  #start(mode: EyeMode): void {
    if (this.#frame) return
    this.#lastFrame = performance.now()
    this.#frame = requestAnimationFrame((now) => this.#step(now, mode))
  }

  #step(now: number, mode: EyeMode): void {
    const passed = now - this.#lastFrame
    this.#lastFrame = now
    this.#frame = 0
    const { blink: isShut } = this.#look
    if (isStill()) {
      this.#offset = AHEAD
      this.#isHovered = false
      if (!isSame(this.#drawn, AHEAD) || this.#drawn.blink !== isShut) this.#draw(AHEAD, isShut)
      return
    }
    const aim = this.#aim(mode)
    const spell = this.#spell(now)
    const target = spell?.target ?? aim
    const blink = isShut || spell?.blink === true
    this.#offset = easeTowards(this.#offset, target, passed)
    const offset = quantised(this.#offset)
    if (spell || !isSame(offset, this.#drawn) || blink !== this.#drawn.blink) {
      this.#draw(offset, blink, spell?.elapsed)
    }
    if (spell || !isSame(offset, quantised(target))) {
      this.#frame = requestAnimationFrame((next) => this.#step(next, mode))
    }
  }

  /** The dizzy spell that runs, if one does. */
  #spell(now: number) {
    if (this.#dizzySince === undefined) return undefined
    const elapsed = Math.max(0, now - this.#dizzySince)
    if (elapsed < DIZZY_DURATION_MS) return { elapsed, ...dizzySequence(elapsed) }
    this.#dizzySince = undefined
    return undefined
  }

  #aim(mode: EyeMode): Offset {
    const { surface, centre } = this.#measure()
    const pointer = getLatestPointer()
    this.#isHovered = isTrackingActive(pointer, surface, mode, centre)
    return this.#isHovered && pointer ? pupilOffset(centre, pointer) : AHEAD
  }
}
