import { api } from '../frame/api'
import { stored } from '../study/stored'

/** The latest, which the next one waits for: each adds to the list that the one before has stored. */
let latest: Promise<unknown> = Promise.resolve()

export function dismissSuggestion(projectId: string, key: string): Promise<void> {
  const dismissal = latest.then(async () => {
    const { dismissed } = await stored.todoPrefs.latest(projectId)
    if (dismissed.includes(key)) return
    await api.todos.prefs.set(projectId, { dismissed: [...dismissed, key] })
  })
  latest = dismissal.catch(() => undefined)
  return dismissal
}
