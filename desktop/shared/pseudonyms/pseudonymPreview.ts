/** What applying the list of names would change in one interview. */
export interface PseudonymPreview {
  transcript_id: string
  /** Only the turns whose text would change. */
  segments: {
    segment_id: string
    line_number: number
    speaker: string
    original: string
    anonymised: string
  }[]
  /** Names of the list that occur nowhere in the interview. */
  unmatched_entries: string[]
  total_segments: number
}
