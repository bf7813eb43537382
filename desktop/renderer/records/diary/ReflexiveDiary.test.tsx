/*
 * Runs the diary page in a browser with the api mocked over an in-memory store. Before each test,
 * stored gets two entries, and the mocks for add, update and remove go through change, which notes
 * the former state in steps so that undo can bring it back. A test adjusts stored, the drafts or a
 * mock, calls open, acts through roles and labels, and then checks the page, the store or the
 * calls. Drafts outlive the page, so they are cleared after each test.
 */
import { HashRouter, Route, Routes } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { DiaryEntry, DiaryPatch, NewDiaryEntry } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { api } from '../../../testing/api'
import { makeStudy } from '../../../testing/makeProject'
import { clearPage, root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { removeDraftsOf } from '../../frame/saving/Drafts'
import { diaryDrafts } from '../diaryDrafts'
import { emptyDraft } from './diaryDraft'
import { ReflexiveDiary } from './ReflexiveDiary'

/**
 * Later spreads win, so fields can replace any default. The day comes from the length of the id:
 * 'a' gives 2025-01-01 and 'bb' gives 2025-01-02. Ids must stay under ten characters, or the day
 * gets a third digit.
 */
const makeEntry = (id: string, fields: Partial<DiaryEntry> = {}): DiaryEntry => ({
  ...emptyDraft,
  ...{ id, title: `Title of ${id}`, text: `Words of ${id}.` },
  ...{ created_at: `2025-01-0${id.length}`, updated_at: `2025-01-0${id.length}` },
  ...fields,
})

/**
 * The date lies far enough ahead to be upcoming on whatever day the tests run.
 */
const meeting: SupervisionMeeting = {
  ...{ id: 'next', date: '2999-02-04', time: '', with: '', discussed: [], agreed: [] },
  ...{ created_at: '', updated_at: '' },
}

/** The diary as it is stored, and as it was before each change. */
let stored: DiaryEntry[]
/**
 * The newest step is last, where undo takes it off.
 */
let steps: { label: string; before: DiaryEntry[] }[]

/**
 * Keeps the old array itself, not a copy, so callers pass a new array and must not alter stored in
 * place.
 */
function change(label: string, next: DiaryEntry[]): void {
  steps.push({ label, before: stored })
  stored = next
}

beforeEach(() => {
  // Only 'bb' has a link, and its theme is the one place where the word Tide occurs in these two
  // entries.
  stored = [makeEntry('a'), makeEntry('bb', { links: [{ kind: 'theme', ref: 'Tide' }] })]
  steps = []
  location.hash = '/projects/tea/diary'
  api.project.get.mockResolvedValue(makeStudy())
  api.ipa.list.mockResolvedValue({ pets: [], gets: [] })
  api.codebook.list.mockResolvedValue([])
  api.themes.list.mockResolvedValue([])
  api.annotations.list.mockResolvedValue([])
  api.supervision.read.mockResolvedValue({ version: 1, meetings: [meeting] })
  // Reads stored at the time of the call, so a test can replace the list after this set-up and the
  // page still gets the new one.
  api.diary.list.mockImplementation(async () => stored)
  api.diary.add.mockImplementation(async (_project, fields: NewDiaryEntry) => {
    // An added entry gets the id 'new one', so a second one in the same test would have the same
    // id. Its seven characters date it 2025-01-07, later than the others.
    const entry = makeEntry('new one', fields)
    change('Add reflection', [...stored, entry])
    return entry
  })
  api.diary.update.mockImplementation(async (_project, id, patch: DiaryPatch) => {
    // The patch replaces whole fields of the stored entry. The cast relies on tests updating only
    // entries that exist.
    const entry = { ...(stored.find((each) => each.id === id) as DiaryEntry), ...patch }
    change(
      'Edit reflection',
      stored.map((each) => (each.id === id ? (entry as DiaryEntry) : each)),
    )
    return entry as DiaryEntry
  })
  api.diary.remove.mockImplementation(async (_project, id) => {
    change(
      'Delete reflection',
      stored.filter((each) => each.id !== id),
    )
    return { ok: true }
  })
  api.history.next.mockImplementation(async () => ({
    undo: steps.at(-1)?.label ?? null,
    undoId: steps.at(-1)?.label,
    redo: null,
  }))
  api.history.undo.mockImplementation(async () => {
    // With no step left, stored stays as it is and the label is empty.
    const step = steps.pop()
    stored = step?.before ?? stored
    return { label: step?.label ?? '', files: ['analysis/diary.json'], at: '' }
  })
  // Vitest runs a function returned from beforeEach once the test is over. Without it, a draft
  // from one test would turn up in the next.
  return () => removeDraftsOf('tea')
})

const open = () =>
  root.render(
    <HashRouter>
      <Routes>
        <Route path="projects/:projectId/diary" element={<ReflexiveDiary />} />
      </Routes>
    </HashRouter>,
  )

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * Titles in page order, with those from makeEntry shortened to their ids: "Title of bb" becomes
 * "bb".
 */
const titles = () =>
  [...document.querySelectorAll('li h3')].map((title) =>
    title.textContent?.replace('Title of ', ''),
  )
/**
 * dispatchEvent returns false if a listener cancelled the event, so true here means that the page
 * would hold the window back for unsaved words.
 */
const holdsWindow = () => !dispatchEvent(new Event('beforeunload', { cancelable: true }))

test('a reflection is written, and the box waits for the next one', async () => {
  open()
  const box = page.getByRole('textbox', { name: 'Reflection' })
  await box.fill('Low.\nHigh.')
  expect(holdsWindow()).toBe(true)
  await userEvent.keyboard('{Control>}{Enter}{/Control}')
  await expect.element(page.getByText('Entry saved.')).toBeVisible()
  await expect.element(box).toHaveValue('')
  await expect.element(box).toHaveFocus()
  // No title was typed, so the first line, "Low.", serves as one, and the new entry stands on top
  // of the list.
  expect([titles()[0], holdsWindow()]).toEqual(['Low.', false])
})

test('what is typed while an entry is being saved stays for the next one', async () => {
  let store = () => {}
  const add = api.diary.add.getMockImplementation()
  // Holds back a single add until store is called, and then lets the usual mock do its work.
  api.diary.add.mockImplementationOnce(async (...args) => {
    await new Promise<void>((resolve) => {
      store = resolve
    })
    return add?.(...args) as Promise<DiaryEntry>
  })
  open()
  const box = page.getByRole('textbox', { name: 'Reflection' })
  await box.click()
  // The keys after the shortcut arrive while the save is still waiting, so they must be neither
  // saved with "Tea" nor cleared with it.
  await userEvent.keyboard('Tea{Control>}{Enter}{/Control} was col')
  store()
  // The next letter comes right behind the answer.
  for (let step = 0; step < 20; step++) await undefined
  // Inserts the letter from within the page and at once, whereas userEvent would have to go
  // through the test driver and come later.
  document.execCommand('insertText', false, 'd')
  await expect.element(box).toHaveValue('was cold')
  expect(stored.at(-1)?.text).toBe('Tea')
})

test('only an entry of which something is hidden offers to be read', async () => {
  // Four lines are enough to be cut in a closed card. The entry 'bb' is offered for its link
  // instead, and 'a' has nothing hidden.
  stored.push(makeEntry('ccc', { text: 'At low tide.\n'.repeat(4) }))
  open()
  const entry = (id: string) => page.getByRole('listitem').filter({ hasText: `Title of ${id}` })
  const read = (id: string) => entry(id).getByRole('button', { name: /^Read entry/ })
  await expect.element(read('ccc')).toBeVisible()
  await expect.element(read('bb')).toHaveTextContent('1 links')
  await expect.element(read('a')).not.toBeInTheDocument()
})

test('an edit that was put away leaves alone where the note was filed meanwhile', async () => {
  open()
  await button('Edit entry: Title of a').click()
  await userEvent.keyboard(' And more.')
  // Takes the page down in the middle of the edit, which leaves the typed words behind as a draft.
  await clearPage()
  const supervision = { meeting_id: 'next', part: 'bring' } as const
  // The stored entry gains a tag and a meeting that the draft from before knows nothing about.
  stored = [makeEntry('a', { tags: ['supervision'], supervision })]
  open()
  await expect.element(page.getByText('To bring to supervision')).toBeVisible()
  await expect.element(page.getByText('Not saved yet')).toBeVisible()
  await button('Edit entry: Title of a').click()
  await expect
    .element(page.getByRole('textbox', { name: 'For supervision' }).nth(0))
    .toHaveValue('Words of a. And more.')
  await button('Save changes').click()
  await expect.element(page.getByText('Entry saved.')).toBeVisible()
  // Only the changed field is sent. If the patch also held the draft's old tags, it would take the
  // note out of supervision again.
  expect(api.diary.update.mock.calls).toEqual([['tea', 'a', { text: 'Words of a. And more.' }]])
})

test('words typed while the meetings are read stay, and the next meeting gets them', async () => {
  let answer = () => {}
  // The meetings stay unread until answer is called, so the test can type during the wait.
  api.supervision.read.mockReturnValue(
    new Promise((resolve) => {
      answer = () => resolve({ version: 1, meetings: [meeting] })
    }),
  )
  open()
  await button('For supervision').click()
  const box = page.getByRole('textbox', { name: 'For supervision' })
  await box.fill('Was I too quiet?')
  // Saving waits for the meetings, because the note is to be filed under the next one.
  await expect.element(button('Save entry')).toBeDisabled()
  answer()
  await button(/4 February 2999/).click()
  await page.getByRole('menuitemradio', { name: 'Another date' }).click()
  await expect.element(page.getByRole('dialog', { name: 'A supervision' })).toBeVisible()
  // The keys belong to the dialog, though it stands in the writing box.
  await userEvent.keyboard('{Control>}{Enter}{/Control}{Escape}')
  expect(api.diary.add).not.toHaveBeenCalled()
  await button('Save entry').click()
  await expect.element(page.getByText('Entry saved.')).toBeVisible()
  // Leaving the dialog with Escape changed nothing, so the note still goes to the next meeting as
  // something to bring.
  expect(stored.at(-1)).toMatchObject({
    text: 'Was I too quiet?',
    tags: ['supervision'],
    supervision: { meeting_id: 'next', part: 'bring' },
  })
})

test('tags are typed as they come, commas included', async () => {
  open()
  await page.getByText('Title, interview and links').click()
  const tags = page.getByLabelText('Tags', { exact: true })
  await tags.fill('sea, ')
  await expect.element(tags).toHaveValue('sea, ')
  // The two backspaces take off the space and the comma, and ", ebb" makes it "sea, ebb". Pressing
  // "method" then adds a tag from outside the field, which shows the joined list.
  await userEvent.keyboard('{Backspace}{Backspace}, ebb')
  await button('method').click()
  await expect.element(tags).toHaveValue('sea, ebb, method')
})

test('a double click takes one link off an entry', async () => {
  const links = ['Ebb', 'Tide', 'Wave'].map((ref) => ({ kind: 'theme', ref }) as const)
  stored = [makeEntry('a', { links })]
  open()
  await button('Edit entry: Title of a').click()
  // The first match belongs to the box for a new entry, the second to the entry being edited.
  await page.getByText('Title, interview and links').nth(1).click()
  // Once Ebb is gone, the button for Tide can move under the pointer, and the second click must
  // not remove that link too.
  await userEvent.dblClick(button('Remove link: Theme: Ebb'))
  await expect.element(button('Remove link: Theme: Ebb')).not.toBeInTheDocument()
  await expect.element(button('Remove link: Theme: Tide')).toBeVisible()
})

test('a bin that is pressed twice leaves the way back', async () => {
  let answer = () => {}
  const remove = api.diary.remove.getMockImplementation()
  // Holds back the answer, so that the second press falls while the first removal is still under
  // way.
  api.diary.remove.mockImplementation(async (...args) => {
    await new Promise<void>((resolve) => {
      answer = resolve
    })
    return (await remove?.(...args)) ?? { ok: true }
  })
  open()
  const bin = button('Delete entry: Title of a')
  await bin.click()
  await bin.click()
  answer()
  await expect.element(bin).not.toBeInTheDocument()
  // One call means one step in the history, so a single Undo brings the entry back.
  expect(api.diary.remove).toHaveBeenCalledTimes(1)
  await button('Undo').click()
  await expect.element(bin).toBeVisible()
})

test('an entry that another screen leads to is shown whatever was searched for', async () => {
  open()
  const search = page.getByRole('searchbox', { name: 'Search diary' })
  // Case does not matter, and links are searched as well: 'bb' is found through its theme alone.
  await search.fill('TIDE')
  await expect.poll(titles).toEqual(['bb'])
  // The address asks for an entry that the search hides. Its card can take the focus only after
  // the search has been cleared.
  location.hash = '/projects/tea/diary?entry=a'
  await expect.element(search).toHaveValue('')
  await expect.poll(() => document.activeElement?.textContent).toContain('Words of a.')
})

test('what was written during a transcription can be saved once that has ended', async () => {
  const draft = { ...emptyDraft, transcript_id: 'ruth', text: 'She was late.' }
  // The key is made of the project, the context and the interview id, which is how the page finds
  // the draft on opening. The draft differs from its origin, so there is something to save.
  diaryDrafts.set('tea:context:wait:ruth', { draft, origin: emptyDraft })
  open()
  const writing = page.getByRole('region', { name: /^Writing about/ })
  await expect.element(writing.getByRole('textbox')).toHaveValue('She was late.')
  await writing.getByRole('button', { name: 'Save entry' }).click()
  await expect.element(writing).not.toBeInTheDocument()
  // Saving also clears the draft, so nothing holds the window any more.
  expect([stored.at(-1)?.transcript_id, holdsWindow()]).toEqual(['ruth', false])
})

test('what was written in an entry that was undone meanwhile can be saved as a new one', async () => {
  const origin = { ...emptyDraft, title: 'Gone', text: 'Low.' }
  diaryDrafts.set('tea:gone', { draft: { ...origin, text: 'Low. High.' }, origin })
  // The entry 'a' still exists, so this draft must not be offered among the gone ones, and it has
  // to outlast the saving of the other.
  diaryDrafts.set('tea:a', { draft: { ...origin, text: 'More.' }, origin })
  open()
  const writing = page.getByRole('region', { name: 'Not saved yet' })
  await expect.element(writing.getByRole('textbox')).toHaveValue('Low. High.')
  await writing.getByRole('button', { name: 'Save entry' }).click()
  await expect.element(writing).not.toBeInTheDocument()
  expect(stored.at(-1)).toMatchObject({ title: 'Gone', text: 'Low. High.' })
  expect(diaryDrafts.keys('tea:')).toEqual(['tea:a'])
})
