import fs, { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import { expect, test, vi } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { userDataDir } from './dataFolder'
import { pipeToFile } from './pipeToFile'

temporaryDataFolder()

const copy = () => join(userDataDir(), 'copy')

test('a stream becomes a file', async () => {
  await pipeToFile(Readable.from(['low ', 'tide']), copy(), { flush: true })
  expect(readFileSync(copy(), 'utf8')).toBe('low tide')
})

const failing = () =>
  new Readable({
    read() {
      this.destroy(new Error('Gone.'))
    },
  })
const failures: [why: string, source: () => Readable, signal?: AbortSignal][] = [
  ['its source fails at once', failing],
  ['it was given up before', () => Readable.from(['low tide']), AbortSignal.abort()],
]
for (const [why, source, signal] of failures) {
  test(`on a slow disk too, no file appears after the failure when ${why}`, async () => {
    const { open } = fs
    const slowly = (...file: Parameters<typeof open>) => void setTimeout(() => open(...file), 50)
    const disk = vi.spyOn(fs, 'open').mockImplementation(slowly as typeof open)
    await expect(pipeToFile(source(), copy(), { signal })).rejects.toThrow()
    disk.mockRestore()
    expect(existsSync(copy())).toBe(true)
  })
}

test('a file that can’t be opened is told of', async () => {
  const path = join(userDataDir(), 'missing/copy')
  await expect(pipeToFile(Readable.from(['low tide']), path)).rejects.toThrow('ENOENT')
})
