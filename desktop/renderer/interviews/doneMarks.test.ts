import { beforeEach, expect, test, vi } from 'vitest'
import { api } from '../../testing/api'
import { isDone, markDone } from './doneMarks'

vi.mock('../frame/api', () => import('../../testing/api'))
const { setDone } = api.transcript

beforeEach(() => setDone.mockReset().mockResolvedValue({ ok: true }))

test('a mark shows before it is stored, and holds over what is read later', async () => {
  const saying = markDone('tea', true)
  expect(isDone({ id: 'tea', done: false })).toBe(true)
  await saying
  expect(isDone({ id: 'tea', done: false })).toBe(true)
})

test('a mark that is refused falls back to what was said before, else to what is stored', async () => {
  const refuse = async (id: string, done: boolean) => {
    setDone.mockRejectedValueOnce(new Error('Unknown transcript.'))
    await expect(markDone(id, done)).rejects.toThrow('Unknown transcript.')
  }
  await refuse('coffee', false)
  expect(isDone({ id: 'coffee', done: true })).toBe(true)
  await markDone('coffee', true)
  await refuse('coffee', false)
  expect(isDone({ id: 'coffee', done: false })).toBe(true)
  expect(isDone(undefined)).toBe(false)
})
