/*
 * Follows the keyboard focus through the code collection: `Manage` opens it, and returning to the
 * source has to give the focus back to that same button.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { api } from '../../../testing/api'
import { makeDocument } from '../../../testing/makeTurn'
import { openReflexiveStudio } from '../../../testing/openReflexiveStudio'

test('the way back from the codes to the interview ends where it began', async () => {
  api.transcript.load.mockResolvedValue(makeDocument({ text: 'The tea was cold.' }))
  openReflexiveStudio('code', { themes: [], codes: ['Home'] })
  const manage = page.getByRole('button', { name: 'Manage' })
  await manage.click()
  await expect.element(page.getByLabelText('Code label')).toHaveValue('Home')
  // The button can stand twice, in the bar and above the workbench.
  await page.getByRole('button', { name: 'Return to source' }).first().click()
  await expect.element(manage).toHaveFocus()
})
