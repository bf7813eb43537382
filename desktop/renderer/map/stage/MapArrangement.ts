import type { LastLayout, LayoutRequest, ShownMap } from '../LayoutRecords'
import type { MapGraph, MapNode, MapPlaces } from '../MapGraph'
import type { MapHost } from '../MapHost'
import type { MapCamera } from '../mapCamera'
import { loadPlaces, savePlaces } from '../mapPositions'
import type { MapPreferences } from '../mapPreferences'
import { PlacesLeft } from '../placesLeft'
import { type CameraPlan, type LayoutPlan, planLayout } from '../planLayout'
import { loadRoomGiven, saveRoomGiven } from '../roomGiven'
import type { MapMotion } from './MapMotion'
import type { MapLook } from './MapView'

/** What a map shows, and how the researcher wants to see it. */
export interface Showing {
  host: MapHost
  /** In the sizes and with the spacing that were chosen. */
  graph: MapGraph
  byId: ReadonlyMap<string, MapNode>
  viewKey: string
  preferences: MapPreferences
  /** Another text whenever nodes get other sizes or shapes. */
  sizes: string
  /** By wish, nothing moves but what a hand moves. */
  isStill: boolean
}

/** What "Undo layout" brings back. */
interface EarlierLayout {
  last: LastLayout
  camera: MapCamera
  places: MapPlaces
}

/**
 * How each view was left whose look somebody had chosen, for as long as the page lives. In another arrangement, or
 * with something else in focus, that would be a look at nothing.
 */
const looksLeft = new Map<string, MapLook & { storageKey: string; focusKey: string }>()

interface ArrangementEvents {
  /** A layout while somebody has a node in hand. */
  begins(): void
  ends(): void
  /** What is drawn, and whether there is something to return to. */
  changed(drawn: MapGraph, canUndo: boolean): void
  names(id: string): void
}

/** Where everything stands: laid out when there is something new to show, and kept when it rests. */
export class MapArrangement {
  private showing: Showing | undefined
  private last: LastLayout | undefined
  private drawn: MapGraph = { nodes: [], links: [] }
  private earlier: EarlierLayout | undefined
  readonly left = new PlacesLeft()
  private tidied = 0
  /** Until somebody does something: what comes late still decides how the map is seen first. */
  private isOpening = false

  constructor(
    private readonly motion: MapMotion,
    private readonly tell: ArrangementEvents,
  ) {}

  show(showing: Showing): void {
    const before = this.showing
    const opens = before?.viewKey !== showing.viewKey
    if (opens) this.keepLook()
    if (before && before.host.storageKey !== showing.host.storageKey) this.save()
    this.showing = showing
    if (!before || isNewLayout(before, showing)) this.layOut(showing)
    if (opens) this.isOpening = true
    const isRefocused = before?.host.focusKey !== showing.host.focusKey
    const isComplete = before?.host.isIncomplete && !showing.host.isIncomplete
    if (this.isOpening && (opens || isRefocused || isComplete)) this.open()
    else if (isRefocused) this.focus(showing.host)
  }

  /** Shows a map that is opening as it was left, or else what is in focus. */
  open(): void {
    const { showing, last } = this
    if (!this.isOpening || !showing || !last) return
    const { view } = this.motion
    const { focusKey, storageKey } = showing.host
    this.last = { ...last, framedFocus: focusKey }
    const left = looksLeft.get(showing.viewKey)
    if (left?.storageKey === storageKey && left.focusKey === focusKey) {
      view.lookAt(left)
    } else {
      this.frame('focus')
      view.arrive()
      this.reveal(shownIn(showing.host))
    }
    view.arrive()
  }

  hasOpened(): void {
    this.isOpening = false
  }

  keepLook(): void {
    const { showing, motion } = this
    if (!showing) return
    const { storageKey, focusKey } = showing.host
    if (!motion.view.isChosen) looksLeft.delete(showing.viewKey)
    else looksLeft.set(showing.viewKey, { ...motion.view.look, storageKey, focusKey })
  }

  /** Lays everything out afresh, with one way back. */
  tidy(): void {
    this.tidied += 1
    if (this.showing) this.layOut(this.showing)
  }

  /** Brings everything back to where it was, and answers with which spacing that was. */
  undo(): number | undefined {
    const { earlier, last, motion } = this
    const { staying } = motion.scene
    if (!earlier || !last || staying.some(({ id }) => !earlier.places[id])) return undefined
    motion.hold()
    for (const body of staying) {
      const { x, y } = earlier.places[body.id] ?? body
      body.homeX = x
      body.homeY = y
    }
    this.last = { ...earlier.last, tidied: last.tidied }
    this.forgetEarlier()
    motion.view.goTo(earlier.camera)
    motion.goHome()
    return earlier.last.spacing
  }

  forgetEarlier(): void {
    this.earlier = undefined
    this.tellChange()
  }

  /** Nobody is leaving any more. */
  landed(): void {
    if (!this.showing || this.drawn === this.showing.graph) return
    this.drawn = this.showing.graph
    this.tellChange()
  }

