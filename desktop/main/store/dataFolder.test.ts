import { expect, test, vi } from 'vitest'
import { storedPath } from './dataFolder'

vi.mock('node:path', async (original) => (await original<typeof import('node:path')>()).win32)

test('a study stored on Windows finds its recordings on every system', () => {
  expect(storedPath('audio\\talk.wav')).toBe('audio/talk.wav')
})
