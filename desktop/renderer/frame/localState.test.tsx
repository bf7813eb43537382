/*
 * Checks what the page itself holds for a project: drafts, queued saves and entries in local
 * storage. The tests ask the window whether it would hold up closing, and look at the keys that
 * are left.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { api } from '../../testing/api'
import { migrateAllStudioDrafts } from '../notes/migrateStudioDrafts'
import { forgetProjectLocalState } from '../projects/forgetProjectLocalState'
import { emptyDraft } from '../records/diary/diaryDraft'
import { diaryDrafts } from '../records/diaryDrafts'
import { keys, safeWrite } from './pageStorage'
import { createSaveQueue } from './saving/createSaveQueue'
import { joinUnsavedWork } from './saving/unsavedWork'

const { studioNotes } = api

const tea = '11111111-1111-4111-8111-111111111111'
const coffee = '22222222-2222-4222-8222-222222222222'

beforeEach(() => {
  localStorage.clear()
  vi.resetAllMocks()
})

const draft = { draft: { ...emptyDraft, text: 'Low.' }, origin: emptyDraft }

/**
 * dispatchEvent answers false when a listener has prevented the event, which is how a page asks to
 * stay open.
 */
const asksBeforeClosing = () => !dispatchEvent(new Event('beforeunload', { cancelable: true }))

test('asks before closing for as long as a draft is left', () => {
  diaryDrafts.set(`${tea}:new`, draft)
  diaryDrafts.set(`${tea}:entry`, draft)
  diaryDrafts.remove(`${tea}:new`)
  expect(asksBeforeClosing()).toBe(true)
  diaryDrafts.remove(`${tea}:entry`)
  expect(asksBeforeClosing()).toBe(false)
})

test('forgets all of a deleted project, and nothing else', () => {
  for (const key of [`kw-studio-${tea}`, `kw-studio-${coffee}`, `other-${tea}`]) {
    localStorage.setItem(key, '1')
  }
  localStorage.setItem('kw-last-project', tea)
  diaryDrafts.set(`${tea}:new`, draft)
  // This id begins with the whole of the deleted one, so a comparison of the bare start would take
  // its draft too.
  diaryDrafts.set(`${tea}0:new`, draft)
  forgetProjectLocalState(tea)
  expect(keys().sort()).toEqual(['kw-last-project', `kw-studio-${coffee}`, `other-${tea}`].sort())
  expect(diaryDrafts.get(`${tea}:new`)).toBeUndefined()
  expect(diaryDrafts.get(`${tea}0:new`)).toBe(draft)
  // A draft left behind would keep the page asking in the next test.
  forgetProjectLocalState(`${tea}0`)
})

test('what waits in a deleted project is dropped, also what comes only now', async () => {
  const saves = joinUnsavedWork(createSaveQueue(async () => {}))
  saves.queue(`${coffee}:one`, 'typed')
  expect(asksBeforeClosing()).toBe(true)
  forgetProjectLocalState(coffee)
  // The id stays forgotten: neither a late save nor a late write brings the project back.
  saves.queue(`${coffee}:two`, 'saved on leaving')
  safeWrite(`kw-studio-${coffee}`, '1')
  expect([asksBeforeClosing(), keys()]).toEqual([false, []])
})

test('moves old studio drafts into the notes, and keeps one that is refused', async () => {
  studioNotes.migrate
    .mockRejectedValueOnce(new Error('Not now.'))
    .mockResolvedValue({ stored: true })
  localStorage.setItem(`kw-ideas-${tea}-one`, 'first')
  localStorage.setItem(`kw-ideas-${coffee}-two`, 'second')
  // This key names no project and interview, so migrate is not called for it.
  localStorage.setItem('kw-ideas-broken', 'third')
  expect(await migrateAllStudioDrafts()).toBe(2)
  // Storage promises no order of its keys, so either of the two may be the one refused; hence the
  // sorting here and the mere count below.
  expect(studioNotes.migrate.mock.calls.map(([, interview]) => interview).sort()).toEqual([
    'one',
    'two',
  ])
  expect(keys()).toHaveLength(1)
})
