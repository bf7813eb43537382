/*
 * Drives the category map in the running app: codes and categories are made, linked, related,
 * renamed and parted, then moved, tidied, put back and looked at again after a restart. Positions
 * are read as pixels on the page, so the helpers wait for the map to stop moving before they
 * measure or drag. The steps of the test build on each other, and the study made at the start
 * serves to the end.
 */
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { type Kelpwick, test } from '../../../testing/kelpwick'

const node = ({ page }: Kelpwick, name: string) => page.getByRole('button', { name, exact: true })

async function middleOf(element: Locator): Promise<[x: number, y: number]> {
  // An element without a box counts as lying at 0, 0. Halves are rounded: x 10 with width 25 gives
  // 22.5, so 23.
  const { x = 0, y = 0, width = 0, height = 0 } = (await element.boundingBox()) ?? {}
  return [Math.round(x + width / 2), Math.round(y + height / 2)]
}

/** What is read of the map once that has come to rest: on a busy computer it takes a while. */
async function atRest({ page }: Kelpwick, read: () => Promise<number[]>): Promise<number[]> {
  let last = await read()
  const isSame = async () => {
    await page.waitForTimeout(600)
    // The earlier reading is put aside before `last` is overwritten. Rest means that two readings
    // 600 ms apart are equal in every number, and the later one is what the caller gets.
    const before = last
    last = await read()
    return last.every((way, at) => way === before[at])
  }
  await expect.poll(isSame).toBe(true)
  return last
}

async function drag(kelpwick: Kelpwick, from: Locator, to: Locator | [x: number, y: number]) {
  const { mouse } = kelpwick.page
  // The source has to be still first, or the press could land where it no longer is. The target is
  // measured only after the press, and the move is made in 8 steps so that the page sees a drag
  // and not one jump.
  await atRest(kelpwick, () => middleOf(from))
  await mouse.move(...(await middleOf(from)))
  await mouse.down()
  await mouse.move(...(Array.isArray(to) ? to : await middleOf(to)), { steps: 8 })
  await mouse.up()
}

/** How codes and a category stand to each other, in pixels. */
async function arrangement(kelpwick: Kelpwick): Promise<number[]> {
  // Everything is measured from Tea, so shifting the whole map changes nothing, though a change of
  // scale does. With Tea at 100, 50 and Quiet at 130, 90, Quiet adds 30 and 40. Three others give
  // six numbers, in the order of `others`.
  const [x, y] = await middleOf(node(kelpwick, 'Code: Tea'))
  const others = ['Category: Leaving', 'Code: Quiet', 'Code: Keys']
  const places = await Promise.all(others.map((name) => middleOf(node(kelpwick, name))))
  return places.flatMap(([otherX, otherY]) => [otherX - x, otherY - y])
}

async function openMap({ page }: Kelpwick) {
  await page.evaluate(async () => {
    // Takes the first study listed, which is enough as the test makes just one.
    const [study] = await window.kelpwick.project.list()
    location.hash = `#/projects/${study?.id}/studio?phase=organise`
  })
  const map = page.getByRole('switch', { name: 'Map view' })
  // The switch is clicked only when it is off, since a click on an open map would close it. That
  // lets the same helper serve before and after the restart.
  if ((await map.getAttribute('aria-checked')) === 'false') await map.click()
  await page.getByRole('application').waitFor()
}

async function answer({ page }: Kelpwick, question: string, words: string) {
  const dialog = page.getByRole('dialog', { name: question })
  await dialog.getByRole('textbox').fill(words)
  await page.keyboard.press('Enter')
  // Waiting until the dialog has gone keeps the next step from acting while it is still in the
  // way.
  await dialog.waitFor({ state: 'detached' })
}

test('categories are arranged, related and taken apart on their map, which stays as it was left', async ({
  kelpwick,
}) => {
  const { page } = kelpwick
  await page.evaluate(async () => {
    const { project, codebook } = window.kelpwick
    const { id } = await project.create({ title: 'Last days', method_type: 'grounded_theory' })
    // Added one after another, so the codes are created in this order.
    for (const name of ['Quiet', 'Keys', 'Tea']) await codebook.add(id, { name })
  })
  await openMap(kelpwick)
  for (const name of ['Leaving', 'Staying']) {
    await page.getByRole('button', { name: 'New category' }).click()
    await answer(kelpwick, 'Name a category', name)
    await node(kelpwick, `Category: ${name}`).waitFor()
  }
  const [leaving, staying] = [
    node(kelpwick, 'Category: Leaving'),
    node(kelpwick, 'Category: Staying'),
  ]
  await drag(kelpwick, node(kelpwick, 'Code: Quiet'), leaving)
  await leaving.getByText('1 code').waitFor()

  // Nothing of the studio is in reach there, but what it asks.
  await page.getByRole('button', { name: 'Expand map' }).click()
  const apart = async () => {
    const [[x, y], [otherX, otherY]] = [await middleOf(leaving), await middleOf(staying)]
    return [Math.round(Math.hypot(otherX - x, otherY - y))]
  }
  // The distance is taken before the drag because dropping one category on another asks for a
  // relation and should not leave them lying together.
  const [before = 0] = await atRest(kelpwick, apart)
  await drag(kelpwick, leaving, staying)
  await answer(kelpwick, 'How does Leaving relate to Staying?', 'makes room for')
  // It is back, or further off where the words need it.
  expect((await atRest(kelpwick, apart))[0]).toBeGreaterThanOrEqual(before - 1)
  await page.getByRole('button', { name: 'Leaving makes room for Staying', exact: true }).click()
  await answer(kelpwick, 'Rename this relationship', 'ends')
  await page.getByRole('button', { name: 'Leaving ends Staying', exact: true }).hover()
  await page.getByRole('button', { name: 'Remove the link Leaving ends Staying' }).click()
  await page.getByText('2 categories · 0 relationships').waitFor()
  await page.keyboard.press('Escape')

  const [x, y] = await middleOf(page.getByRole('application'))
  // Tea is dropped 200 pixels below the middle of the map, a place of its own choosing, so that
  // tidying has something to move.
  await drag(kelpwick, node(kelpwick, 'Code: Tea'), [x, y + 200])
  await page.getByRole('button', { name: 'Fit' }).click()
  const arranged = await atRest(kelpwick, () => arrangement(kelpwick))
  await page.getByRole('button', { name: 'Tidy' }).click()
  // More than 20 pixels in at least one number shows that tidying moved something. After the undo,
  // and again after the restart, less than 3 pixels of drift is accepted.
  expect(await changeSince(arranged)).toBeGreaterThan(20)
  await page.getByRole('button', { name: 'Undo layout' }).click()
  expect(await changeSince(arranged)).toBeLessThan(3)
  // The restart must wait for this, or the layout might not be stored yet.
  await page.getByText('Saved', { exact: true }).waitFor()

  await kelpwick.restart()
  await openMap(kelpwick)
  await node(kelpwick, 'Code: Tea').waitFor()
  expect(await changeSince(arranged)).toBeLessThan(3)

  async function changeSince(before: number[]) {
    const now = await atRest(kelpwick, () => arrangement(kelpwick))
    // The largest single shift decides. From 30, 40 to 31, 15 the shifts are 1 and 25, so the
    // answer is 25.
    return Math.max(...now.map((way, at) => Math.abs(way - (before[at] ?? 0))))
  }
})
