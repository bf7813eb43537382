import { api } from '../frame/api'
import { recordIn } from '../study/recordIn'
import { stored } from '../study/stored'

/** Takes a code off a passage, as that is by now: another code may just have been taken off. */
export async function uncodePassage(
  projectId: string,
  extractId: string,
  codeId: string,
): Promise<void> {
  const extract = recordIn(await stored.annotations.latest(projectId), extractId)
  if (!extract) return
  const code_ids = extract.code_ids.filter((id) => id !== codeId)
  await api.annotations.update(projectId, extractId, { code_ids })
}
