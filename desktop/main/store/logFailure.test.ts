import { readFileSync } from 'node:fs'
import { expect, test, vi } from 'vitest'
import { logFailure } from './logFailure'

const failures: [what: string, fail: () => unknown, kind: string][] = [
  ['a file that is called after someone', () => readFileSync('/none/Ann Lee.wav'), 'ENOENT open'],
  ['words that are no JSON', () => JSON.parse('Ann Lee\n    at home'), 'SyntaxError'],
  ['words that are no record', () => 'x' in ('Ann Lee' as never), 'TypeError'],
]
test.each(failures)('the log tells nothing of %s', (_what, fail, kind) => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  try {
    fail()
  } catch (error) {
    logFailure('Reading', error)
  }
  const line = log.mock.calls.flat().join(' ')
  log.mockRestore()
  expect(line).toContain('[kelpwick] Reading: ')
  expect(line).toContain(kind)
  expect(line).toContain('logFailure.test.ts')
  expect(line).not.toMatch(/Ann|home/)
})
