import type { MapPoint, MapTransfer } from './MapGraph'

let transfers = 0

/** Announces to the canvas that nodes have just moved into another one. */
export const mapTransfer = (
  nodeIds: readonly string[],
  targetId: string,
  origin?: MapPoint,
  previousIds?: Readonly<Record<string, string>>,
  named = false,
): MapTransfer => ({
  id: ++transfers,
  nodeIds,
  targetId,
  origin,
  previousIds,
  ...(named && { named }),
})
