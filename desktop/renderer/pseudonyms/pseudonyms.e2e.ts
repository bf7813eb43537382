/*
 * Takes one pseudonym through the running app: a line is corrected, a replacement is typed and
 * applied, the app is restarted, and the interview is read back. Nothing between the correction
 * and the pseudonym asks for a save, so applying has to work on the words as last typed.
 */
import { expect } from 'vitest'
import type { Kelpwick as Api } from '../../bridge/catalogue/catalogue'
import { test } from '../../testing/kelpwick'
import {
  bringShortInterview,
  openInterviewList,
  openShortInterview,
} from '../../testing/shortInterview'

declare const window: { kelpwick: Api }

test('a name is replaced beside the original words, and stays so after a restart', async ({
  kelpwick,
}) => {
  const { projectId, interviewIds } = await bringShortInterview(kelpwick)
  const button = (name: string) => kelpwick.page.getByRole('button', { name, exact: true })

  await openShortInterview(kelpwick)
  await kelpwick.page.getByLabel('Text for line 3', { exact: true }).fill('Morwenna knew.')
  await kelpwick.page.getByRole('link', { name: 'Interviews', exact: true }).click()
  await kelpwick.page.getByRole('link', { name: 'Pseudonyms', exact: true }).click()
  await kelpwick.page.getByLabel('In the interview').fill('Morwenna')
  await kelpwick.page.getByLabel('Replace with').fill('Jenifer')
  await kelpwick.page.keyboard.press('Enter')
  await kelpwick.page.getByText('Jenifer knew.').waitFor()
  await button('Apply pseudonyms to Interview 01').click()
  await kelpwick.page.getByText(/^Pseudonyms applied: /).waitFor()

  await kelpwick.restart()
  await openInterviewList(kelpwick)
  await kelpwick.page.getByRole('link', { name: 'Pseudonyms', exact: true }).click()
  await kelpwick.page.getByText('Pseudonymised with the list as it stands.').waitFor()
  // Read through the bridge inside the page, so the check is on what is stored rather than on what
  // a screen shows.
  const interview = await kelpwick.page.evaluate(
    ([project = '', id = '']) => window.kelpwick.transcript.load(project, id),
    [projectId, interviewIds[0]],
  )
  expect(interview.segments[2]).toMatchObject({
    text: 'Morwenna knew.',
    anonymised_text: 'Jenifer knew.',
  })
})
