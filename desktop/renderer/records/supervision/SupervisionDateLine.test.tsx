/*
 * Renders the date line in a browser page against a mocked api, and drives its menu and date
 * dialog by mouse and keyboard. The meetings sit in one variable that the mocked read returns, so
 * a test that adds a meeting has to replace that variable for a later read to show it. A small
 * wrapper component holds the link, and the tests judge a choice by the words that the line then
 * shows.
 */
import { useState } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { SupervisionLink } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { api } from '../../../testing/api'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { useSupervision } from '../../study/useStored'
import { SupervisionDateLine } from './SupervisionDateLine'

const TODAY = '2025-03-04'

const meeting = (id: string, date: string): SupervisionMeeting => ({
  id,
  date,
  time: '',
  with: 'Ada',
  discussed: [],
  agreed: [],
  created_at: '',
  updated_at: '',
})

let stored: SupervisionMeeting[]

beforeEach(() => {
  stored = [meeting('last', '2025-02-04'), meeting('next', TODAY)]
  api.supervision.read.mockImplementation(async () => ({ version: 1, meetings: stored }))
  api.history.next.mockResolvedValue({ undo: null, redo: null })
})

function Line() {
  const meetings = useSupervision('tea').value?.meetings
  const [link, setLink] = useState<SupervisionLink>({ meeting_id: 'next', part: 'bring' })
  return (
    meetings && (
      <SupervisionDateLine
        projectId="tea"
        meetings={meetings}
        entries={[]}
        value={link}
        today={TODAY}
        onChange={setLink}
      />
    )
  )
}

const line = page.getByText(/^(For|Notes from) /)
/**
 * Matches the button only while it is collapsed, so finding it focused later also shows that its
 * menu has closed.
 */
const date = page.getByRole('button', { expanded: false })

test('the arrows choose another supervision, and the focus is back on its date', async () => {
  root.render(<Line />)
  await expect.element(line).toHaveTextContent('For Tuesday 4 March · today')
  await date.click()
  const menu = page.getByRole('menu', { name: 'Which supervision' })
  await expect.element(menu).toHaveFocus()
  await expect
    .element(menu.getByRole('menuitemradio', { checked: true }))
    .toHaveTextContent('Next · to bring')
  // The focus starts on the menu itself and not on an item, so it is the third press that reaches
  // the notes of the past meeting.
  await userEvent.keyboard('{ArrowDown}{ArrowDown}{ArrowDown}{Enter}')
  await expect.element(line).toHaveTextContent('Notes from Tuesday 4 February')
  await expect.element(date).toHaveFocus()
  await userEvent.keyboard('{Enter}{Escape}')
  await expect.element(menu).not.toBeInTheDocument()
  await expect.element(date).toHaveFocus()
})

test('a date that is set for a note takes it over, a past one as notes', async () => {
  api.supervision.add.mockImplementation(async (_project, { date, with: supervisor = '' }) => {
    // The new meeting is stored before the answer is given, so a read that follows finds it and
    // the line can name its day.
    stored = [{ ...meeting('new', date), with: supervisor }, ...stored]
    return { ...meeting('new', date), with: supervisor }
  })
  root.render(<Line />)
  await date.click()
  await page.getByRole('menuitemradio', { name: 'Another date' }).click()
  const dialog = page.getByRole('dialog', { name: 'A supervision' })
  await expect.element(dialog.getByLabelText('With')).toHaveValue('Ada')
  await expect.element(dialog.getByRole('button', { name: 'Set the date' })).toBeDisabled()
  await dialog.getByLabelText('Day').fill('2025-01-07')
  // Emptying the suggested name shows that an empty one is passed on as it is, and not filled in
  // again with Ada.
  await dialog.getByLabelText('With').fill('')
  await userEvent.keyboard('{Enter}')
  // 7 January lies before 4 March, so the new link gets the part 'notes' and the line no longer
  // starts with 'For'.
  await expect.element(line).toHaveTextContent('Notes from Tuesday 7 January')
  await expect.element(dialog).not.toBeInTheDocument()
  await expect.element(date).toHaveFocus()
  expect(api.supervision.add.mock.calls).toEqual([
    ['tea', { date: '2025-01-07', time: '', with: '' }],
  ])
})
