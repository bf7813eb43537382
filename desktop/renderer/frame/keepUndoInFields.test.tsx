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
  await userEvent.keyboard('Tea{Tab}{Control>}z{/Control}')
  await expect.element(page.getByRole('button')).toHaveFocus()
  expect((name.element() as HTMLInputElement).value).toBe('Tea')
})
