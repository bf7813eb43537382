import { linkSync, realpathSync } from 'node:fs'

/** Gives a file a second name on its disk. Answers whether that disk knows second names. */
export function linkFile(path: string, second: string): boolean {
  try {
    linkSync(realpathSync(path), second)
    return true
  } catch {
    return false
  }
}
