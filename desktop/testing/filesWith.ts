import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { userDataDir } from '../main/store/dataFolder'

/** Names of files in the data folder that hold one of the texts. */
export const filesWith = (texts: readonly string[]): string[] =>
  readdirSync(userDataDir(), { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map(({ parentPath, name }) => join(parentPath, name))
    .filter((path) => {
      const bytes = readFileSync(path)
      return texts.some((text) => bytes.includes(text))
    })
