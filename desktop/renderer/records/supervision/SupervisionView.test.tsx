/*
 * Drives the whole supervision view in a browser page, with a mocked api that keeps its meetings
 * and entries in two variables. A mocked write replaces the variable and a mocked read returns it,
 * so a test can check the page as well as what was stored. The tests centre on what is easily
 * lost: words whose saving failed, writes that overlap, lines begun and left, and the place of the
 * focus.
 */
import { useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { DiaryEntry } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { api } from '../../../testing/api'
import { root } from '../../../testing/pageRoot'
import { api as pageApi } from '../../frame/api'
import '../../frame/base.css'
import { SupervisionView } from './SupervisionView'

const { supervision, diary, history } = api

/**
 * The caller's fields are spread last and win over the empty ones, so a test states just what
 * matters to it.
 */
const meeting = (
  id: string,
  date: string,
  fields: Partial<SupervisionMeeting> = {},
): SupervisionMeeting => ({
  ...{ id, date, time: '', with: '', discussed: [], agreed: [] },
  ...{ created_at: '', updated_at: '' },
  ...fields,
})
/**
 * The id doubles as title and text, so a test can find a note on the page by its id. It also goes
 * into created_at, which keeps the stamps of two notes apart.
 */
const note = (id: string, fields: Partial<DiaryEntry> = {}): DiaryEntry => ({
  ...{ id, title: id, text: id, tags: ['supervision'], transcript_id: '', links: [] },
  ...{ created_at: `2025-01-01T${id}`, updated_at: '' },
  ...fields,
})

let meetings: SupervisionMeeting[]
let entries: DiaryEntry[]

const read = async () => ({ version: 1 as const, meetings })
/**
 * Reads the variable at the moment of the call, so a second write builds on the first. The cast
 * holds as long as the id is in the list.
 */
function patch(id: string, fields: Partial<SupervisionMeeting>): SupervisionMeeting {
  meetings = meetings.map((each) => (each.id === id ? { ...each, ...fields } : each))
  return meetings.find((each) => each.id === id) as SupervisionMeeting
}

beforeEach(() => {
  // Months count from 0, so this is 4 March 2025, with one meeting four weeks past and one a week
  // ahead. Only Date is faked: setTimeout stays real, so code that waits still gets on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 2, 4) })
  meetings = [meeting('last', '2025-02-04'), meeting('next', '2025-03-11')]
  entries = []
  supervision.read.mockImplementation(read)
  diary.list.mockImplementation(async () => entries)
  diary.add.mockImplementation(async (_project, fields) => {
    // An added note gets the id 'new', which is enough as long as a test adds no more than one.
    entries = [...entries, note('new', fields)]
    return entries.at(-1) as DiaryEntry
  })
  supervision.update.mockImplementation(async (_project, id, fields) => patch(id, fields ?? {}))
  history.next.mockResolvedValue({ undo: null, redo: null })
  // Vitest runs a function returned from beforeEach after the test, which gives the real clock
  // back.
  return () => vi.useRealTimers()
})

function View() {
  // Written onto the main element as data-meeting, so a test can wait until the view has reported
  // its meeting.
  const [place, setPlace] = useState('')
  return (
    <main tabIndex={-1} data-meeting={place}>
      <SupervisionView
        projectId="tea"
        interviewName={() => 'Ruth’s interview'}
        initialMeeting={undefined}
        onChosen={(id) => setPlace(id ?? '')}
        onOpenEntry={() => undefined}
      />
    </main>
  )
}

const list = page.getByRole('navigation', { name: 'Supervisions' })
/**
 * A name given as a string must match in full, so a button that merely contains it is not found.
 */
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })

test('notes that could not be saved are there when their meeting is opened again', async () => {
  // The working handler is taken out before a failing one replaces it, so that it can be put back
  // for the retry.
  const add = diary.add.getMockImplementation()
  diary.add.mockRejectedValue(new Error('The file is locked.'))
  root.render(<View />)
  const notes = page.getByRole('textbox', { name: 'Notes from Tuesday 11 March' })
  await notes.fill('She liked the tide.')
  await list.getByRole('button', { name: 'Tue 4 Feb' }).click()
  // The field has to be gone before the way back. Otherwise the value found below could come from
  // an element that never left the page.
  await expect.element(notes).not.toBeInTheDocument()
  await list.getByRole('button', { name: 'Tue 11 Mar' }).click()
  await expect.element(notes).toHaveValue('She liked the tide.')
  diary.add.mockImplementation(add as NonNullable<typeof add>)
  await button('Retry').click()
  await expect.element(page.getByText('Saved', { exact: true })).toBeVisible()
  await expect.element(notes).toHaveValue('She liked the tide.')
  expect(entries).toMatchObject([
    { text: 'She liked the tide.', supervision: { meeting_id: 'next', part: 'notes' } },
  ])
})

