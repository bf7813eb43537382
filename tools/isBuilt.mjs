import { readdirSync, statSync } from 'node:fs'
import { root } from './run.mjs'

const desktop = `${root}desktop`

const newest = (folder, skip = []) =>
  readdirSync(folder, { withFileTypes: true }).reduce((latest, entry) => {
    if (skip.includes(entry.name)) return latest
    const path = `${folder}/${entry.name}`
    return Math.max(latest, entry.isDirectory() ? newest(path) : statSync(path).mtimeMs)
  }, 0)

/** True when no source is younger than the last build. */
export function isBuilt() {
  try {
    const built = statSync(`${desktop}/out/main/main.js`).mtimeMs
    return built > newest(desktop, ['out'])
  } catch {
    return false
  }
}
