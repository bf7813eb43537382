import { read, readRecord, safeWrite } from '../frame/pageStorage'
import type { MapBody } from './MapBody'
import type { MapGraph, MapLink, MapPaperSnapshot } from './MapGraph'
import { toTenth } from './mapPositions'

/** The maps that can be printed: of one interview's themes, of all themes, and of reflexive analysis. */
type PaperMap = 'ipa-personal' | 'ipa-group' | 'reflexive'

export const paperSnapshotKey = (projectId: string, map: PaperMap, interviewId = ''): string =>
  `kw-map-paper:${projectId}:${map}${map === 'ipa-personal' ? `:${interviewId}` : ''}`

/** The map as it is arranged now, without nodes that are just leaving it. */
export function takePaperSnapshot(
  { nodes, links }: MapGraph,
  bodies: readonly MapBody[],
  shape: MapPaperSnapshot['shape'],
  bend: (link: MapLink) => number = () => 0,
): MapPaperSnapshot {
  const live = new Map(bodies.flatMap((body) => (body.retiring ? [] : [[body.id, body]])))
  return {
    taken: new Date().toISOString(),
    shape,
    nodes: nodes.flatMap(({ id, kind, parent, colour, participantIndex }) => {
      const body = live.get(id)
      if (!body) return []
      const scale = body.scale || 1
      const [w, h] = [toTenth(body.width * scale), toTenth(body.height * scale)]
      const [x, y] = [toTenth(body.x), toTenth(body.y)]
      return [{ id, kind, parent, x, y, w, h, colour, participant: participantIndex }]
    }),
    links: links
      .filter(({ source, target }) => live.has(source) && live.has(target))
      .map((link) => ({
        source: link.source,
        target: link.target,
        kind: link.kind,
        bend: bend(link),
      })),
  }
}

/** An empty map replaces nothing, and neither does one that was only taken again. */
export function savePaperSnapshot(key: string, snapshot: MapPaperSnapshot): void {
  if (!snapshot.nodes.length) return
  const stored = loadPaperSnapshot(key)
  const text = JSON.stringify(snapshot)
  if (stored && JSON.stringify({ ...snapshot, taken: stored.taken }) === read(key)) return
  safeWrite(key, text)
}

export function loadPaperSnapshot(key: string): MapPaperSnapshot | undefined {
  const stored = readRecord(key)
  const hasNodes = Array.isArray(stored.nodes) && stored.nodes.length > 0
  return hasNodes ? (stored as unknown as MapPaperSnapshot) : undefined
}
