import type { MapPoint } from '../MapGraph'
import {
  boxAround,
  FIT_RANGE,
  fitMap,
  inWorld,
  type MapBox,
  type MapCamera,
  panToRevealMapBody,
  type ScaleRange,
  ZOOM_RANGE,
  zoomMap,
} from '../mapCamera'

/** Of the way to its goal, what the camera still has before it after a frame. */
const LEFT_AFTER_FRAME = 0.9
/** The least scale at which the names of themes can be read. */
const READABLE = 0.4
/** Pixels from its goal at which the camera is there; a scale counts a hundredfold. */
const THERE = 0.02

/** What stands in the middle of the view, and how large. */
export interface MapLook extends MapPoint {
  scale: number
}

/** From where the map is looked at, and where the look is gliding to. */
export class MapView {
  camera: MapCamera = { x: 0, y: 0, scale: 1 }
  /** Somebody has asked for this look, by hand or to see all: it isn't the map's own. */
  isChosen = false
  private goal: MapCamera | undefined
  private viewport: HTMLElement | undefined
  /** Of the viewport, when it was last measured. */
  private size: { width: number; height: number } | undefined
  private zoomRange = ZOOM_RANGE
  private fitRange: ScaleRange | undefined

  attach(viewport: HTMLElement): void {
    this.viewport = viewport
    this.measure()
  }

  setRanges(zoom = ZOOM_RANGE, fit?: ScaleRange): void {
    this.zoomRange = zoom
    this.fitRange = fit
  }

  get width(): number {
    return this.viewport?.clientWidth ?? 0
  }

  get height(): number {
    return this.viewport?.clientHeight ?? 0
  }

  /** Keeps the middle of the view where it is while the window changes its size, and answers what has happened. */
  measure(): 'resized' | 'appeared' | undefined {
    const { width, height, size } = this
    this.size = { width, height }
    if (!size) return undefined
    if (!size.width || !size.height) return 'appeared'
    const [wider, higher] = [width - size.width, height - size.height]
    if (Math.abs(wider) < 1 && Math.abs(higher) < 1) return undefined
    const shifted = (camera: MapCamera) => ({
      ...camera,
      x: camera.x + wider / 2,
      y: camera.y + higher / 2,
    })
    this.camera = shifted(this.camera)
    this.goal &&= shifted(this.goal)
    return 'resized'
  }

  /** In per cent, as it is told: of a glide, where it leads to. */
  get percent(): number {
    return Math.round((this.goal ?? this.camera).scale * 100)
  }

  get isGliding(): boolean {
    return this.goal !== undefined
  }

  /** A point of the window, in pixels of the viewport. */
  within({ x, y }: MapPoint): MapPoint {
    const { left = 0, top = 0 } = this.viewport?.getBoundingClientRect() ?? {}
    return { x: x - left, y: y - top }
  }

  /** A point of the window, on the map. */
  onMap(point: MapPoint): MapPoint {
    return inWorld(this.within(point), this.camera)
  }

  /** A way in the window, on the map. */
  scaled({ x, y }: MapPoint): MapPoint {
    return { x: x / this.camera.scale, y: y / this.camera.scale }
  }

  /** Stays where it is, on whatever way it was. */
  rest(): void {
    this.goal = undefined
  }

  pan({ x, y }: MapPoint): void {
    this.rest()
    this.isChosen = true
    this.camera = { ...this.camera, x: this.camera.x + x, y: this.camera.y + y }
  }

  /** About a point of the viewport, else about its middle. */
  zoom(factor: number, { x, y } = { x: this.width / 2, y: this.height / 2 }): void {
    this.rest()
    this.isChosen = true
    this.camera = zoomMap(this.camera, factor, x, y, this.zoomRange)
  }

  /** Leads the look to all of these, or to as many as can be read. */
  fit(boxes: readonly MapBox[], isReadable = false): void {
    const { fitRange = FIT_RANGE } = this
    this.isChosen = !isReadable
    const range = isReadable ? { ...fitRange, min: Math.max(READABLE, fitRange.min) } : fitRange
    this.goal = fitMap(boxes, this.width, this.height, range, this.fitRange !== undefined)
  }

  get look(): MapLook {
    const { goal = this.camera, width, height } = this
    return { ...inWorld({ x: width / 2, y: height / 2 }, goal), scale: goal.scale }
  }

  /** Back to what was chosen before. */
  lookAt({ x, y, scale }: MapLook): void {
    this.isChosen = true
    this.goal = { x: this.width / 2 - x * scale, y: this.height / 2 - y * scale, scale }
  }

  /** Leads the look no further than it takes to see all of these. */
  reveal(boxes: readonly MapBox[]): void {
    if (!boxes.length) return
    const from = this.goal ?? this.camera
    const goal = panToRevealMapBody(from, boxAround(boxes), this.width, this.height)
    const way = Math.max(Math.abs(goal.x - from.x), Math.abs(goal.y - from.y))
    if (way >= 0.5) this.goal = goal
  }

  goTo(goal: MapCamera): void {
    this.goal = goal
  }

  /** Ends a glide at once. */
  arrive(): void {
    this.camera = this.goal ?? this.camera
    this.goal = undefined
  }

  /** Goes on by some frames; true while there is a way left. */
  glide(frames: number): boolean {
    const { camera, goal } = this
    if (!goal) return false
    const part = 1 - LEFT_AFTER_FRAME ** frames
    const towards = (from: number, to: number) => from + (to - from) * part
    this.camera = {
      x: towards(camera.x, goal.x),
      y: towards(camera.y, goal.y),
      scale: towards(camera.scale, goal.scale),
    }
    const { x, y, scale } = this.camera
    const left = Math.max(
      Math.abs(x - goal.x),
      Math.abs(y - goal.y),
      Math.abs(scale - goal.scale) * 100,
    )
    if (left < THERE) this.arrive()
    return this.isGliding
  }
}
