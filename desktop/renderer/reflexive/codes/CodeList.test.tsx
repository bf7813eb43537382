import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { openReflexiveStudio } from '../../../testing/openReflexiveStudio'

test('when a code leaves for those far below with its first theme, the keyboard goes on in the list', async () => {
  const gathered = Array.from({ length: 90 }, (_, index) => `Code ${index}`)
  openReflexiveStudio('themes', {
    themes: [makeReflexiveTheme({ id: 'home', name: 'Home', codeIds: gathered })],
    codes: [...gathered, 'Moving'],
  })
  const add = page.getByRole('button', { name: 'Add Moving to Home' })
  await add.click()
  await expect.element(add).not.toBeInTheDocument()
  await expect.element(page.getByLabelText('Select code: Code 0', { exact: true })).toHaveFocus()
})
