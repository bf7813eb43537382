/*
 * Prompts for a title or name, creates a memo or theme under it through desk.inTurn, and selects
 * the new item on the desk. Input that is blank after trimming returns before the request, so
 * nothing is created.
 */
import { api } from '../../frame/api'
import { askAndStore } from '../../frame/dialogs/textPrompt'
import { stored } from '../../study/stored'
import type { StudioDesk } from '../StudioDesk'

// What can be begun from the library. A name that is refused is asked for again.

export async function createMemo(desk: StudioDesk): Promise<void> {
  const { id: projectId } = desk.project
  let path = ''
  await askAndStore('Memo title:', '', async (typed) => {
    const title = typed.trim()
    if (!title) return
    const create = () => api.analysis.create(projectId, 'memos', title)
    path = (await desk.inTurn(create)).rel_path
  })
  // The path stays empty unless a create call has succeeded, and then there is no memo to select.
  if (!path) return
  await desk.change(() => stored.notes.latest(projectId))
  desk.select({ kind: 'memo', id: path })
}

export const createTheme = (desk: StudioDesk): Promise<void> =>
  askAndStore('Theme name:', '', async (typed) => {
    const name = typed.trim()
    if (!name) return
    const { id } = await desk.inTurn(() => api.themes.add(desk.project.id, { name }))
    desk.select({ kind: 'theme', id })
  })
