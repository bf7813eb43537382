import type { MapRequest } from '../../../shared/paper/paper'

/** Which map is printed. The map of one interview's themes has that interview. */
export type MapPagesTarget = Pick<MapRequest, 'map' | 'transcriptId'>

/** A map that the dialog can turn to. */
export interface MapPagesChoice extends MapPagesTarget {
  value: string
  label: string
}

export const isSameMap = (one: MapPagesTarget, other: MapPagesTarget): boolean =>
  one.map === other.map && (one.transcriptId ?? '') === (other.transcriptId ?? '')
