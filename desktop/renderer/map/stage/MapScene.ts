import {
  ambientLayoutMatches,
  createMapAmbientMotion,
  type MapAmbientMotion,
  rebaseMapAmbientMotion,
  separateMapWithAmbientMotion,
} from '../ambientMotion'
import type { MapLinkedDrag } from '../createMapLinkedDrag'
import { land } from '../flight'
import { type MapBody, settle } from '../MapBody'
import type { MapLink, MapPoint } from '../MapGraph'
import { separateMapBodies } from '../separateMapBodies'

/** What stands on the map. */
export class MapScene {
  private all: readonly MapBody[] = []
  private byId = new Map<string, MapBody>()
  links: readonly MapLink[] = []
  /** A node in hand, with all that it pulls along. */
  drag: MapLinkedDrag | undefined
  /** How far each node has drifted from its place, once the map has been moving. */
  drift: MapAmbientMotion | undefined

  /** Those that fly out included. */
  get bodies(): readonly MapBody[] {
    return this.all
  }

  set bodies(bodies: readonly MapBody[]) {
    this.all = bodies
    this.byId = new Map(bodies.map((body) => [body.id, body]))
  }

  /** Without those that fly out. */
  get staying(): readonly MapBody[] {
    return this.bodies.filter(({ retiring }) => !retiring)
  }

  find(id: string | undefined): MapBody | undefined {
    const body = this.byId.get(id ?? '')
    return body?.retiring ? undefined : body
  }

  /** Where a body is seen. */
  seen(body: MapBody): MapPoint {
    const inDrag = this.drag?.byId.get(body.id)
    if (inDrag) return inDrag
    const offset = this.drift?.byId.get(body.id)?.offset
    return offset ? { x: body.x + offset.x, y: body.y + offset.y } : body
  }

  /** Bodies are on their way back from where they were dragged to. */
  leaveDrag(): void {
    const { drag, drift } = this
    this.drag = undefined
    for (const body of drag ? this.bodies : []) {
      const seen = drag?.byId.get(body.id)
      const { x = 0, y = 0 } = drift?.byId.get(body.id)?.offset ?? {}
      if (seen) Object.assign(body, { x: seen.x - x, y: seen.y - y })
    }
  }

  /** Everybody is where they were flying to. */
  land(): void {
    this.bodies = land(this.bodies)
  }

  /** Takes all places as they are, with room between them. Others make room for the fixed ones. */
  settle(...fixed: string[]): void {
    const { staying } = this
    const free = fixed.map((id) => this.find(id)).filter((body) => body && !body.held)
    for (const body of free) if (body) body.held = true
    if (this.drift) separateMapWithAmbientMotion(staying, this.drift)
    else separateMapBodies(staying)
    for (const body of free) if (body) body.held = false
    for (const body of staying) settle(body)
    this.rebaseDrift()
  }

  /** For a map at rest; one that was arranged anew starts anew. */
  drifting(): MapAmbientMotion {
    const { drift, staying } = this
    if (drift && ambientLayoutMatches(drift, staying)) return drift
    this.drift = createMapAmbientMotion(staying, this.links)
    return this.drift
  }

  /** The places have changed; each node goes on drifting about its own. */
  rebaseDrift(): void {
    if (this.drift) this.drift = rebaseMapAmbientMotion(this.drift, this.staying, this.links)
  }
}
