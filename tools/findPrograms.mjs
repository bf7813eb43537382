import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The first of these programs on the search path, as a full path. */
export function findOnPath(...names) {
  const folders = (process.env.PATH ?? '').split(delimiter).filter(Boolean)
  for (const name of names) {
    const found = folders.map((folder) => join(folder, name)).find((path) => existsSync(path))
    if (found) return found
  }
  return undefined
}

/** One of those that the application itself looks for. */
export const findBrowser = () =>
  process.env.KELPWICK_BROWSER ??
  findOnPath(
    'chromium',
    'google-chrome',
    'google-chrome-stable',
    'microsoft-edge',
    'microsoft-edge-stable',
    'chromium-browser',
  )
