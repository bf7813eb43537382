import { api } from '../frame/api'
import { InTurn } from '../frame/saving/InTurn'
import { stored } from '../study/stored'

/** Each adds to the list that the one before has stored. */
const dismissals = new InTurn()

export const dismissSuggestion = (projectId: string, key: string): Promise<void> =>
  dismissals.run(async () => {
    const { dismissed } = await stored.todoPrefs.latest(projectId)
    if (dismissed.includes(key)) return
    await api.todos.prefs.set(projectId, { dismissed: [...dismissed, key] })
  })
