import { api } from '../../frame/api'
import { textPrompt } from '../../frame/dialogs/textPrompt'
import { stored } from '../../study/stored'
import type { StudioDesk } from '../StudioDesk'

// What can be begun from the library.

export async function createMemo(desk: StudioDesk): Promise<void> {
  const { id: projectId } = desk.project
  const title = (await textPrompt('Memo title:'))?.trim()
  if (!title) return
  await desk.change(async () => {
    const { rel_path } = await api.analysis.create(projectId, 'memos', title)
    await stored.notes.latest(projectId)
    desk.select({ kind: 'memo', id: rel_path })
  })
}

export async function createTheme(desk: StudioDesk): Promise<void> {
  const name = (await textPrompt('Theme name:'))?.trim()
  if (!name) return
  await desk.change(async () => {
    const { id } = await api.themes.add(desk.project.id, { name })
    desk.select({ kind: 'theme', id })
  })
}
