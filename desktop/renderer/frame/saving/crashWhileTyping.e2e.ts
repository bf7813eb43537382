import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'
import { type Kelpwick, test } from '../../../testing/kelpwick'

async function openScreen({ page }: Kelpwick, screen: 'diary' | 'studio') {
  await page.evaluate(async (screen) => {
    const [study] = await window.kelpwick.project.list()
    location.hash = `#/projects/${study?.id}/${screen}`
  }, screen)
}

/** The words are in the study's files, whatever the page still holds. */
const isKept = ({ page }: Kelpwick, words: string) =>
  page.evaluate(async (words) => {
    const [study] = await window.kelpwick.project.list()
    const { text } = await window.kelpwick.studioNotes.get(study?.id ?? '', 'drafts')
    return text.includes(words)
  }, words)

test('what is being written when the power fails is offered again at the next start', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 40, extracts: 0, steps: 0, method: 'ipa' },
  })
  await kelpwick.start()
  const { keyboard } = kelpwick.page
  await openScreen(kelpwick, 'studio')
  await kelpwick.page.locator('[data-source-text]').nth(3).focus()
  await keyboard.press('l')
  await keyboard.type('Begins small')
  await expect.poll(() => isKept(kelpwick, 'Begins small')).toBe(true)
  await openScreen(kelpwick, 'diary')
  await kelpwick.page.getByRole('textbox', { name: 'Reflection' }).fill('I was late myself.')
  await expect.poll(() => isKept(kelpwick, 'late myself')).toBe(true)
  await kelpwick.crash()

  await kelpwick.start()
  await openScreen(kelpwick, 'diary')
  const { page } = kelpwick
  await page.getByText('Not saved yet', { exact: true }).waitFor()
  // Whoever keeps the window for it is led back to it, from wherever they are.
  await page.getByRole('link', { name: 'Welcome', exact: true }).click()
  kelpwick.answerBox('Keep writing')
  await page.close({ runBeforeUnload: true })
  expect(await page.getByRole('textbox', { name: 'Reflection' }).inputValue()).toBe(
    'I was late myself.',
  )
  await page.getByRole('button', { name: 'Save entry' }).click()
  await page.getByText('Entry saved.').waitFor()
  kelpwick.answerBox('Keep writing')
  await page.close({ runBeforeUnload: true })
  await page.getByRole('dialog', { name: /^Note on/ }).waitFor()
  await page.keyboard.type(', and late')
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: /note: Begins small, and late$/ }).waitFor()
  await expect.poll(() => isKept(kelpwick, 'small')).toBe(false)
})
