/*
 * Drives the date dialog in a browser page against a mocked API. One test sets a first date, the
 * other has a change refused and then removes the date; both look at what reaches setDeadline and
 * whether the dialog asks to be closed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../testing/api'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { StudyDateDialog } from './StudyDateDialog'

const { project } = api

const close = vi.fn()

beforeEach(() => {
  // Saving succeeds unless a test says otherwise.
  project.setDeadline.mockResolvedValue({ ok: true })
})

const open = (date: string | null, label: string | null) =>
  root.render(
    <StudyDateDialog projectId="tea" title="Tea" date={date} label={label} onClose={close} />,
  )
const button = (name: string) => page.getByRole('button', { name, exact: true })
const date = page.getByLabelText('Date', { exact: true })

test('a first date is named, seen in words and saved', async () => {
  open(null, null)
  await expect.element(page.getByLabelText('What is due')).toHaveFocus()
  await expect.element(button('Save date')).toBeDisabled()
  await expect.element(button('Remove date')).not.toBeInTheDocument()
  // The label field has the focus already, so the keys land there. The outer spaces must be gone
  // from the call checked below.
  await userEvent.keyboard(' Submission ')
  await date.fill('2020-03-04')
  await expect.element(page.getByText(/^Submission was .*2020$/)).toBeVisible()
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => close.mock.calls.length).toBe(1)
  expect(project.setDeadline.mock.calls).toEqual([['tea', '2020-03-04', 'Submission']])
})

test('a refused change stays open as it was typed, and a date is removed with its label', async () => {
  // Refuses one call only, so the removal at the end succeeds again.
  project.setDeadline.mockRejectedValueOnce(new Error('Choose a date.'))
  open('2020-03-04', 'Submission')
  await date.fill('2021-03-04')
  await button('Save date').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Choose a date.')
  await expect.element(date).toHaveValue('2021-03-04')
  // The dialog calls onClose after the awaited save, which a refusal never gets past.
  expect(close).not.toHaveBeenCalled()
  await button('Remove date').click()
  // The label goes as null too, although its field still holds “Submission”.
  expect(project.setDeadline).toHaveBeenLastCalledWith('tea', null, null)
})
