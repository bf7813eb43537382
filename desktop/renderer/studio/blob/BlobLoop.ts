import type { BlobScene } from './BlobScene'
import { isBarVisible, isOnScreen } from './barVisibility'

const FRAME_MS = 1000 / 60
/** Frames after a wake, in which what has just begun may begin to move. */
const WARM_UP = 3
const MOST_FAULTS = 30
/** Milliseconds after which a blob that was stopped in the middle of a movement is looked after. */
const WATCHDOG_MS = 250

/** Asks for frames while something moves in a bar that can be seen, and for none at any other time. */
export class BlobLoop {
  private booked: number | undefined
  private watchdog: ReturnType<typeof setTimeout> | undefined
  private lastTime: number | undefined
  private warmUp = 0
  private visible = true
  private blurred = false
  private folded = false
  private ended = false
  private frames = 0
  private faults = 0
  private readonly errors = new Set<string>()
  private lastError: string | undefined

  constructor(
    private readonly bar: HTMLElement,
    private readonly scene: BlobScene,
  ) {}

  wake(): void {
    if (this.ended) return
    this.bar.removeAttribute('data-blob-rests')
    if (this.booked === undefined) {
      this.lastTime = undefined
      this.scene.wake()
      this.warmUp = WARM_UP
    }
    this.book()
  }

  stop(): void {
    if (this.booked !== undefined) cancelAnimationFrame(this.booked)
    this.booked = undefined
    this.rest()
  }

  end(): void {
    this.ended = true
    this.stop()
    clearTimeout(this.watchdog)
  }

  setVisible(visible: boolean): void {
    this.visible = visible
    if (visible) this.wake()
    else this.stop()
  }

  setBlurred(blurred: boolean): void {
    this.blurred = blurred
  }

  read() {
    return { frames: this.frames, lastError: this.lastError }
  }

  private book(): void {
    if (this.booked === undefined && this.mayRun()) {
      this.booked = requestAnimationFrame(this.run)
    }
  }

  private readonly run = (time: number): void => {
    this.booked = undefined
    this.frames++
    const gap = this.lastTime === undefined ? FRAME_MS : time - this.lastTime
    this.lastTime = time
    const moved = this.advance(time, gap)
    this.warmUp = Math.max(0, this.warmUp - 1)
    const goesOn = this.scene.isBusy() || this.warmUp > 0
    if (moved && this.faults < MOST_FAULTS && goesOn) this.book()
    if (this.booked === undefined) this.rest()
  }

  /** False when there is no bar to move anything in. */
  private advance(time: number, gap: number): boolean {
    try {
      const moved = this.scene.advance(time, gap)
      this.faults = 0
      return moved
    } catch (error) {
      this.lastTime = undefined
      this.noteFault(error)
      return true
    }
  }

  private noteFault(error: unknown): void {
    this.faults++
    this.lastError = String(error)
    if (!this.errors.has(this.lastError)) console.error('nav blob tick', error)
    this.errors.add(this.lastError)
  }

  private rest(): void {
    this.lastTime = undefined
    this.scene.sleep()
    this.bar.setAttribute('data-blob-rests', '')
    clearTimeout(this.watchdog)
    if (!this.ended && this.scene.isBusy()) {
      this.watchdog = setTimeout(this.lookAfter, WATCHDOG_MS)
    }
  }

  /** Events that end a pause can be missed; a blob must not hang in the middle of a movement. */
  private readonly lookAfter = (): void => {
    if (this.booked !== undefined || !this.scene.isBusy()) return
    this.faults = 0
    this.wake()
    if (this.booked === undefined) this.rest()
  }

  private mayRun(): boolean {
    if (document.hidden) return false
    if (!isBarVisible(this.bar)) {
      if (!this.folded) this.scene.fold()
      this.folded = true
      return false
    }
    this.folded = false
    this.visible ||= isOnScreen(this.bar)
    this.blurred &&= !document.hasFocus()
    return this.visible && !this.blurred
  }
}
