/*
 * Keeps a study's to-dos and the preferences for suggestions together in one JSON file. Each
 * change reads the whole file, replaces its part and writes everything back, so the other part
 * must be carried along. Reading accepts the older form and fills in what is missing; the newer
 * form reaches the disk with the next write.
 */
import { randomUUID } from 'node:crypto'
import {
  EMPTY_TODOS,
  type Todo,
  type TodoPatch,
  type TodoPrefs,
  type TodosFile,
} from '../../../shared/records/todos'
import { ensureAnalysis, todosPath } from '../../store/analysisFolder'
import { completeRecords } from '../../store/completeRecords'
import { readJson, writeJson } from '../../store/jsonFiles'
import { layOver } from '../../store/storedRecords'

/** Older files hold the list alone. */
function readTodosFile(projectId: string): TodosFile {
  const stored = readJson<Todo[] | Partial<TodosFile>>(todosPath(projectId), [])
  const file = Array.isArray(stored) ? { items: stored } : stored
  // A bare list thus gets show_suggestions and dismissed from EMPTY_TODOS.
  return completeRecords(file as TodosFile, EMPTY_TODOS)
}

function writeTodosFile(projectId: string, file: TodosFile): void {
  // Comes first, as the file is written into this folder.
  ensureAnalysis(projectId)
  writeJson(todosPath(projectId), file)
}

export const listTodos = (projectId: string): Todo[] => readTodosFile(projectId).items

export function addTodo(projectId: string, text: string): Todo {
  const trimmed = text.trim()
  if (!trimmed) throw new Error('The to-do needs some text.')
  const file = readTodosFile(projectId)
  const todo: Todo = {
    id: randomUUID(),
    text: trimmed,
    done: false,
    created_at: new Date().toISOString(),
  }
  writeTodosFile(projectId, { ...file, items: [...file.items, todo] })
  return todo
}

export function updateTodo(projectId: string, todoId: string, patch: TodoPatch): Todo {
  const file = readTodosFile(projectId)
  const index = file.items.findIndex(({ id }) => id === todoId)
  const stored = file.items[index]
  // An unknown id gives index -1, where the list has nothing, so this also keeps with() from being
  // called with it.
  if (!stored) throw new Error('To-do not found.')
  // The id is laid on last, so a patch cannot change it. Fields that are undefined keep their
  // stored value.
  const todo = layOver(stored, { ...patch, id: todoId })
  writeTodosFile(projectId, { ...file, items: file.items.with(index, todo) })
  return todo
}

/**
 * An unknown id is no error: the list is written back unchanged.
 */
export function removeTodo(projectId: string, todoId: string): void {
  const file = readTodosFile(projectId)
  writeTodosFile(projectId, { ...file, items: file.items.filter(({ id }) => id !== todoId) })
}

export function getTodoPrefs(projectId: string): TodoPrefs {
  const { show_suggestions, dismissed } = readTodosFile(projectId)
  return { show_suggestions, dismissed }
}

export function setTodoPrefs(projectId: string, patch: Partial<TodoPrefs>): TodoPrefs {
  // Checked before anything is read or written, so a refused patch leaves the file alone.
  const { show_suggestions, dismissed } = checkedPrefs(patch)
  const file = readTodosFile(projectId)
  const prefs = {
    show_suggestions: show_suggestions ?? file.show_suggestions,
    dismissed: dismissed ? [...new Set(dismissed)] : file.dismissed,
  }
  writeTodosFile(projectId, { ...file, ...prefs })
  return prefs
}

const MOST_DISMISSED = 200

function checkedPrefs({ show_suggestions, dismissed }: Partial<TodoPrefs>): Partial<TodoPrefs> {
  if (show_suggestions !== undefined && typeof show_suggestions !== 'boolean') {
    throw new Error('show_suggestions must be a boolean.')
  }
  if (dismissed === undefined) return { show_suggestions }
  if (!Array.isArray(dismissed) || dismissed.some((key) => typeof key !== 'string')) {
    throw new Error('dismissed must be a list of strings.')
  }
  // Counted before duplicates are removed: 201 times the same key is too many.
  if (dismissed.length > MOST_DISMISSED) {
    throw new Error(`That is too many dismissed suggestions to store (limit ${MOST_DISMISSED}).`)
  }
  return { show_suggestions, dismissed }
}
