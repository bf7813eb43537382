import { api } from '../frame/api'
import { flushProject } from '../frame/saving/unsavedWork'
import type { StudioDesk } from './StudioDesk'

const DELETED = {
  pet: 'Personal theme deleted. Its statements and quotations are kept.',
  get: 'Group theme deleted. Its personal themes are kept.',
}

/**
 * Deletes a personal or group theme, by its id, once all that was written in the study is stored. Fails with the reason
 * when it could not.
 */
export async function removeIpaTheme(
  desk: StudioDesk,
  kind: 'pet' | 'get',
  id: string,
): Promise<void> {
  const projectId = desk.project.id
  const remove = { pet: api.ipa.removePet, get: api.ipa.removeGet }[kind]
  await flushProject(projectId)
  await desk.inTurn(() => remove(projectId, id))
  void desk.sayDone(DELETED[kind])
}
