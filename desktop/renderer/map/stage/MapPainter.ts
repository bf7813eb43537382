/*
 * Turns the bodies of a scene and the state of the camera into transforms, path data and
 * attributes on elements that already exist. Each paint first records where the nodes are seen,
 * and buttons, links and labels are then derived from that record, so the nodes have to come
 * first. Nodes and lines depend on world places alone, while buttons and labels also depend on the
 * zoom, because they are scaled against it. Which spot a label takes along its link is worked out
 * anew only when the count of rests changes.
 */
import { clamp } from '../../../shared/plain/clamp'
import { LARGEST_BESIDE } from '../labelFromAfar'
import {
  LINK_LABEL_CHIP,
  mapCurve,
  mapLinkLabelPlacement,
  type ShownBody,
  straightLink,
} from '../linkGeometry'
import { linkKey } from '../linkKey'
import type { MapLink, MapPoint } from '../MapGraph'
import type { MapCamera } from '../mapCamera'
import { draw, type MapElements, move } from './MapElements'
import type { MapScene } from './MapScene'
import { placeOfLabel } from './placeOfLabel'
import { type LabelSpot, spotsOfLabels } from './spotsOfLabels'

/** Below this scale, nodes say what they are in place of their words. */
const OVERVIEW_BELOW = 0.46
/** Pixels between the two small buttons of a node. */
const BETWEEN_BUTTONS = 28

interface MapLook {
  /**
   * Zero means a straight line; a link with any other value is drawn as a curve and gets no spot
   * from findSpots.
   */
  bend: (link: MapLink) => number
  /** Also where there is no room between the nodes. */
  everyLabel: boolean
  distantBelow: number
  /** How often the map has come to rest. */
  rests: number
}

interface Shown extends ShownBody {
  scale: number
}

/**
 * Puts everything that is drawn where it belongs, without drawing anything again. Most of a large map stands still while
 * one node moves, or while the paper does: only what has moved since the last time is put anew.
 */
export class MapPainter {
  private readonly shown = new Map<string, Shown>()
  /**
   * Starts at 0 so that the first paint counts as a zoom and places every button.
   */
  private beside = 0
  /**
   * Starts below the first count of rests, which is 0, so that the first paint already looks for
   * spots.
   */
  private rests = -1
  /** By the key of their link. Labels keep their spots while the map moves. */
  private spots: ReadonlyMap<string, LabelSpot> = new Map()

  constructor(readonly elements: MapElements) {}

  paint(scene: MapScene, camera: MapCamera, look: MapLook): void {
    // Undoes the scale of the world for buttons and labels, up to a limit. At a camera scale of
    // 0.5 it is 2, if LARGEST_BESIDE allows that much, and a button keeps its size on the screen.
    const beside = Math.min(1 / camera.scale, LARGEST_BESIDE)
    const isZoomed = beside !== this.beside
    this.beside = beside
    const moved = this.placeNodes(scene)
    const hasMoved = (id: string) => isZoomed || moved.has(id)
    const hasRested = this.rests !== look.rests
    if (hasRested) this.findSpots(look)
    for (const [id, button] of this.elements.actions) {
      if (hasMoved(id)) this.placeButton(button, id, 0)
    }
    for (const [id, button] of this.elements.menus) {
      const place = this.elements.actions.has(id) ? BETWEEN_BUTTONS : 0
      if (hasMoved(id)) this.placeButton(button, id, place)
    }
    // A zoom or a rest places only the labels anew; paths are in world pixels and change only with
    // their nodes.
    this.placeLinks(moved, isZoomed || hasRested, look)
    placeWorld(this.elements.world, camera, look)
  }

  /** Answers who has moved. */
  private placeNodes(scene: MapScene): Set<string> {
    const moved = new Set<string>()
    for (const body of scene.bodies) {
      const { id, width, height, scale = 1 } = body
      const { x, y } = scene.seen(body)
      const last = this.shown.get(id)
      const isSame = last?.x === x && last.y === y && last.scale === scale
      if (isSame && last.width === width && last.height === height) continue
      this.shown.set(id, { x, y, width, height, scale })
      moved.add(id)
      // A body's x and y are its middle, but the element is moved by its corner: 200 by 80 at
      // (100, 50) gives translate(0px, 10px).
      move(this.elements.nodes.get(id), `${at(x - width / 2, y - height / 2)}${sized(scale)}`)
    }
    return moved
  }

