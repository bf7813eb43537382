import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { userDataDir } from '../store/dataFolder'
import { giveNewIds } from './giveNewIds'

temporaryDataFolder()

test('a file that can’t be read stops the copy, and a missing one doesn’t', async () => {
  const ids = { projectId: 'new study', interviews: new Map(), files: new Map() }
  await giveNewIds(userDataDir(), ids)
  mkdirSync(join(userDataDir(), 'analysis/framework.json'), { recursive: true })
  await expect(giveNewIds(userDataDir(), ids)).rejects.toThrow('EISDIR')
})
