import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { MemoryShell, MemoryWindow } from '../../testing/MemoryShell'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import type { SaveBox, WindowOptions } from '../shell/DesktopShell'
import { focusRequests } from './focusRequests'

temporaryDataFolder()
const PICTURE = new Uint8Array([137, 80, 78, 71])

function desk(choose: (box: SaveBox) => string | null) {
  const desktop = new MemoryShell()
  const chooseTarget = vi.fn(async (box: SaveBox) => choose(box))
  desktop.chooseTarget = chooseTarget
  const window = new MemoryWindow({} as WindowOptions)
  const save = (name: string) => focusRequests.saveImage({ desktop, window }, PICTURE, name)
  return { save, chooseTarget, folder: desktop.documentsFolder }
}

test.each([
  ['Kelpwick Focus Harvest March 2025', 'Kelpwick Focus Harvest March 2025.png'],
  ['Kelpwick Focus Harvest März/2025', 'Kelpwick Focus Harvest Mrz2025.png'],
  ['March.png', 'March.png'],
  ['', 'Focus Harvest.png'],
  ['三月', 'Focus Harvest.png'],
  ['m'.repeat(100), `${'m'.repeat(80)}.png`],
])('proposes for %j the file %j', async (suggested, file) => {
  const { save, chooseTarget, folder } = desk(() => null)
  expect(await save(suggested)).toBeNull()
  expect(chooseTarget.mock.lastCall?.[0].defaultPath).toBe(join(folder, file))
})

test('a picture takes the place of an older one, which stays when it cannot be written', async () => {
  const { save, folder } = desk(({ defaultPath }) => defaultPath)
  const path = join(folder, 'March.png')
  writeFileSync(path, 'the older one')
  // Stands where the new picture is written first.
  mkdirSync(`${path}.tmp`)
  await expect(save('March')).rejects.toThrow('EISDIR')
  expect(readFileSync(path, 'utf8')).toBe('the older one')

  const other = join(folder, 'April.png')
  expect(await save('April')).toEqual({ output_path: other })
  expect(new Uint8Array(readFileSync(other))).toEqual(PICTURE)
  expect(readdirSync(folder)).not.toContain('April.png.tmp')
})