test('what is typed while the first words are saved goes into the same note', async () => {
  // Filled in when a save starts; calling it lets that save finish. This holds the page at
  // 'Saving…' for as long as the test needs.
  let answer = () => {}
  const add = diary.add.getMockImplementation()
  diary.add.mockImplementation(async (...args) => {
    await new Promise<void>((resolve) => {
      answer = resolve
    })
    return (await add?.(...args)) as DiaryEntry
  })
  diary.update.mockImplementation(async (_project, id, { text }) => {
    entries = entries.map((entry) => (entry.id === id ? { ...entry, text: text ?? '' } : entry))
    return entries[0] as DiaryEntry
  })
  root.render(<View />)
  const notes = page.getByRole('textbox', { name: /^Notes from/ })
  await notes.fill('Low.')
  await expect.element(page.getByText('Saving…')).toBeVisible()
  // The add has not answered yet, so the page cannot know the id of the new note. The last check
  // wants a single entry with all the words, which a second add would break.
  await notes.fill('Low. High.')
  answer()
  await expect.element(page.getByText('Saved', { exact: true })).toBeVisible()
  expect(entries.map(({ text }) => text)).toEqual(['Low. High.'])
})

/**
 * Each row starts from a note 'Low.' that the diary changes to 'Low, in the diary.' before the
 * retry. Typed text that goes on from the old words has its addition, ' High.', put after the
 * diary's version. Text that replaces them follows the diary's version after a blank line, so
 * neither side is lost.
 */
const editedMeanwhile: [how: string, typed: string, kept: string][] = [
  ['gone on with', 'Low. High.', 'Low, in the diary. High.'],
  ['written anew', 'High.', 'Low, in the diary.\n\nHigh.'],
]
for (const [how, typed, kept] of editedMeanwhile) {
  test(`notes that were ${how} and could not be saved leave what the diary made of them`, async () => {
    const supervision = { meeting_id: 'next', part: 'notes' } as const
    entries = [note('note', { text: 'Low.', supervision })]
    // The failure is used up by the first save of the typed words. The change made in the diary
    // and the retry then reach the working handler below.
    diary.update.mockRejectedValueOnce(new Error('The file is locked.'))
    diary.update.mockImplementation(async (_project, id, fields) => {
      entries = [note(id, { ...fields, supervision })]
      return entries[0] as DiaryEntry
    })
    root.render(<View />)
    const notes = page.getByRole('textbox', { name: /^Notes from/ })
    await expect.element(notes).toHaveValue('Low.')
    await notes.fill(typed)
    await userEvent.tab()
    await expect.element(page.getByText('Not saved')).toBeVisible()
    await pageApi.diary.update('tea', 'note', { text: 'Low, in the diary.' })
    await button('Retry').click()
    await expect.element(notes).toHaveValue(kept)
    expect(entries.map(({ text }) => text)).toEqual([kept])
  })
}

test('ticks that follow each other all stay', async () => {
  const link = { meeting_id: 'next', part: 'bring' } as const
  entries = ['one', 'two'].map((id) => note(id, { supervision: link }))
  root.render(<View />)
  const tick = (id: string) => page.getByRole('checkbox', { name: `Talked through: ${id}` })
  await expect.element(tick('two')).toBeVisible()
  // Both clicks happen in one go, before the page can render in between. If a tick stored a list
  // made from the meeting as it was rendered, the second write would drop the first tick.
  for (const id of ['one', 'two']) (tick(id).element() as HTMLElement).click()
  await expect.element(tick('two')).toBeChecked()
  await expect.element(tick('one')).toBeChecked()
  await tick('one').click()
  await expect.element(tick('one')).not.toBeChecked()
  expect(meetings.at(-1)?.discussed).toEqual(['two'])
})

