import type { todos } from '../../../bridge/catalogue/todos'
import { type Handlers, OK } from '../../requests/handlers'
import { addTodo, getTodoPrefs, listTodos, removeTodo, setTodoPrefs, updateTodo } from './todos'

/** Undo passes over the list: a task is ticked and unticked by hand. */
export const todosRequests: Handlers<typeof todos> = {
  list: (_request, projectId) => listTodos(projectId),
  add: (_request, projectId, text) => addTodo(projectId, text),
  update: (_request, projectId, todoId, patch) => updateTodo(projectId, todoId, patch),
  remove(_request, projectId, todoId) {
    removeTodo(projectId, todoId)
    return OK
  },
  prefs: {
    get: (_request, projectId) => getTodoPrefs(projectId),
    set: (_request, projectId, patch) => setTodoPrefs(projectId, patch),
  },
}
