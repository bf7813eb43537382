/*
 * Drives the list of codes in a browser as a user would, through a studio opened on its themes
 * with made-up codes. The tests hold that rows keep their place while the bar for ticked codes
 * comes and goes, that a double click ticks just once, that a notice does not cover that bar, and
 * that focus stays in the list when a row goes elsewhere. Rows further down are polled for before
 * they are measured, as they may be drawn later.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { openReflexiveStudio } from '../../../testing/openReflexiveStudio'

test('wherever one ticks in the list, no row moves away', async () => {
  const codes = Array.from({ length: 30 }, (_, index) => `Code ${index}`)
  openReflexiveStudio('themes', {
    themes: [makeReflexiveTheme({ id: 'home', name: 'Home', codeIds: codes })],
    codes,
  })
  // Exact, as 'Code 2' would otherwise match 'Code 20' to 'Code 29' as well.
  const box = (code: string) => page.getByLabelText(`Select code: ${code}`, { exact: true })
  const topOf = (code: string) => box(code).element().getBoundingClientRect().top
  await expect.element(box('Code 0')).toBeVisible()
  for (const last of ['Code 9', 'Code 29']) {
    await expect.poll(() => box(last).query()).not.toBeNull()
    box(last).element().scrollIntoView({ block: 'end' })
    // Measured after the scrolling, so that a difference later on can only come from ticking or
    // clearing.
    const before = topOf(last)
    await box(last).click()
    await expect.element(page.getByText('1 code ticked')).toBeVisible()
    expect(topOf(last)).toBe(before)
    // By keyboard: for a moment, a press would be meant for the row below.
    const clear = page.getByRole('button', { name: 'Clear' }).element() as HTMLElement
    clear.focus()
    await userEvent.keyboard('{Enter}')
    await expect.element(page.getByText('1 code ticked')).not.toBeInTheDocument()
    expect(topOf(last)).toBe(before)
  }
})

test('a code that is clicked twice is ticked, and the next one too', async () => {
  openReflexiveStudio('themes', { themes: [], codes: ['Moving', 'Rent'] })
  for (const code of ['Moving', 'Rent']) {
    const box = page.getByLabelText(`Select code: ${code}`)
    // The second click of the pair has a detail of 2, which the checkbox in CodeRow passes over.
    // Without that, the code would end up unticked.
    await box.dblClick()
    await expect.element(box).toBeChecked()
  }
  // Rent was clicked last and has the focus. A click made by the space bar has a detail of 0, so
  // it counts and takes the tick back.
  await userEvent.keyboard(' ')
  await expect.element(page.getByLabelText('Select code: Rent')).not.toBeChecked()
})

test('what was just done is told beside what can be done with ticked codes, not over it', async () => {
  const codes = Array.from({ length: 30 }, (_, index) => `Code ${index}`)
  openReflexiveStudio('themes', {
    themes: [makeReflexiveTheme({ id: 'home', name: 'Home', codeIds: codes.slice(1) })],
    codes,
  })
  await page.getByRole('button', { name: 'Add Code 0 to Home' }).click()
  const notice = page.getByText('Added “Code 0” to “Home”.')
  await expect.element(notice).toBeVisible()
  const box = page.getByLabelText('Select code: Code 20')
  await expect.poll(() => box.query()).not.toBeNull()
  box.element().scrollIntoView({ block: 'center' })
  await box.click()
  const bar = page.getByText('1 code ticked')
  await expect.element(bar).toBeVisible()
  const below = () => notice.element().parentElement?.getBoundingClientRect().bottom
  // The lower edge of the notice's box may touch the top of the bar, but not go beyond it.
  expect(below()).toBeLessThanOrEqual(bar.element().getBoundingClientRect().top)
})

test('when a code leaves for those far below with its first theme, the keyboard goes on in the list', async () => {
  const gathered = Array.from({ length: 90 }, (_, index) => `Code ${index}`)
  openReflexiveStudio('themes', {
    themes: [makeReflexiveTheme({ id: 'home', name: 'Home', codeIds: gathered })],
    codes: [...gathered, 'Moving'],
  })
  const add = page.getByRole('button', { name: 'Add Moving to Home' })
  await add.click()
  await expect.element(add).not.toBeInTheDocument()
  // Moving was the one code without a theme. Once it has gone to the others, the first of the
  // gathered codes is the next row to take the focus.
  await expect.element(page.getByLabelText('Select code: Code 0', { exact: true })).toHaveFocus()
})
