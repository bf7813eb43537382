import { expect } from 'vitest'
import { makeStudyIn } from '../../../tools/study/makeStudyIn'
import type { Kelpwick as Api } from '../../bridge/catalogue/catalogue'
import { test } from '../../testing/kelpwick'

declare const window: { kelpwick: Api }

test('a name is replaced beside the original words, and stays so after a restart', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  const size = { interviews: 1, turns: 12, extracts: 0, steps: 0 }
  const { projectId, interviewIds } = makeStudyIn(kelpwick.dataFolder, size)
  await kelpwick.start()
  const button = (name: string) => kelpwick.page.getByRole('button', { name, exact: true })
  const open = async () => {
    await kelpwick.page.getByRole('link', { name: 'Projects', exact: true }).click()
    await kelpwick.page.getByRole('link', { name: /Second starts/ }).click()
    await kelpwick.page.getByRole('link', { name: 'Interviews', exact: true }).click()
  }

  await open()
  await button('Edit transcript').click()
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
  await open()
  await kelpwick.page.getByRole('link', { name: 'Pseudonyms', exact: true }).click()
  await kelpwick.page.getByText('Pseudonymised with the list as it stands.').waitFor()
  const interview = await kelpwick.page.evaluate(
    ([project = '', id = '']) => window.kelpwick.transcript.load(project, id),
    [projectId, interviewIds[0]],
  )
  expect(interview.segments[2]).toMatchObject({
    text: 'Morwenna knew.',
    anonymised_text: 'Jenifer knew.',
  })
})
