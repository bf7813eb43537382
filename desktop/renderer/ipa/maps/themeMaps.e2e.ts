/*
 * Drives the running app through one statement's move between personal themes, from the map of its
 * interview to the map of all. The helpers open a map and drag with the real mouse. The steps
 * build on each other: the move, its reason in the diary, undo and redo, and then the group map
 * before and after a restart.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { makeStudyIn } from '../../../../tools/study/makeStudyIn'
import { type Kelpwick, test } from '../../../testing/kelpwick'

async function openMap({ page }: Kelpwick, phase: string) {
  await page.evaluate(async () => {
    const [study] = await window.kelpwick.project.list()
    location.hash = `#/projects/${study?.id}/studio`
  })
  await page.getByRole('button', { name: phase, exact: true }).click()
  const groups = page.getByRole('button', { name: 'Build group themes' })
  if (phase === 'Group themes') await groups.click()
  const map = page.getByRole('switch', { name: 'Map view' })
  // Clicked only when off, since a click on a map that is already showing would close it.
  if ((await map.getAttribute('aria-checked')) === 'false') await map.click()
  await page.getByRole('application').waitFor()
}

async function drag({ page }: Kelpwick, node: Locator, target: Locator) {
  // Once it has come to rest.
  await node.hover()
  const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {}
  await page.mouse.down()
  // Several steps send moves along the way, not just one at the target.
  await page.mouse.move(x + width / 2, y + height / 2, { steps: 8 })
  await page.mouse.up()
}

test('a statement is moved on the map of its interview, with a reason, and stands there on the map of all', async ({
  kelpwick,
}) => {
  // The app is down while its data folder is filled, and reads the new study when it starts.
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, {
    ...{ interviews: 1, turns: 60, extracts: 40, steps: 0, method: 'ipa' },
  })
  await kelpwick.start()
  await openMap(kelpwick, 'Personal themes')
  const { page } = kelpwick
  const themes = page.locator('[data-map-kind=pet]')
  const details = page.getByRole('complementary', { name: 'Map details' })
  const heading = details.getByRole('heading', { level: 2 })
  const [first = '', second = ''] = (await themes.evaluateAll((all) =>
    all.map((one) => one.getAttribute('data-map-node')),
  )) as string[]
  const theme = (id: string) => page.locator(`[data-map-node="${id}"]`)
  await theme(first).click()
  const statement = page.locator(`[data-map-parent="${first}"]`).first()
  const words = (await statement.innerText()).split('\n').at(-1) ?? ''
  // Both ends of the drag must be in the window, as the mouse goes by window coordinates.
  await page.getByRole('button', { name: 'Fit', exact: true }).click()
  await drag(kelpwick, statement, theme(second))

  // A locator looks anew each time it is used, so the same one serves again after the undo and
  // redo.
  const moved = page.locator(`[data-map-parent="${second}"]`).filter({ hasText: words })
  await moved.waitFor()
  // Another choice doesn't change what the reason is for.
  await details.getByRole('button', { name: '‹ All themes' }).click()
  await details.getByLabel('Why this move?').last().fill('Both are about mornings')
  await details.getByRole('button', { name: 'Note it' }).click()
  await details.getByText('Kept in the diary, beside the move.').waitFor()
  const entries = await page.evaluate(async () => {
    const [study] = await window.kelpwick.project.list()
    return window.kelpwick.diary.list(study?.id ?? '')
  })
  expect(entries.map(({ title }) => title)).toContain(`Why this move: “${words}”`)

  await details.getByRole('button', { name: 'Undo move' }).click()
  await details.getByText('Move undone.').waitFor()
  // Which is a move as well.
  await page.keyboard.press('Control+z')
  await page.getByText(/^Undone: /).waitFor()
  await theme(second).click()
  await moved.waitFor()
  const name = await heading.innerText()

  await openMap(kelpwick, 'Group themes')
  // On the map of all, the node id of a personal theme has "pet:" before the id used on the
  // interview's map.
  const there = page.locator(`[data-map-node="pet:${second}"]`)
  await there.focus()
  await page.keyboard.press('Enter')
  await expect.poll(() => heading.innerText()).toBe(name)
  await details.getByRole('list', { name: 'Statements in this view' }).getByText(words).waitFor()
  await kelpwick.restart()

  await openMap(kelpwick, 'Group themes')
  // The page is taken from kelpwick again, because the one held above belongs to the app before
  // its restart. No theme is clicked here, so the heading shows that the open branch was kept.
  await expect.poll(() => kelpwick.page.getByRole('heading', { name }).count()).toBe(1)
})
