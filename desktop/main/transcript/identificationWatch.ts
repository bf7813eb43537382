/** What a speaker identification changed, so that an editor's older copy can't undo it. */
export interface IdentificationWatch {
  /** By segment id, as identified and as it was before. */
  labels: Map<string, string>
  before: Map<string, string>
  /** The segment ids before, in their order, joined with "|". */
  beforeIds: string
  regrouped: boolean
  /** 30 minutes after the identification, in milliseconds. */
  until: number
}

/** By interview id; forgotten when the application ends. */
export const identified = new Map<string, IdentificationWatch>()
