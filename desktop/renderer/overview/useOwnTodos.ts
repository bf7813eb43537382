/*
 * Keeps the shown list and the stored one in step by using one patch twice: laid over the to-do in
 * the list, and sent as the request that `change` then follows.
 */
import type { Todo, TodoPatch } from '../../shared/records/todos'
import { api } from '../frame/api'
import { useAtOnce } from '../frame/saving/useAtOnce'
import { useTodos } from '../study/useStored'
import { type Change, todosInOrder } from './nextSteps'

/** What the researcher wrote down to do. */
export function useOwnTodos(projectId: string, change: Change) {
  const { value } = useTodos(projectId)
  const [todos, changeTodos] = useAtOnce(value ?? [])

  function update(todo: Todo, patch: TodoPatch) {
    const lay = (each: Todo) => (each.id === todo.id ? { ...each, ...patch } : each)
    const request = api.todos.update(projectId, todo.id, patch)
    return change(changeTodos((now) => now.map(lay), request))
  }

  // The list is empty until the to-dos are read, so only `isRead` tells that apart from having
  // none.
  return {
    isRead: value !== undefined,
    todos: todosInOrder(todos),
    // The new state is the reverse of the to-do handed in, so hand in the one on show.
    tick: (todo: Todo) => update(todo, { done: !todo.done }),
    colour: (todo: Todo, color: string | null) => update(todo, { color }),
  }
}
