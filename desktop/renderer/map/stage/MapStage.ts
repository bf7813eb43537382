import { read, safeWrite } from '../../frame/pageStorage'
import { SharedState } from '../../frame/SharedState'
import { DropsInTurn } from '../gestures/DropsInTurn'
import type { MapGraph, MapNode, MapPaperSnapshot, MapPoint } from '../MapGraph'
import type { MapHost } from '../MapHost'
import { savePaperSnapshot, takePaperSnapshot } from '../paperSnapshots'
import { MapArrangement, type Showing } from './MapArrangement'
import { MapElements } from './MapElements'
import { MapMotion } from './MapMotion'
import { MapPainter } from './MapPainter'

/** What is drawn beside the moving map. */
interface MapStageState {
  /** With the nodes and links that are on their way out. */
  drawn: MapGraph
  /** Of the scale. */
  percent: number
  canUndoLayout: boolean
  /** The node under the pointer, or with the focus. */
  pointedAt: string
  /** What letting go will do. */
  hint: (MapPoint & { text: string }) | undefined
  /** By something from elsewhere on the screen. */
  isDraggedOver: boolean
  /** Nobody has dragged anything on a map yet. */
  isNew: boolean
}

const GESTURE_HINT_KEY = 'kw-map-gesture-hint'
/** Milliseconds after which the pointer has left a node, and isn't on its way to the button beside it. */
const LEFT_AFTER = 140
/** Milliseconds that a node is marked that was made just now. */
const NAMED_FOR = 1600

/** A node, or the button beside it. */
const OF_A_NODE = '[data-map-node], [data-map-node-action]'

/**
 * One map on the screen: it owns the bodies, the look at them and all that moves. React draws the set of elements and
 * says what to show; nothing is drawn again to move.
 */
export class MapStage extends SharedState<MapStageState> {
  readonly motion = new MapMotion({
    moved: () => this.paint(),
    landed: () => this.arrangement.landed(),
    rested: () => this.save(),
  })
  readonly scene = this.motion.scene
  readonly view = this.motion.view
  readonly arrangement = new MapArrangement(this.motion, {
    begins: () => this.hand.letGo(),
    ends: () => this.hand.takeUp(),
    changed: (drawn, canUndoLayout) => this.set({ drawn, canUndoLayout }),
    names: (id) => this.markNamed(id),
  })
  readonly drops = new DropsInTurn(this)
  /** The map is about to be laid out anew, and has been: what is in a hand is let go for that moment. */
  hand = { letGo() {}, takeUp() {} }
  private painter: MapPainter | undefined
  private timers = { pointing: 0, naming: 0 }

  constructor(private showing: Showing) {
    super({
      drawn: showing.graph,
      percent: 100,
      canUndoLayout: false,
      pointedAt: '',
      hint: undefined,
      isDraggedOver: false,
      isNew: read(GESTURE_HINT_KEY) !== 'seen',
    })
  }

  get host(): MapHost {
    return this.showing.host
  }

  get nodes(): readonly MapNode[] {
    return this.showing.graph.nodes
  }

  /** How much the map drifts, 0 to 100. */
  get movement(): number {
    return this.showing.preferences.motion
  }

  get hasActions(): boolean {
    return Boolean(this.host.canvasActions?.length || this.host.onPrint)
  }

  node(id: string | null | undefined): MapNode | undefined {
    return this.showing.byId.get(id ?? '')
  }

  /** The node that an element belongs to. */
  nodeIn(element: EventTarget | null): MapNode | undefined {
    const part = element instanceof Element ? element.closest<HTMLElement>(OF_A_NODE) : undefined
    return this.node(part?.dataset.mapNode ?? part?.dataset.mapNodeAction)
  }

  /** Hears of everything that is drawn anew, before it is seen. */
  show(showing: Showing): void {
    const { host, isStill } = showing
    const { motion, view } = this
    this.showing = showing
    view.setRanges(host.zoomRange, host.fitRange)
    const isStopped = isStill && !motion.isStill
    motion.isStill = isStill
    this.arrangement.show(showing)
    if (isStopped) motion.wake()
    this.paint()
    void this.drops.goOn()
  }

  findElements(...drawn: ConstructorParameters<typeof MapElements>): void {
    this.painter = new MapPainter(new MapElements(...drawn))
  }

  paint(): void {
    const { host, view } = this
    this.set({ percent: view.percent })
    this.painter?.paint(this.scene, view.camera, {
      bend: host.bend ?? (() => 0),
      everyLabel: host.claims === true,
      distantBelow: host.distantBelow ?? 0,
      rests: this.motion.rests,
    })
  }

  pan(by: MapPoint): void {
    this.view.pan(by)
    this.paint()
  }

  /** About a point of the window, else about the middle of the map. */
  zoom(factor: number, at?: MapPoint): void {
    this.view.zoom(factor, at && this.view.within(at))
    this.paint()
  }

  /** A step by the keyboard. */
  nudge(id: string, by: MapPoint): void {
    this.arrangement.forgetEarlier()
    this.motion.hold(id)
    this.motion.drag(id, by)
    this.motion.release()
  }

  say(text: string | undefined, { x, y }: MapPoint = { x: 0, y: 0 }): void {
    this.set({ hint: text ? { text, x, y } : undefined })
  }

  markTarget(id: string | undefined): void {
    this.painter?.elements.mark('data-map-drop-target', id)
  }

  private markNamed(id: string): void {
    const mark = (id?: string) => this.painter?.elements.mark('data-map-named', id)
    clearTimeout(this.timers.naming)
    mark()
    mark(id)
    this.timers.naming = window.setTimeout(mark, NAMED_FOR)
  }

  pointAt(id: string | undefined): void {
    clearTimeout(this.timers.pointing)
    if (id) this.set({ pointedAt: id })
    else this.timers.pointing = window.setTimeout(() => this.set({ pointedAt: '' }), LEFT_AFTER)
  }

  dismissGestureHint(): void {
    if (!this.get().isNew) return
    safeWrite(GESTURE_HINT_KEY, 'seen')
    this.set({ isNew: false })
  }

  save(): void {
    const { paperKey } = this.host
    this.arrangement.save()
    if (paperKey) savePaperSnapshot(paperKey, this.takeSnapshot())
  }

  takeSnapshot(): MapPaperSnapshot {
    const { host, graph, preferences } = this.showing
    const shape = host.claims ? 'cards' : preferences.shape
    return takePaperSnapshot(graph, this.motion.resting, shape, host.bend)
  }

  end(): void {
    clearTimeout(this.timers.pointing)
    clearTimeout(this.timers.naming)
    this.motion.stop()
    this.arrangement.keepLook()
    this.save()
  }
}