  private placeButton(button: HTMLElement, id: string, further: number): void {
    const { x, y, width, height } = this.shown.get(id) ?? NOWHERE
    // The gap grows with the button, so it stays the same on the screen. For a node 200 wide at x
    // 100 and a factor of 2, the action sits at 170 and the menu at 170 - 56 = 114.
    const left = x + 0.35 * width - further * this.beside
    move(button, middleAt({ x: left, y: y - 0.35 * height }, this.beside))
  }

  /** Links reach to where a node will be once it is there. */
  private endsOf({ source, target }: MapLink): readonly [ShownBody, ShownBody] | undefined {
    const [upper, lower] = [this.shown.get(source), this.shown.get(target)]
    return upper && lower && [unscaled(upper), unscaled(lower)]
  }

  private findSpots(look: MapLook): void {
    this.rests = look.rests
    const named = this.elements.links.flatMap((link) => {
      const ends = this.endsOf(link)
      if (!link.label || !ends || look.bend(link)) return []
      const { fits } = mapLinkLabelPlacement(...ends, LINK_LABEL_CHIP)
      return fits || look.everyLabel ? [{ key: linkKey(link), label: link.label, ends }] : []
    })
    this.spots = spotsOfLabels(named, named.length ? [...this.shown.values()] : [])
  }

  private placeLinks(moved: ReadonlySet<string>, isAnew: boolean, look: MapLook): void {
    const { links, lines, labels } = this.elements
    for (const [index, link] of links.entries()) {
      const hasMoved = moved.has(link.source) || moved.has(link.target)
      const ends = hasMoved || isAnew ? this.endsOf(link) : undefined
      // Nothing changed for this link, or one of its nodes has never been placed.
      if (!ends) continue
      const bend = look.bend(link)
      if (hasMoved) draw(lines[index], pathOf(...ends, bend))
      const key = linkKey(link)
      const label = link.label && labels.get(key)
      if (!label) continue
      const { share, room } = this.spots.get(key) ?? {}
      const place = placeOfLabel(link.label ?? '', ends, bend, this.beside, this.shown, share)
      // The label itself is scaled by the same factor, so its room is given in unscaled pixels:
      // 120 in the world at a factor of 2 becomes 60px.
      if (room !== undefined) label.style.setProperty('--room', px(room / this.beside))
      label.toggleAttribute('hidden', !place.fits && !look.everyLabel)
      move(label, middleAt(place, this.beside))
    }
  }
}

const NOWHERE: Shown = { x: 0, y: 0, width: 0, height: 0, scale: 1 }

const unscaled = ({ x, y, width, height }: Shown): ShownBody => ({ x, y, width, height })

/**
 * Rounding also makes tiny shifts give the same text, which move then doesn't write again.
 */
const px = (value: number): string => `${Math.round(value * 100) / 100}px`
const at = (x: number, y: number): string => `translate(${px(x)}, ${px(y)})`
const sized = (scale: number): string => (scale === 1 ? '' : ` scale(${scale.toFixed(4)})`)

/** For an element whose middle belongs there. */
const middleAt = ({ x, y }: MapPoint, scale: number): string =>
  `${at(x, y)} translate(-50%, -50%)${sized(scale)}`

const point = ({ x, y }: MapPoint): string => `${x.toFixed(1)} ${y.toFixed(1)}`

function pathOf(source: ShownBody, target: ShownBody, bend: number): string {
  if (bend) {
    const { start, control, end } = mapCurve(source, target, bend)
    return `M${point(start)}Q${point(control)} ${point(end)}`
  }
  const { start, end } = straightLink(source, target)
  return `M${point(start)}L${point(end)}`
}

function placeWorld(world: HTMLElement, { x, y, scale }: MapCamera, look: MapLook): void {
  move(world, `${at(x, y)} scale(${scale})`)
  world.toggleAttribute('data-overview', scale < OVERVIEW_BELOW)
  world.toggleAttribute('data-distant', scale < look.distantBelow)
  // Between camera scales of 0.78 and 0.624 this grows from 1 to 1.25, and stays at those limits
  // beyond them; 0.65 gives 1.200.
  const labelScale = clamp(0.78 / scale, 1, 1.25).toFixed(3)
  if (world.style.getPropertyValue('--label-scale') !== labelScale) {
    world.style.setProperty('--label-scale', labelScale)
  }
  world.dataset.placed = ''
}
