import { expect, test } from 'vitest'
import { StoredCopies } from './StoredCopies'

const turn = () => new Promise((resolve) => setTimeout(resolve))

/** Copies whose readings end when the test says so. */
function heldReadings() {
  const asked: string[] = []
  const answers: ((answer: string[] | Error) => void)[] = []
  const copies = new StoredCopies({
    read: (projectId: string) => {
      asked.push(projectId)
      return new Promise<string[]>((resolve, reject) =>
        answers.push((answer) => (answer instanceof Error ? reject(answer) : resolve(answer))),
      )
    },
  })
  /** Answers the readings in any order; the first is number 0. */
  async function answer(reading: number, value: string[] | Error) {
    answers[reading]?.(value)
    await turn()
  }
  /** Shows a study, and counts how often it would be drawn again. */
  function show(projectId: string) {
    const seen: (readonly string[] | undefined)[] = []
    const stop = copies.subscribe([projectId], () => seen.push(copies.get([projectId]).value))
    return { seen, stop }
  }
  return { copies, asked, answer, show, value: (id: string) => copies.get([id]).value }
}

test('many parts of the page share one reading, and an equal answer draws nothing', async () => {
  const { copies, asked, answer, show } = heldReadings()
  const parts = [show('tea'), show('tea')]
  await answer(0, ['Home'])
  parts.push(show('tea'))
  expect([asked, parts.map(({ seen }) => seen)]).toEqual([['tea'], [[['Home']], [['Home']], []]])
  copies.expire()
  await answer(1, ['Home'])
  expect([asked.length, parts[0]?.seen.length]).toEqual([2, 1])
})

test('a late answer never takes the place of another study', async () => {
  const { answer, show, value } = heldReadings()
  const tea = show('tea')
  show('coffee')
  tea.stop()
  await answer(1, ['Coffee'])
  await answer(0, ['Tea'])
  expect([value('coffee'), value('tea')]).toEqual([['Coffee'], undefined])
})

test('an answer from before a change is read again, and what was laid in stays meanwhile', async () => {
  const { copies, asked, answer, show, value } = heldReadings()
  const { seen } = show('tea')
  await answer(0, ['Home'])
  void copies.get(['tea']).reload()
  copies.change(['tea'], (names) => [...names, 'Work'])
  await answer(1, ['Home'])
  expect([asked.length, value('tea')]).toEqual([3, ['Home', 'Work']])
  await answer(2, ['Home', 'Work'])
  expect(seen).toEqual([['Home'], ['Home', 'Work']])
})

test('a failure is told beside what was read before, and can be tried again', async () => {
  const { copies, answer, show } = heldReadings()
  show('tea')
  await answer(0, new Error('The codebook is damaged.'))
  expect(copies.get(['tea'])).toMatchObject({ error: 'The codebook is damaged.' })
  const again = copies.get(['tea']).reload()
  await answer(1, ['Home'])
  await again
  expect(copies.get(['tea'])).toEqual({
    value: ['Home'],
    reload: expect.any(Function),
  })
  copies.expire()
  await answer(2, new Error('The codebook is damaged.'))
  expect(copies.get(['tea'])).toMatchObject({ value: ['Home'], error: 'The codebook is damaged.' })
})

test('a copy outlives the change from one screen to the next, and goes with the last', async () => {
  const { asked, answer, show, value } = heldReadings()
  const first = show('tea')
  await answer(0, ['Home'])
  first.stop()
  const second = show('tea')
  await turn()
  expect([asked.length, value('tea')]).toEqual([1, ['Home']])
  second.stop()
  await turn()
  expect(value('tea')).toBeUndefined()
})

test('whoever draws nothing gets the copy too, or reads it for once', async () => {
  const { copies, asked, answer, show, value } = heldReadings()
  const unseen = copies.latest('tea')
  await answer(0, ['Home'])
  expect([await unseen, value('tea')]).toEqual([['Home'], undefined])
  show('tea')
  await answer(1, ['Home', 'Work'])
  expect([await copies.latest('tea'), asked.length]).toEqual([['Home', 'Work'], 2])
  const failed = expect(copies.latest('coffee')).rejects.toThrow('Project not found.')
  await answer(2, new Error('Project not found.'))
  await failed
})
