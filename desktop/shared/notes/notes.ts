/** A Markdown note in the analysis folder. */
export interface NoteIndexEntry {
  /** From the analysis folder. */
  rel_path: string
  /** Empty for a note in the analysis folder itself. */
  folder: string
  name: string
  tags: string[]
  links: string[]
  modified_at: string
}

export interface NotesIndex {
  notes: NoteIndexEntry[]
}

/** A passage to be added to a note, with where it comes from. */
export interface NoteExtract {
  folder: string
  note_title: string
  text: string
  line_number: number
  timestamp: string
  speaker: string
  source: string
}

/** In the place of an interview id: all else that is being written in a study, as one text. */
export const DRAFTS_KEY = 'drafts'

/** A reflection still being written; both texts are empty when there is none. */
export interface StudioNote {
  /** An interview id, or "reflection:" and the place of work. */
  transcript_id: string
  text: string
  updated_at: string
}
