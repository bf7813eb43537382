import type { MapKind, MapLink, MapNode } from '../../map/MapGraph'

type Size = Pick<MapNode, 'width' | 'height'>

const THEME_SIZE: Size = { width: 166, height: 166 }
const SIZES: Partial<Record<MapKind, Size>> = {
  es: { width: 152, height: 152 },
  case: { width: 128, height: 128 },
}

export const node = (
  id: string,
  kind: MapKind,
  label: string,
  x: number,
  y: number,
  extra: Partial<MapNode> = {},
): MapNode => ({ id, kind, label, x, y, ...(SIZES[kind] ?? THEME_SIZE), ...extra })

/** As long as the two stand apart. */
export const link = (a: MapNode, b: MapNode): MapLink => ({
  source: a.id,
  target: b.id,
  length: Math.hypot(b.x - a.x, b.y - a.y),
})

type Participant = Pick<MapNode, 'participantId' | 'participantLabel' | 'participantIndex'>

/** What a theme without an interview has in place of one. */
export const UNASSIGNED = 'unassigned'

/** Gives a node its participant, if it has one, and on a map of several their colour. */
export const participantIdentity = (
  id: string,
  label: string,
  colourOf?: (id: string) => number,
): Participant =>
  id && id !== UNASSIGNED
    ? { participantId: id, participantLabel: label, participantIndex: colourOf?.(id) }
    : {}

export const inheritParticipant = ({
  participantId,
  participantLabel,
  participantIndex,
}: MapNode): Participant => ({ participantId, participantLabel, participantIndex })
