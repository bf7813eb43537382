import { api } from '../frame/api'
import { textPrompt } from '../frame/dialogs/textPrompt'
import type { StudioDesk } from './StudioDesk'

/** Asks for another name of an interview, by its id, and gives it that. `shown` is what it is called now. */
export async function renameInterview(desk: StudioDesk, id: string, shown: string): Promise<void> {
  const name = (await textPrompt('Transcript name:', shown))?.trim()
  if (!name || name === shown) return
  await desk.change(async () => {
    await api.transcript.rename(id, name)
    desk.say(`Renamed to "${name}".`)
  })
}
