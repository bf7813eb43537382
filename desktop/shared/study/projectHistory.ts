/** One change that was undone or done again. */
export interface HistoryStep {
  label: string
  /** The project files it touched, from the project folder. */
  files: string[]
  meta?: HistoryMeta
}

/** What the step's owner wants to read back. Steps of typing only join where it is the same. */
export type HistoryMeta = Record<string, unknown>

export interface HistoryList {
  /** Newest first. */
  entries: HistoryListItem[]
}

export interface HistoryListItem {
  id: string
  at: string
  label: string
  undone: boolean
}

/** What undo and redo would change next, by its label, and the step that they would take. */
export interface HistoryNextLabels {
  undo: string | null
  undoId?: string
  redo: string | null
  redoId?: string
  undoMeta?: HistoryMeta
}
