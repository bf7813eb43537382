import type { MapNode } from '../renderer/map/MapGraph'

/** A round node of a map, 100 pixels wide. */
export const makeMapNode = (id: string, x = 0, y = 0, fields: Partial<MapNode> = {}): MapNode => ({
  id,
  kind: 'code',
  label: id,
  x,
  y,
  width: 100,
  height: 100,
  ...fields,
})
