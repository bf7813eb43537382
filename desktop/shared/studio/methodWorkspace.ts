/** What the workspaces of the methods have in common. */

/** Free notes and observations on an interview, or on the whole study under the key "dataset". */
export interface FamiliarisationJournal {
  text: string
  observations: FamiliarisationNote[]
}

/** With a `segmentId` it stands on a passage, and the other three say which. */
export interface FamiliarisationNote {
  id: string
  text: string
  segmentId?: string
  quote?: string
  /** Character offsets in the turn's text, end exclusive. */
  start?: number
  end?: number
}

export interface StudioMapLayout {
  /** 0 to 100. */
  spacing: number
  /** By node id. */
  positions: Record<string, { x: number; y: number }>
}

/** Of what every workspace has, for its own `EmptyRecords`. */
export const EMPTY_COMMON_RECORDS = {
  'familiarisation.*': { text: '', observations: [] },
  'familiarisation.*.observations.*': { text: '' },
  layout: { spacing: 40, positions: {} },
  'layout.positions.*': { x: 0, y: 0 },
}
