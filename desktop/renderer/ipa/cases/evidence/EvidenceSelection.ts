/** A theme whose evidence is asked for, by its id. */
export interface EvidenceSelection {
  kind: 'pet' | 'get' | 'subtheme'
  id: string
  /** The group theme that holds the subtheme. */
  getId?: string
  /** Only what one interview has of it. */
  caseId?: string
  /** Only quotations that were marked for the write-up. */
  writeup?: boolean
}
