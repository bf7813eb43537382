import { mkdirSync, renameSync, rmdirSync } from 'node:fs'

/** A folder in its place: the file is there, and reading it fails, as it does while another program locks it. */
export function whileLocked(path: string, work: () => void): void {
  renameSync(path, `${path}.kept`)
  mkdirSync(path)
  try {
    work()
  } finally {
    rmdirSync(path)
    renameSync(`${path}.kept`, path)
  }
}