  save(): void {
    if (!this.last) return
    const { storageKey, spacing } = this.last
    this.motion.endDragging()
    savePlaces(this.showing?.host.positionStore, storageKey, spacing, this.motion.places)
    if (this.showing?.host.linkLabels) saveRoomGiven(storageKey, this.last.graph.links)
  }

  /** Leads the look to everything, or to what is in focus, as far as it can be read. */
  frame(what: 'all' | 'focus'): void {
    const { focusIds = [], frameFocus } = this.showing?.host ?? {}
    this.motion.endDragging()
    const isPart = what === 'focus' && frameFocus !== 'reveal' && focusIds.length > 0
    const bodies = this.motion.resting
    const framed = isPart ? bodies.filter(({ id }) => focusIds.includes(id)) : bodies
    this.motion.view.fit(framed, what === 'focus')
    this.motion.wake()
  }

  /** Leads the look to these, no further than needed. */
  reveal(ids: readonly string[]): void {
    this.motion.view.reveal(this.motion.resting.filter(({ id }) => ids.includes(id)))
    this.motion.wake()
  }

  private layOut(showing: Showing): void {
    const { motion } = this
    // What is still in hand counts only once it is let go.
    if (!motion.isHeld) motion.endDragging()
    let plan = this.plan(showing)
    const isInHand = plan.layout !== undefined && motion.isHeld
    if (isInHand) {
      this.tell.begins()
      plan = this.plan(showing)
    }
    if (plan.layout) this.left.remember(motion.places, showing.graph.nodes)
    this.keepEarlier(plan)
    this.last = plan.last
    this.drawn = plan.drawn
    motion.scene.links = showing.graph.links
    this.tellChange()
    if (!plan.layout) return
    motion.arrange(plan.layout)
    // Nothing moves away under the pointer.
    if (isInHand) this.tell.ends()
    else this.look(plan.layout.camera)
    if (plan.layout.flashes) this.tell.names(plan.layout.flashes)
  }

  private look({ frames, isAtOnce, reveals }: CameraPlan): void {
    if (frames) this.frame(frames)
    if (isAtOnce) this.motion.view.arrive()
    for (const ids of reveals) this.reveal(ids)
  }

  private plan({ host, graph, preferences: { spacing }, ...showing }: Showing): LayoutPlan {
    const { motion, tidied } = this
    const { view, scene } = motion
    const { storageKey, positionStore, transfer } = host
    const request: LayoutRequest = {
      ...{ graph, storageKey, spacing, tidied, transfer },
      viewKey: showing.viewKey,
      sizes: showing.sizes,
      origin: transfer?.origin && view.onMap(transfer.origin),
      focusKey: host.focusKey,
      selected: host.selected,
      revealed: host.revealed,
      arrangement: host.arrangement,
      claims: host.claims,
      staysTidy: host.staysTidy,
      left: this.left,
      loadRoomGiven: () => loadRoomGiven(storageKey),
      width: view.width,
      height: view.height,
      moves: !showing.isStill,
    }
    const map: ShownMap = {
      bodies: scene.bodies,
      seen: new Map(scene.bodies.map((body) => [body.id, scene.seen(body)])),
      isFlying: motion.isFlying,
      drawn: this.drawn,
      last: this.last,
    }
    return planLayout(request, map, () => loadPlaces(positionStore, storageKey, spacing))
  }

  /** One step back goes behind the first of several steps of a slider, and behind a flight that was not awaited. */
  private keepEarlier({ undo, last: next }: LayoutPlan): void {
    const { last, motion } = this
    if (undo === 'ends') this.earlier = undefined
    if (undo !== 'begins' || !last) return
    const isFurtherStep = motion.isFlying || last.spacing !== next.spacing
    if (this.earlier && isFurtherStep) return
    this.earlier = { last, camera: motion.view.camera, places: motion.places }
  }

  private focus(host: MapHost): void {
    const { focusKey, focusIds, frameFocus } = host
    const { last } = this
    if (!last || !this.motion.scene.bodies.length || this.motion.isHeld) return
    const shown = shownIn(host)
    this.reveal(shown)
    if (shown.length || last.framedFocus === focusKey) return
    this.last = { ...last, framedFocus: focusKey }
    if (frameFocus === 'reveal') this.reveal(focusIds)
    else this.frame('focus')
  }

  private tellChange(): void {
    this.tell.changed(this.drawn, this.earlier !== undefined)
  }
}

/** A single node that has to be in view. */
function shownIn({ revealed, focusKey }: MapHost): string[] {
  if (revealed) return [revealed]
  return focusKey.startsWith('es:') ? [focusKey] : []
}

const isNewLayout = (before: Showing, now: Showing): boolean =>
  before.graph !== now.graph ||
  before.viewKey !== now.viewKey ||
  before.host.storageKey !== now.host.storageKey ||
  before.host.transfer !== now.host.transfer ||
  // A transfer may have waited for its target.
  before.host.focusKey !== now.host.focusKey
