import type { EmptyRecords } from '../study/emptyRecords'

/** An entry of the reflexive diary, to which many screens add. */
export interface DiaryEntry {
  id: string
  title: string
  text: string
  tags: string[]
  /** The interview it is about; empty for none. */
  transcript_id: string
  /** Seconds into that interview's recording. */
  at?: number
  links: DiaryLink[]
  /** The id of the category, account or theme that was in hand, in studios where it has one of its own. */
  about?: string
  supervision?: SupervisionLink
  created_at: string
  updated_at: string
}

export interface DiaryLink {
  kind: 'quote' | 'pet' | 'get' | 'code' | 'theme'
  /** The extract's id for a quotation, otherwise the name. */
  ref: string
}

/** Files an entry under supervision: something to bring, or notes from a meeting. */
export interface SupervisionLink {
  /** Empty while it belongs to no dated meeting. */
  meeting_id: string
  part: 'bring' | 'notes'
}

export const EMPTY_DIARY: EmptyRecords<DiaryEntry[]> = {
  '*': { title: '', text: '', tags: [], transcript_id: '', links: [] },
  '*.links.*': { kind: 'quote', ref: '' },
  '*.supervision': { meeting_id: '', part: 'notes' },
}

export type NewDiaryEntry = Partial<Omit<DiaryEntry, 'id' | 'created_at' | 'updated_at'>>

export interface DiaryPatch extends Omit<NewDiaryEntry, 'supervision'> {
  /** None takes the entry out of supervision. */
  supervision?: SupervisionLink | null
}
