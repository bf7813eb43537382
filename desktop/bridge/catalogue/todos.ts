import type { Todo, TodoPatch, TodoPrefs } from '../../shared/records/todos'
import { operation } from '../operation'
import type { OkReply } from '../replies'

export const todos = {
  list: operation<[projectId: string], Todo[]>('project'),
  add: operation<[projectId: string, text: string], Todo>('project', 'text'),
  update: operation<[projectId: string, todoId: string, patch: TodoPatch], Todo>(
    'project',
    'text',
    { text: 'text', done: 'flag', color: 'optionalText' },
  ),
  remove: operation<[projectId: string, todoId: string], OkReply>('project', 'text'),
  prefs: {
    get: operation<[projectId: string], TodoPrefs>('project'),
    set: operation<[projectId: string, patch: Partial<TodoPrefs>], TodoPrefs>('project', 'record'),
  },
}
