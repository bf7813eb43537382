import { randomUUID } from 'node:crypto'
import { mkdirSync, renameSync, rmSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { whilePromised } from './exportNames'

/**
 * Has a worker write a file or folder. Everybody on the computer can read its arguments, and many a study is called
 * after its participant, so it gets a path without a name.
 */
export function letWorkerWrite(
  output: string,
  write: (nameless: string) => Promise<unknown>,
): Promise<void> {
  const folder = join(dirname(output), `.document-${randomUUID()}`)
  const nameless = join(folder, 'export')
  return whilePromised(output, async () => {
    mkdirSync(folder)
    try {
      await write(nameless)
      renameSync(nameless, output)
    } finally {
      rmSync(folder, { recursive: true, force: true })
    }
  })
}