test('lines typed faster than they are stored are each a line', async () => {
  supervision.agree.mockImplementation(async (_project, id, text) => {
    // The wait leaves time for the second line to be entered while the first is still being
    // stored.
    await new Promise((resolve) => setTimeout(resolve, 50))
    // An empty patch just looks the meeting up, and does so after the wait, so 'Two' is added to a
    // list that already holds what was stored by then.
    const { agreed } = patch(id, {})
    return patch(id, { agreed: [...agreed, { id: text, text, done: false, created_at: '' }] })
  })
  root.render(<View />)
  await page.getByRole('textbox', { name: 'Something you agreed' }).click()
  await userEvent.keyboard('One{Enter}Two{Enter}')
  await expect.element(page.getByRole('checkbox', { name: 'Done: Two' })).toBeVisible()
  expect(meetings.at(-1)?.agreed.map(({ text }) => text)).toEqual(['One', 'Two'])
})

test('a line that could not be stored stays in its field', async () => {
  // Fails once, so the second Enter sends the same words to the handler below.
  supervision.agree.mockRejectedValueOnce(new Error('The file is locked.'))
  supervision.agree.mockImplementation(async (_project, id, text) =>
    patch(id, { agreed: [{ id: text, text, done: false, created_at: '' }] }),
  )
  root.render(<View />)
  const field = page.getByRole('textbox', { name: 'Something you agreed' })
  await field.fill('Read on')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('alert')).toHaveTextContent('The file is locked.')
  await expect.element(field).toHaveValue('Read on')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('checkbox', { name: 'Done: Read on' })).toBeVisible()
  await expect.element(field).toHaveValue('')
  await expect.element(field).toHaveFocus()
})

test('a line that was begun is gone on with after another meeting was looked at', async () => {
  root.render(<View />)
  const field = page.getByRole('textbox', { name: 'Something to bring' })
  await field.fill('Whether the')
  await list.getByRole('button', { name: 'Tue 4 Feb' }).click()
  await expect.element(field).not.toBeInTheDocument()
  await list.getByRole('button', { name: 'Tue 11 Mar' }).click()
  // The click must leave the caret behind the words that were kept, as ' tide' is to complete
  // 'Whether the'.
  await field.click()
  await userEvent.keyboard(' tide{Enter}')
  await expect.poll(() => entries.map(({ text }) => text)).toEqual(['Whether the tide'])
  await expect.element(field).toHaveValue('')
})

test('a note that waits is given a date by keyboard', async () => {
  entries = [note('old')]
  supervision.place.mockImplementation(async (_project, id, link) => {
    entries = [note(id, { supervision: link })]
    return entries[0] as DiaryEntry
  })
  root.render(<View />)
  await list.getByRole('button', { name: 'Earlier notes, no date' }).click()
  await button('Give it a date').click()
  await expect.element(page.getByRole('menuitem', { name: 'Tuesday 11 March' })).toHaveFocus()
  // The menu opens with the focus on 11 March, so a single press reaches 4 February. That day is
  // past, which is why the note is then linked with the part 'notes'.
  await userEvent.keyboard('{ArrowDown}{Enter}')
  await expect.element(page.getByText('Moved to Tuesday 4 February.')).toBeVisible()
  expect(entries[0]?.supervision).toEqual({ meeting_id: 'last', part: 'notes' })
  // No note waits for a date any more, so the view leaves that page for the next meeting.
  await expect.element(page.getByRole('heading', { name: 'Tuesday 11 March' })).toBeVisible()
})

test('the arrows lead through the calendar, from one month into the next', async () => {
  root.render(<View />)
  // The view reports a meeting only once meetings and diary are read, so from here on the day can
  // be focused.
  await expect.poll(() => document.querySelector('main')?.dataset.meeting).toBe('next')
  const day = (name: string) => button(name).element() as HTMLElement
  day('Tuesday 11 March, supervision (next)').focus()
  // Each press goes a week down: 18 March, 25 March, then 1 April, where the calendar has to turn
  // to the next month and take the focus along.
  await userEvent.keyboard('{ArrowDown}{ArrowDown}{ArrowDown}')
  await expect.element(button('Tuesday 1 April')).toHaveFocus()
  await userEvent.keyboard('{ArrowLeft}{Enter}')
  const dialog = page.getByRole('dialog', { name: 'A supervision' })
  await expect.element(dialog.getByLabelText('Day')).toHaveValue('2025-03-31')
  await userEvent.keyboard('{Escape}')
  await expect.element(button('Monday 31 March')).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await expect.element(dialog).toBeVisible()
  // The corner of the window lies outside the dialog's box, so this counts as a click beside it.
  // The focus has to return to the day just as it did after Escape.
  await userEvent.click(document.elementFromPoint(5, 5) as Element, { position: { x: 5, y: 5 } })
  await expect.element(dialog).not.toBeInTheDocument()
  await expect.element(button('Monday 31 March')).toHaveFocus()
})
