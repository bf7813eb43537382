import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'
import type { MethodType } from '../../../shared/study/methodTypes'
import { answerLate } from '../../../testing/answerLate'
import { type Kelpwick, test } from '../../../testing/kelpwick'

async function bringStudy(kelpwick: Kelpwick, method: MethodType): Promise<void> {
  await kelpwick.quit()
  const size = { interviews: 1, turns: 20, extracts: 0, steps: 0 }
  makeStudyIn(kelpwick.dataFolder, { ...size, method })
  await kelpwick.start()
}

const go = (page: Page, name: string) => page.getByRole('link', { name, exact: true }).click()

async function openStudy(page: Page): Promise<void> {
  await go(page, 'Projects')
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('heading', { name: 'Study at a glance' }).waitFor()
}

/** Everything that is stored of passages. */
const passages = (page: Page) =>
  page.evaluate(async () => {
    const [study] = await window.kelpwick.project.list()
    return window.kelpwick.annotations.list(study?.id ?? '')
  })

test('a note that was deleted stays deleted, though the window is closed on its field', async ({
  kelpwick,
}) => {
  await bringStudy(kelpwick, 'general')
  const { page } = kelpwick
  await openStudy(page)
  await go(page, 'Analysis')
  await page.locator('[data-find-text]').nth(1).press('Enter')
  await page.getByText('Add note', { exact: true }).click()
  await page.keyboard.type('Says it twice.')
  await page.getByRole('button', { name: 'Save', exact: true }).click()
  const note = () => kelpwick.page.getByLabel('Descriptive note for turn 2', { exact: true })
  await note().fill('')
  await page.getByText('Saved', { exact: true }).waitFor()
  await kelpwick.closeWindow()

  await kelpwick.start()
  await openStudy(kelpwick.page)
  await go(kelpwick.page, 'Analysis')
  await kelpwick.page.locator('[data-find-text]').nth(1).waitFor()
  expect(await note().count()).toBe(0)
  expect(await passages(kelpwick.page)).toEqual([])
})

test('all that waits its turn is done before the window closes', async ({ kelpwick }) => {
  await bringStudy(kelpwick, 'ipa')
  const { page } = kelpwick
  await openStudy(page)
  await go(page, 'Analysis')
  await page.locator('[data-find-text]').nth(0).focus()
  await answerLate(kelpwick, async () => {
    for (const key of 'qqqq') {
      await page.keyboard.press(key)
      await page.keyboard.press('ArrowDown')
    }
    await kelpwick.closeWindow()
  })
  await kelpwick.start()
  expect(await passages(kelpwick.page)).toHaveLength(4)
})

const FIELDS: [what: string, open: (page: Page) => Promise<void>, label: string][] = [
  [
    'your name',
    async (page) => {
      await go(page, 'Settings')
      await go(page, 'You')
    },
    'Your name',
  ],
  [
    'what is known of a participant',
    async (page) => {
      await openStudy(page)
      await page.getByRole('button', { name: /^(Add|Edit) details/ }).click()
    },
    'Participant details',
  ],
  [
    'the label of a cover',
    async (page) => {
      await openStudy(page)
      await page.getByRole('button', { name: /^Change cover/ }).click()
    },
    'Label',
  ],
  [
    'the name of an interview',
    async (page) => {
      await openStudy(page)
      await page.getByRole('button', { name: /^Rename/ }).click()
    },
    'Interview name',
  ],
]

test('what stands in a field is stored, though the window is closed on it', async ({
  kelpwick,
}) => {
  await bringStudy(kelpwick, 'ipa')
  for (const [what, open, label] of FIELDS) {
    const field = () => kelpwick.page.getByLabel(label, { exact: true })
    await open(kelpwick.page)
    await field().fill('Ruth')
    await kelpwick.closeWindow()
    await kelpwick.start()
    await open(kelpwick.page)
    await expect.poll(() => field().inputValue(), { message: what }).toBe('Ruth')
  }
})
