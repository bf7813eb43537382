import { sameName } from '../../shared/plain/sameName'
import { api } from '../frame/api'
import { stored } from '../study/stored'

/** Answers the name of a theme as it is stored, whatever its case. One that doesn't exist yet is made. */
export async function findOrAddTheme(projectId: string, name: string): Promise<string> {
  const themes = await stored.themes.latest(projectId)
  const theme = themes.find((each) => sameName(each.name, name))
  return (theme ?? (await api.themes.add(projectId, { name }))).name
}
