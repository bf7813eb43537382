import type { EmptyRecords } from '../study/emptyRecords'

export interface Todo {
  id: string
  text: string
  done: boolean
  created_at: string
  /** Null when it was taken away. */
  color?: string | null
}

export type TodoPatch = Partial<Omit<Todo, 'id' | 'created_at'>>

export interface TodoPrefs {
  show_suggestions: boolean
  /** Keys of suggested tasks that were dismissed or accepted. */
  dismissed: string[]
}

export const DEFAULT_TODO_PREFS: TodoPrefs = { show_suggestions: true, dismissed: [] }

export interface TodosFile extends TodoPrefs {
  items: Todo[]
}

export const EMPTY_TODOS: EmptyRecords<TodosFile> = {
  '': { items: [], ...DEFAULT_TODO_PREFS },
  'items.*': { text: '', done: false },
}
