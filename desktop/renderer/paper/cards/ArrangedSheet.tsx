/*
 * Draws a map snapshot on a single sheet with its nodes where they were arranged. The box round
 * the nodes decides which way the sheet lies, and layOut turns it into one scale and offset. Links
 * use these as an SVG transform, while nodes and relation names go through place, so both layers
 * must keep to the same numbers to line up.
 */
import type { CSSProperties } from 'react'
import type { MapPaperSource } from '../../../shared/paper/paper'
import { byId } from '../../../shared/plain/byId'
import type { MapPaperNode, MapPaperSnapshot } from '../../map/MapGraph'
import { inOrder } from '../sheets/inOrder'
import { PX_PER_MM } from '../sheets/pageSizes'
import styles from './ArrangedSheet.module.css'
import { pathOf, placeOfName } from './linkPaths'
import { aboutMap, MapSheet, type SheetPlace } from './MapSheet'
import { type NodeColours, nodeLook } from './nodeLook'

interface ArrangedSheetProps extends SheetPlace, NodeColours {
  snapshot: MapPaperSnapshot
  /**
   * Keyed by node id for nodes, and by "rel:source>target" for relations.
   */
  labels: MapPaperSource['labels']
  study: string
  title: string
}

type Nodes = MapPaperSnapshot['nodes']

/** The box round all nodes. */
function boxOf(nodes: Nodes) {
  // Nodes are placed by their centres, so half the size counts on each side: x 100 with w 40 and x
  // 300 with w 60 give low 80, high 330 and span 250. Without nodes Math.min would give Infinity,
  // hence the fixed answer; a span of at least 1 keeps layOut from dividing by zero.
  const ends = (place: (node: MapPaperNode) => number, size: (node: MapPaperNode) => number) => {
    const low = Math.min(...nodes.map((node) => place(node) - size(node) / 2))
    const high = Math.max(...nodes.map((node) => place(node) + size(node) / 2))
    return nodes.length > 0 ? { low, span: Math.max(1, high - low) } : { low: 0, span: 1 }
  }
  const [across, down] = [
    ends(
      ({ x }) => x,
      ({ w }) => w,
    ),
    ends(
      ({ y }) => y,
      ({ h }) => h,
    ),
  ]
  return { left: across.low, top: down.low, width: across.span, height: down.span }
}

export function arrangedLandscape({ nodes }: Pick<MapPaperSnapshot, 'nodes'>): boolean {
  const { width, height } = boxOf(nodes)
  // A tie lies landscape, and so does an empty map, whose box is 1 by 1.
  return width >= height
}

/** Millimetres kept free. */
const MARGIN = { side: 12, top: 16, bottom: 14 }
/** Pixels for one of the map: a small map stays as small as it is. */
const LARGEST_SCALE = 1.4

/** Of a relation, in the map's own units. */
const WIDEST_NAME = 128

/** About what a name takes up in letters of this size. */
function roomFor(name: string, letter: number) {
  // Counts half the letter size for each letter: 40 letters at 12 make 240, which is two lines of
  // at most 128, so w is 128 and h is 2 * 12 * 1.3 = 31.2.
  const width = name.length * letter * 0.5
  const lines = Math.ceil(width / WIDEST_NAME)
  return { w: Math.min(width, WIDEST_NAME), h: lines * letter * 1.3 }
}

/** Where the map lies on its sheet, in pixels. */
function layOut(nodes: Nodes, isLandscape: boolean) {
  // A4 in millimetres. Landscape leaves 273 by 180 for the map once the margins are off.
  const [width, height] = isLandscape ? [297, 210] : [210, 297]
  const area = {
    width: (width - 2 * MARGIN.side) * PX_PER_MM,
    height: (height - MARGIN.top - MARGIN.bottom) * PX_PER_MM,
  }
  const box = boxOf(nodes)
  const scale = Math.min(area.width / box.width, area.height / box.height, LARGEST_SCALE)
  // The offset is where the map's own zero point falls, not the corner of its box. Half of the
  // spare room centres the box, and box.left * scale is taken off because place adds it again with
  // each x.
  return {
    scale,
    left: MARGIN.side * PX_PER_MM + (area.width - box.width * scale) / 2 - box.left * scale,
    top: MARGIN.top * PX_PER_MM + (area.height - box.height * scale) / 2 - box.top * scale,
  }
}

/** The map as it was arranged on screen, for the wall. */
export function ArrangedSheet(props: ArrangedSheetProps) {
  const { snapshot, labels, study, title, number, total } = props
  const isLandscape = arrangedLandscape(snapshot)
  const { scale, left, top } = layOut(snapshot.nodes, isLandscape)
  const nodes = byId(snapshot.nodes)
  const links = snapshot.links.flatMap((link) => {
    // A link with an end that is not among the nodes is dropped here, so pathOf and placeOfName
    // can count on both.
    const [source, target] = [nodes.get(link.source), nodes.get(link.target)]
    return source && target ? [{ link, source, target }] : []
  })
  const place = (x: number, y: number) => ({ left: left + x * scale, top: top + y * scale })
  // The group scales its strokes too, so their width is divided by the scale: at 0.5 a line of
  // 0.65 px is written as 1.3. Links of kind "code" are a fifth thinner.
  return (
    <MapSheet
      number={number}
      total={total}
      name="the map as arranged"
      isLandscape={isLandscape}
      foot="Kelpwick"
    >
      <p className={styles.title}>{aboutMap(study, title, 'The map as arranged')}</p>
      <svg className={styles.links} aria-hidden="true">
        <g transform={`translate(${left} ${top}) scale(${scale})`}>
          {inOrder(links, ({ link, source, target }) => (
            <path
              d={pathOf(link, source, target)}
              strokeWidth={(Math.max(0.6, 1.3 * scale) * (link.kind === 'code' ? 0.8 : 1)) / scale}
            />
          ))}
        </g>
      </svg>
      {inOrder(snapshot.nodes, (node) => (
        <div
          className={styles.node}
          style={
            {
              ...place(node.x - node.w / 2, node.y - node.h / 2),
              ...{ width: node.w * scale, height: node.h * scale },
              ...nodeLook(node, labels[node.id] ?? '', scale, props),
            } as CSSProperties
          }
        >
          <span dir="auto">{labels[node.id]}</span>
        </div>
      ))}
      {inOrder(links, ({ link, source, target }) => {
        const label = labels[`rel:${link.source}>${link.target}`]
        if (!link.bend || !label) return null
        // Small maps keep readable names: at scale 0.3 the size is 5 px, not 3.6.
        const fontSize = Math.max(5, 12 * scale)
        const size = { fontSize, maxWidth: WIDEST_NAME * scale }
        // Back in map units, as the nodes are: 5 px at scale 0.3 counts as a letter of about 16.7.
        const room = roomFor(label, fontSize / scale)
        const { x, y } = placeOfName(link, source, target, room, snapshot.nodes)
        return (
          <p className={styles.relation} dir="auto" style={{ ...place(x, y), ...size }}>
            <span>{label}</span>
          </p>
        )
      })}
    </MapSheet>
  )
}
