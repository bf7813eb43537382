import { beforeEach, expect, test } from 'vitest'
import { api as answers } from '../../../testing/api'
import { api } from '../api'
import { InTurn } from './InTurn'
import { finishLastWrites } from './lastWrites'

beforeEach(() => {
  document.body.replaceChildren()
  finishLastWrites()
})

/** As the main process asks before the window closes: whether all of it was written. */
async function finish(): Promise<boolean> {
  const writes: Promise<unknown>[] = []
  dispatchEvent(new CustomEvent('lastwrites', { detail: writes }))
  return (await Promise.all(writes)).every(Boolean)
}

const moment = () => new Promise((resolve) => setTimeout(resolve, 5))

test('the window waits for all that waits its turn, and for what comes of it', async () => {
  const [first, second] = [new InTurn(), new InTurn()]
  const done: string[] = []
  const piece = (name: string) => async () => {
    await moment()
    done.push(name)
  }
  void first.run(piece('one'))
  void first.run(async () => {
    await piece('two')()
    void second.run(piece('three'))
  })
  expect(await finish()).toBe(true)
  expect(done).toEqual(['one', 'two', 'three'])
  expect(first.isBusy || second.isBusy).toBe(false)
})

test('a field is left for what it stores then, and has the caret again if that was refused', async () => {
  const field = document.body.appendChild(document.createElement('input'))
  const save = () => api.profile.set({ name: field.value, avatarId: null }).catch(() => undefined)
  field.addEventListener('blur', save)
  for (const isStored of [false, true]) {
    if (isStored) answers.profile.set.mockResolvedValueOnce({ ok: true })
    else answers.profile.set.mockRejectedValueOnce(new Error('The disk is full.'))
    field.focus()
    expect(await finish()).toBe(isStored)
    expect(document.activeElement).toBe(field)
  }
})
