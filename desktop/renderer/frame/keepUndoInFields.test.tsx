/*
 * Types into fields by keyboard and checks that undo changes nothing but the field that has the
 * focus.
 */
import { expect, onTestFinished, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { keepUndoInFields } from './keepUndoInFields'

test('undo at a button leaves what was written in a field as it is', async () => {
  onTestFinished(keepUndoInFields())
  root.render(
    <>
      <input aria-label="Name" />
      <button type="button">Delete</button>
    </>,
  )
  const name = page.getByLabelText('Name')
  await name.click()
  // Tab goes on to the button, so the undo is pressed where nothing can be typed.
  await userEvent.keyboard('Tea{Tab}{Control>}z{/Control}')
  await expect.element(page.getByRole('button')).toHaveFocus()
  expect((name.element() as HTMLInputElement).value).toBe('Tea')
})

test('undo in a field goes on into no other one', async () => {
  onTestFinished(keepUndoInFields())
  root.render(
    <>
      <input aria-label="Name" />
      <textarea aria-label="Memo" />
    </>,
  )
  const [name, memo] = [page.getByLabelText('Name'), page.getByLabelText('Memo')]
  await name.click()
  await userEvent.keyboard('Ada')
  await memo.click()
  // The first z takes Tea back. The second finds nothing left in Memo and would go on to Ada,
  // which was written before it.
  await userEvent.keyboard('Tea{Control>}zz{/Control}')
  await expect.element(memo).toHaveFocus()
  await expect.element(memo).toHaveValue('')
  await expect.element(name).toHaveValue('Ada')
  // The undo that was stopped has not cost Memo its redo.
  await userEvent.keyboard('{Control>}{Shift>}z{/Shift}{/Control}')
  await expect.element(memo).toHaveValue('Tea')
})
