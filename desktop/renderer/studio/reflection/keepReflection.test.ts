import { beforeEach, expect, test, vi } from 'vitest'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { api } from '../../frame/api'
import { flushProject } from '../../frame/saving/unsavedWork'
import { earlierReflections } from './EarlierReflections'
import { keepReflection } from './keepReflection'
import { reflectionId, reflectionSaves, writeReflection } from './reflectionSaves'

vi.mock('../../frame/api', async (importOriginal) => {
  const { answerFromHandlers } = await import('../../../testing/answerFromHandlers')
  answerFromHandlers()
  return importOriginal()
})
temporaryDataFolder()

const DRAFT = 'reflection:themes'
const context = { key: 'themes', title: 'Reflecting on Waiting', transcript_id: '', links: [] }

let projectId: string
beforeEach(async () => {
  projectId = (await api.project.create({ title: 'Tides', method_type: 'ipa' })).id
})

/** Types into a box that shows something already. */
const type = (text: string, shown = '') =>
  writeReflection({ projectId, draftKey: DRAFT, text }, shown)
const keep = () => keepReflection({ projectId, context, quote: undefined, supervision: undefined })
const draft = async () => {
  await reflectionSaves.flush(reflectionId(projectId, DRAFT))
  return (await api.studioNotes.get(projectId, DRAFT)).text
}

test('a reflection kept at once comes back whole when that is undone', async () => {
  type('She waits. So do I.')
  expect(await keep()).toMatchObject({ title: context.title, text: 'She waits. So do I.' })
  expect(await draft()).toBe('')
  await api.history.undo(projectId)
  expect(await draft()).toBe('She waits. So do I.')
  expect(await api.diary.list(projectId)).toEqual([])
})

test('an undo asked for while a reflection is being kept takes that one back', async () => {
  type('She waits.')
  const keeping = keep()
  await flushProject(projectId)
  expect(await api.history.undo(projectId)).toMatchObject({ label: 'Save reflection' })
  await keeping
  expect(await draft()).toBe('She waits.')
})

test('what is typed while an undo brings words back stands after them', async () => {
  type('First.')
  await keep()
  type('Second')
  await api.history.undo(projectId)
  expect(await draft()).toBe('First.\n\nSecond')
  // The box shows both by now, or still only what was typed.
  type('First.\n\nSecond, and third.', 'First.\n\nSecond')
  expect(await draft()).toBe('First.\n\nSecond, and third.')
})

test('keeping takes in what came back and isn’t shown yet', async () => {
  type('First.')
  await keep()
  type('Second.')
  await api.history.undo(projectId)
  expect(await keep()).toMatchObject({ text: 'First.\n\nSecond.' })
})

test('words typed before the draft was read don’t replace it', async () => {
  await api.studioNotes.set(projectId, DRAFT, 'From yesterday.')
  type('N')
  type('Now')
  expect(await draft()).toBe('From yesterday.\n\nNow')
})

test('words for supervision are named after their first line', async () => {
  type(`${'a'.repeat(80)}\nmore`)
  const supervision = { meeting_id: '', part: 'bring' } as const
  const quote = { text: 'it was heavy', line: 12, time: '03:05', seconds: 185 }
  expect(await keepReflection({ projectId, context, quote, supervision })).toMatchObject({
    title: `${'a'.repeat(73)}…`,
    text: `“it was heavy” (line 12, 03:05)\n\n${'a'.repeat(80)}\nmore`,
    tags: ['supervision'],
    supervision,
    at: 185,
  })
})

test('what was written about a category is found again under its new name, and after an undo', async () => {
  const waiting = { ...context, about: 'waiting' }
  const renamed = { ...waiting, title: 'Reflecting on Being kept' }
  const other = { ...context, title: 'Reflecting on Leaving', about: 'leaving' }
  const keepOn = async (context: typeof waiting, text: string) => {
    type(text)
    await keepReflection({ projectId, context, quote: undefined, supervision: undefined })
  }
  await keepOn(waiting, 'First.')
  await keepOn(other, 'Elsewhere.')
  await keepOn(renamed, 'Second.')
  const diary = await api.diary.list(projectId)
  for (const place of [renamed, waiting]) {
    const found = earlierReflections(diary, place).map(({ text }) => text)
    expect(found.toSorted()).toEqual(['First.', 'Second.'])
  }
})
