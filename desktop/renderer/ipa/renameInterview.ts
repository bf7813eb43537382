import { api } from '../frame/api'
import { askAndStore } from '../frame/dialogs/textPrompt'
import type { StudioDesk } from './StudioDesk'

/** Asks for another name of an interview, by its id, and gives it that. `shown` is what it is called now. */
export async function renameInterview(desk: StudioDesk, id: string, shown: string): Promise<void> {
  await askAndStore('Transcript name:', shown, async (typed) => {
    const name = typed.trim()
    if (!name || name === shown) return
    await desk.inTurn(() => api.transcript.rename(id, name))
    desk.say(`Renamed to "${name}".`)
  })
}
