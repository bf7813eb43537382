import { readdirSync, statSync } from 'node:fs'
import { root } from './run.mjs'

const desktop = `${root}desktop`

const newest = (folder, skip = []) =>
  readdirSync(folder, { withFileTypes: true }).reduce((latest, entry) => {
    if (skip.includes(entry.name)) return latest
    const path = `${folder}/${entry.name}`
    return Math.max(latest, entry.isDirectory() ? newest(path) : statSync(path).mtimeMs)
  }, 0)

/** They are built side by side, and a build that was broken off leaves some of them old. */
const parts = ['page/index.html', 'bridge/bridge.js', 'main/main.js']

/** True when no source is younger than the last build. */
export function isBuilt() {
  try {
    const built = Math.min(...parts.map((part) => statSync(`${desktop}/out/${part}`).mtimeMs))
    return built > newest(desktop, ['out', 'build-resources'])
  } catch {
    return false
  }
}
