import { SHAPE_SLEEP_ENERGY, shapeEnergy } from './blobShape'
import { type BlobDrawing, drawBlob } from './drawBlob'
import { adoptBand, bandFromRects, type NavBand } from './navBand'
import { isNavIntent, type PillModel, type PillPlan, pillSweep, retargetPill } from './pill'
import { type PointerSample, type RawPointer, samplePointer } from './samplePointer'
import { BLOB_RADIUS, createBlob, IDLE_SLEEP_SPEED, stepBlob } from './stepBlob'

/** Frames without movement after which the blob leans on a resting pointer, and won't move. */
const STILL_FRAMES = 10

/** The boxes of a bar and of its phase buttons: its direct children, in the order of the phases. */
export function measure(bar: HTMLElement): NavBand | undefined {
  const buttons = [...bar.querySelectorAll(':scope > button')]
  return bandFromRects(
    bar.getBoundingClientRect(),
    buttons.map((button) => button.getBoundingClientRect()),
  )
}

/** A phase bar with all that moves in it. Times are milliseconds on the page's clock. */
export class BlobScene {
  private blob = createBlob()
  private placed = false
  private band: NavBand | undefined
  private plan: PillPlan | undefined
  private pill: PillModel | undefined
  private pointer: RawPointer | undefined
  private sample: PointerSample | undefined
  /** Frames in a row in which nothing moved. */
  private still = 0
  private lastNavClickAt = Number.NEGATIVE_INFINITY
  private lastPhaseChangeAt = Number.NEGATIVE_INFINITY
  private lastIntent = false

  constructor(
    private readonly bar: HTMLElement,
    private readonly drawing: BlobDrawing,
  ) {}

  remeasure(): void {
    const band = measure(this.bar)
    if (!band) return
    this.band = band
    this.blob = adoptBand(this.blob, band, this.placed)
    this.placed = true
    this.draw()
  }

  pressButton(now: number): void {
    this.lastNavClickAt = now
  }

  /** Whether the segment sweeps to another phase: only when it was chosen in the bar, and just now. */
  changePhase(previous: number, next: number, now: number): boolean {
    this.band = measure(this.bar) ?? this.band
    const [from, to] = [this.band?.tabs[previous], this.band?.tabs[next]]
    if (!from || !to || from === to) return false
    this.lastPhaseChangeAt = now
    this.lastIntent = isNavIntent(now, this.lastNavClickAt)
    this.lastNavClickAt = Number.NEGATIVE_INFINITY
    if (!this.lastIntent) return false
    const { x: toX, y, halfW, halfH } = to
    const sameRow = from.row === 0 && to.row === 0
    this.plan = retargetPill(this.plan, { fromX: from.x, toX, y, halfW, halfH, sameRow }, now)
    return true
  }

  movePointer(pointer: RawPointer | undefined): void {
    this.pointer = pointer
    if (!pointer) this.sample = undefined
  }

  /** What comes next begins without a speed from before. */
  wake(): void {
    this.sample = undefined
    this.still = 0
  }

  /** Whether anything is left to be seen in the next frame. */
  isBusy(): boolean {
    if (this.plan) return true
    return this.still < STILL_FRAMES && (this.blob.awake || !this.isAtRest())
  }

  sleep(): void {
    if (this.isAtRest()) this.blob.awake = false
    this.pill = undefined
  }

  /** The bar has gone out of sight: what moved in it has come to rest. */
  fold(): void {
    this.blob = createBlob(this.blob.x)
    this.plan = undefined
    this.pill = undefined
  }

  /** Moves everything on to `now`, `gap` milliseconds later; false when there is no bar to speak of. */
  advance(now: number, gap: number): boolean {
    if (!this.band) return false
    const { width, midY } = this.band
    this.sample =
      this.pointer &&
      samplePointer(this.pointer, this.bar.getBoundingClientRect(), this.sample, now)
    const { model, from, done } = pillSweep(this.plan, now - gap, now)
    if (done) this.plan = undefined
    this.pill = done ? undefined : model
    const inputs = { width, midY, radius: BLOB_RADIUS, pointer: this.sample }
    this.blob = stepBlob(this.blob, { ...inputs, pill: model, pillFrom: from }, gap / 1000)
    this.still = this.isMoving() ? 0 : this.still + 1
    this.draw()
    return true
  }

  read() {
    const { x, vx, wrapping, awake, shape } = this.blob
    const { left, top } = this.bar.getBoundingClientRect()
    const { lastNavClickAt, lastPhaseChangeAt, lastIntent, sample } = this
    const pointer = sample && { x: sample.x, y: sample.y, age: performance.now() - sample.time }
    return {
      x,
      vx,
      clientX: left + x,
      clientY: top + (this.band?.midY ?? 0),
      pill: this.pill ?? null,
      deform: shapeEnergy(shape),
      wrapping,
      awake,
      debug: { lastNavClickAt, lastPhaseChangeAt, lastIntent, pointer: pointer ?? null },
    }
  }

  private isAtRest(): boolean {
    const { vx, shape } = this.blob
    return Math.abs(vx) < IDLE_SLEEP_SPEED && shapeEnergy(shape) <= SHAPE_SLEEP_ENERGY
  }

  private isMoving(): boolean {
    const { vx, shape } = this.blob
    const fastest = Math.max(...[vx, shape.hvx, shape.hvy].map(Math.abs))
    const wobble = Math.max(...shape.rv.map(Math.abs)) / 60
    return fastest >= IDLE_SLEEP_SPEED || wobble > SHAPE_SLEEP_ENERGY
  }

  private draw(): void {
    if (this.band) drawBlob(this.drawing, this.blob, this.band)
  }
}
