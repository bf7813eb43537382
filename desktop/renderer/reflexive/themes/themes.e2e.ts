/*
 * Follows one story through the running app: two codes become a theme, which is compared with
 * another, combined into it and given a reason. A restart in between makes sure that the outcome
 * is read from what was stored.
 */
import { expect } from 'vitest'
import { type Kelpwick, test } from '../../../testing/kelpwick'

/** Shows the themes of the worked example. */
async function openThemes({ page }: Kelpwick) {
  // The examples have to exist by now, as the id in the address is that of the first reflexive
  // study found.
  await page.evaluate(async () => {
    const studies = await window.kelpwick.project.list()
    const study = studies.find(({ method_type }) => method_type === 'reflexive_ta')
    location.hash = `#/projects/${study?.id}/studio?phase=themes`
  })
  await page.getByRole('button', { name: 'New theme' }).waitFor()
}

test('two themes that turn out to be one are so after a restart, with the reason', async ({
  kelpwick,
}) => {
  const { page } = kelpwick
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await page.evaluate(() => window.kelpwick.demo.createExamples())
  await openThemes(kelpwick)
  await page.getByLabel('Select code: Keeping it square').check()
  await page.getByLabel('Select code: A straight no').check()
  await button('New theme from these').click()
  // The keyboard types into whatever has the focus, so the concept has to have it first. Tab then
  // leads on to the name.
  await page.getByPlaceholder('What do these passages share?').and(page.locator(':focus')).waitFor()
  await page.keyboard.type('People like to be square with each other.')
  await page.keyboard.press('Tab')
  await page.keyboard.type('Squareness')

  await button('Compare them').click()
  await button('Combine into “Help that leaves you your hands”').click()
  await page.getByLabel('Why this change?').fill('It was the same refusal.')
  await button('Note it').click()
  await page.getByText('Noted on the theme and in your reflexive diary.').waitFor()

  await kelpwick.restart()
  await openThemes(kelpwick)
  // Taken from `kelpwick` again, not from the `page` of before the restart.
  const reasons = kelpwick.page.getByLabel('Analytic decisions for Help that leaves you your hands')
  expect(await reasons.innerText()).toMatch(/^Combined with Squareness.*It was the same refusal\.$/)
  expect(await kelpwick.page.getByRole('button', { name: 'Squareness', exact: true }).count()).toBe(
    0,
  )
})
