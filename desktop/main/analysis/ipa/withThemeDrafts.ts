import { moveThemeDrafts } from '../notes/studioNotes'
import { readIpa } from './ipaThemes'

/**
 * Runs a change that can rename themes, or its undoing. What is being written about a theme goes along with its name,
 * whichever way that changes.
 */
export function withThemeDrafts<Result>(projectId: string, run: () => Result): Result {
  const before = themeNames(projectId)
  const result = run()
  const now = themeNames(projectId)
  for (const [id, name] of before) moveThemeDrafts(projectId, name, now.get(id) ?? name)
  return result
}

/** By id; none while the themes can't be read, which whoever needs them will tell. */
function themeNames(projectId: string): ReadonlyMap<string, string> {
  try {
    const { pets, gets } = readIpa(projectId)
    return new Map([...pets, ...gets].map(({ id, name }) => [id, name]))
  } catch {
    return new Map()
  }
}
