/*
 * Drives the themes stage in a browser against a mocked api, with a fresh studio of two themes
 * before each test. Tests act through roles and labels as a person would, then look at the page,
 * at the calls the api got or at the state that `file` gives. Storing and drawing take time, so
 * most expectations wait for their outcome. An answer of the api that a test changes has to be set
 * before the press that needs it.
 */
import { beforeEach, expect, onTestFinished, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { ReflexiveState } from '../../../shared/reflexive/reflexiveState'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeCode } from '../../../testing/makeCode'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { openReflexiveStudio } from '../../../testing/openReflexiveStudio'
import { clearPage } from '../../../testing/pageRoot'
import { confirmQuestions } from '../../frame/dialogs/confirmDialog'

/**
 * A function, as each call has to give the state as it is by then and not as it was at the start.
 */
let file: () => ReflexiveState
/**
 * Goes by the present name: a renamed theme is found under its new name only, and an empty string
 * finds one without a name.
 */
const theme = (name: string) => file().themes.find((theme) => theme.name === name)

beforeEach(() => {
  // Home is open at the start, so tests can write in its name at once. Its passage `gone` is none
  // of the annotations below, which the test of combining relies on.
  file = openReflexiveStudio('themes', {
    themes: [
      makeReflexiveTheme({
        id: 'home',
        name: 'Home',
        status: 'included',
        codeIds: ['Rent'],
        evidenceIds: ['gone'],
      }),
      makeReflexiveTheme({
        id: 'work',
        name: 'Work',
        relations: [{ targetId: 'home', label: 'explains' }],
      }),
    ],
    codes: ['Rent', 'Moving'],
    annotations: ['one', 'two'].map((id) =>
      makeAnnotation({ id, quote: `Words of ${id}.`, transcript_id: 'i1', code_ids: ['Rent'] }),
    ),
  })
})

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const field = (name: string) => page.getByRole('textbox', { name, exact: true })
/**
 * Here a part of the button's name is enough, while `button` wants the whole of a name given as a
 * string.
 */
const card = (name: string) =>
  page.getByRole('article').filter({ has: page.getByRole('button', { name }) })

test('a theme that gets another name stays in the findings, in sight, and is asked about', async () => {
  // On its way from Home to Belonging the name no longer matches this search, yet the card must
  // not vanish under the one who types.
  await userEvent.fill(page.getByRole('searchbox', { name: 'Find a theme' }), 'home')
  await field('Theme name').click()
  // One press for each letter leaves the name empty for a moment, and that must not cost the theme
  // its place among the included ones.
  for (const _letter of 'Home') await userEvent.keyboard('{Backspace}')
  await userEvent.keyboard('Belonging')
  await expect.element(field('Theme name')).toHaveValue('Belonging')
  await userEvent.clear(page.getByRole('searchbox', { name: 'Find a theme' }))
  await button('Work').click()
  await expect.poll(() => theme('Belonging')?.status).toBe('included')

  await button('Belonging').click()
  const why = field('Why this change?')
  // The question names what the theme was called before the typing began, not one of the shortened
  // names in between.
  await expect.element(why).toHaveAttribute('placeholder', 'Renamed from Home. What led you there?')
})

test('nobody is asked any more about a change that was undone', async () => {
  await button('More actions for Home').click()
  await page.getByRole('menuitem', { name: 'Archive' }).click()
  await expect.element(field('Why this change?')).toBeVisible()
  // The mocked undo changes no theme by itself, so the question has to go by what the history
  // answers from here on.
  const step = { id: 'step', at: '', label: 'Archive theme', undone: true }
  api.history.list.mockResolvedValue({ entries: [step] })
  api.history.undo.mockResolvedValue({ label: step.label, files: [] })
  await button('Undo').click()
  await expect.element(field('Why this change?')).not.toBeInTheDocument()
})

test('a reason waits until it is stored, and is stored once', async () => {
  await button('More actions for Home').click()
  await page.getByRole('menuitem', { name: 'Archive' }).click()
  await userEvent.fill(field('Why this change?'), 'It was two ideas.')
  // The first call fails and later ones succeed, so the same button can be pressed twice with
  // different outcomes.
  api.diary.add.mockRejectedValueOnce(new Error('The disk is full.')).mockResolvedValue({} as never)
  await button('Note it').click()
  await expect.element(page.getByText('The disk is full.')).toBeVisible()
  await expect.element(field('Why this change?')).toHaveValue('It was two ideas.')
  await button('Note it').click()
  await expect.element(page.getByText(/Noted on the theme/)).toBeVisible()
  await expect.element(field('Why this change?')).not.toBeInTheDocument()
  await expect.element(page.getByText('The disk is full.')).not.toBeInTheDocument()
  // Arrays have to be of equal length here, so this also shows that the failed attempt left no
  // decision of its own.
  expect(theme('Home')?.decisions).toMatchObject([{ kind: 'archive', text: 'It was two ideas.' }])
  // One call that failed and one that went through.
  expect(api.diary.add).toHaveBeenCalledTimes(2)
})

test('a reason is in the diary once, however often one presses', async () => {
  await button('More actions for Home').click()
  await page.getByRole('menuitem', { name: 'Archive' }).click()
  await userEvent.fill(field('Why this change?'), 'It was two ideas.')
  // Keeps the diary's answer back until `store` is called, so that the second press falls while
  // the first is still being stored.
  let store = () => {}
  api.diary.add.mockReturnValue(new Promise((resolve) => (store = () => resolve({} as never))))
  await button('Note it').click()
  // Without this wait the second press could come before the first has reached the diary.
  await expect.poll(() => api.diary.add.mock.calls.length).toBe(1)
  await button('Note it').click()
  store()
  await expect.element(field('Why this change?')).not.toBeInTheDocument()
  // Counted only after the question has gone, when a second call would have been made.
  expect(api.diary.add).toHaveBeenCalledTimes(1)
})

test('a theme stays in the findings when one looks into another window before its new name', async () => {
  await field('Theme name').click()
  for (const _letter of 'Home') await userEvent.keyboard('{Backspace}')
  // The field keeps its place while its window is left.
  const name = field('Theme name').element()
  // Sent by hand, as the field stays the active element when its window is left. They bubble
  // because React listens for them at the root.
  name.dispatchEvent(new FocusEvent('focusout', { bubbles: true }))
  name.dispatchEvent(new FocusEvent('focusin', { bubbles: true }))
  await userEvent.keyboard('Belonging')
  // Now the field is really left, which ends the renaming.
  await userEvent.keyboard('{Tab}')
  await expect.poll(() => theme('Belonging')?.status).toBe('included')
  await expect
    .element(field('Why this change?'))
    .toHaveAttribute('placeholder', 'Renamed from Home. What led you there?')
})

test('a reason that was begun is still there after another theme has changed', async () => {
  await button('More actions for Home').click()
  await page.getByRole('menuitem', { name: 'Archive' }).click()
  await userEvent.fill(field('Why this change?'), 'It was two')
  await button('Work').click()
  await field('Theme name').fill('Labour')
  await userEvent.keyboard('{Tab}')
  const why = field('Why this change?')
  await expect.element(why).toHaveAttribute('placeholder', 'Renamed from Work. What led you there?')
  // The draft belongs to the question about Home and must not show up under the one about Work.
  await expect.element(why).toHaveValue('')
  await page.getByLabelText('Archived themes').click()
  await expect.element(why).toHaveValue('It was two')
})

test('a reason that was begun is still there when one comes back to the studio', async () => {
  await button('More actions for Home').click()
  await page.getByRole('menuitem', { name: 'Archive' }).click()
  await userEvent.fill(field('Why this change?'), 'It was two')
  await clearPage()
  // Starts from the themes that the first studio left behind. The begun reason was never noted, so
  // it isn't among their decisions.
  openReflexiveStudio('themes', file())
  await page.getByLabelText('Archived themes').click()
  await expect.element(field('Why this change?')).toHaveValue('It was two')
  await button('Not now').click()
  // `dispatchEvent` gives false when a listener cancels the event. True means that a reason put
  // off with “Not now” no longer keeps the window from closing.
  expect(dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(true)
})

test('a theme that is back in use is not asked why it was archived', async () => {
  const menu = button('More actions for Home')
  await menu.click()
  await page.getByRole('menuitem', { name: 'Archive' }).click()
  // Has to be seen first, or its absence at the end would prove nothing.
  await expect.element(field('Why this change?')).toBeVisible()
  await menu.click()
  await page.getByRole('menuitem', { name: 'Restore' }).click()
  await expect.element(page.getByText('Theme restored.')).toBeVisible()
  await expect.element(field('Why this change?')).not.toBeInTheDocument()
})

test('asking again how two themes are related keeps the wording there was', async () => {
  await button('Work').click()
  await button('More actions for Work').click()
  await page.getByRole('menuitem', { name: 'Relate to…' }).click()
  await page.getByRole('menuitem', { name: 'Home' }).click()
  const wording = page.getByRole('dialog').getByRole('textbox')
  // The wording is filled in because it differs from the default one, for which the prompt starts
  // empty.
  await expect.element(wording).toHaveValue('explains')
  // Escape answers the prompt with null, and `relate` then returns without storing anything.
  await userEvent.keyboard('{Escape}')
  expect(theme('Work')?.relations).toEqual([{ targetId: 'home', label: 'explains' }])
})

test('a theme with a passage that has left the study can be combined without it', async () => {
  await button('More actions for Home').click()
  await page.getByRole('menuitem', { name: 'Combine into…' }).click()
  await page.getByRole('menuitem', { name: 'Work' }).click()
  // Work had no codes and takes over Rent. `gone` is in neither the codes nor the annotations, so
  // it is left behind.
  await expect.poll(() => theme('Work')).toMatchObject({ codeIds: ['Rent'], evidenceIds: [] })
  // The archived theme keeps its own evidence as it was, the missing passage included.
  expect(theme('Home')).toMatchObject({ archived: true, evidenceIds: ['gone'] })
})

test('when its last relation is removed, the keyboard goes on at the theme', async () => {
  await button('Work').click()
  // The pressed button disappears with the relation, so the focus needs another place to go.
  await button('Remove the link explains to Home').click()
  await expect.poll(() => theme('Work')?.relations).toEqual([])
  await expect.element(button('Close Work')).toHaveFocus()
})

test('when two themes with the same codes are to stay apart, the keyboard goes on at the theme', async () => {
  // After these steps both themes hold Rent and Moving, which brings up the offer that “Keep both”
  // declines.
  await button('Add Moving to Home').click()
  await button('Work').click()
  await button('Add Rent to Work').click()
  await button('Add Moving to Work').click()
  await button('Keep both').click()
  await expect.element(button('Close Work')).toHaveFocus()
})

test('after a code was added to the open theme, the keyboard goes on at that code', async () => {
  await button('Add Moving to Home').click()
  // The pattern wants the name to begin with Moving, which leaves out buttons such as “Add Moving
  // to Home”.
  await expect.element(button(/^Moving/)).toHaveFocus()
})

test('codes are ticked, added to the open theme, and split off again', async () => {
  await page.getByLabelText('Select code: Moving').click()
  await button('Add to “Home”').click()
  await expect.element(page.getByText('Added “Moving” to “Home”.')).toBeVisible()
  // Adding codes to a theme clears the ticks, so Moving has to be ticked again before it can be
  // split off.
  await page.getByLabelText('Select code: Moving').click()
  await button('Split into a new theme').click()
  // In the order of the themes: Home is back to Rent, Work is still empty, and the new theme comes
  // last with Moving.
  await expect
    .poll(() => file().themes.map(({ codeIds }) => codeIds))
    .toEqual([['Rent'], [], ['Moving']])
  await expect
    .element(card('Close unnamed theme').getByLabelText('Why this change?'))
    .toHaveAttribute('placeholder', 'Split from Home. What led you there?')
})

test('a code that was merged into another one is no longer ticked', async () => {
  await page.getByLabelText('Select code: Rent').click()
  await page.getByLabelText('Select code: Moving').click()
  await button(/^Rent/).click()
  await button('Edit code…').click()
  await page.getByText('Code history and organisation').click()
  await page.getByLabelText('Merge code into').selectOptions('Moving')
  // The list changes only within the merge, as both codes must still be there to be ticked and
  // chosen before it.
  api.codebook.merge.mockImplementation(async () => {
    api.codebook.list.mockResolvedValue([makeCode({ id: 'Moving', name: 'Moving' })])
    return { ok: true } as const
  })
  await button('Merge codes').click()
  await expect.element(page.getByText('Codes merged, with their theme links.')).toBeVisible()
  // Two were ticked; the tick of Rent went with the code.
  await expect.element(page.getByText('1 code ticked')).toBeVisible()
  await button('New theme from these').click()
  await expect.poll(() => theme('')?.codeIds).toEqual(['Moving'])
})

test('ticks stay but for those of the codes that go into a new theme, and come back when it can’t be made', async () => {
  const box = (code: string) => page.getByLabelText(`Select code: ${code}`)
  await box('Rent').click()
  await button('New theme').click()
  await expect.element(box('Rent')).toBeChecked()

  // Only the next save fails, which is the one for the theme made of Rent.
  api.reflexive.save.mockRejectedValueOnce(new Error('The disk is full.'))
  await button('New theme from these').click()
  // Ticked after the failing attempt began: when Rent's tick comes back, it has to join this one
  // and not replace it.
  await box('Moving').click()
  await expect.element(box('Rent')).toBeChecked()
  await expect.element(box('Moving')).toBeChecked()
})

test('after a code was split, the keyboard is where Undo takes that back', async () => {
  await button(/^Rent/).click()
  await button('Edit code…').click()
  await expect.element(field('Code label')).toHaveFocus()
  await page.getByText('Code history and organisation').click()
  await page.getByText('Split this code').click()
  await userEvent.fill(field('Split code name'), 'Debt')
  await page.getByRole('checkbox', { name: /Words of one/ }).click()
  const debt = makeCode({ id: 'Debt', name: 'Debt' })
  api.codebook.split.mockImplementation(async () => {
    api.codebook.list.mockResolvedValue([makeCode({ id: 'Rent', name: 'Rent' }), debt])
    return debt
  })
  await button('Move 1 passage to new code').click()
  await expect.element(page.getByRole('heading', { name: 'Debt' })).toBeVisible()
  // Polled, as the active element is a plain value that doesn't wait by itself as a locator does.
  await expect.poll(() => document.activeElement?.tagName).toBe('SUMMARY')
})

test('once the last archived theme is deleted, the others are listed again', async () => {
  // Says yes to the question before deleting as soon as it is shown. What `connect` returns runs
  // when the test ends, so later tests aren't answered for.
  onTestFinished(confirmQuestions.connect(() => confirmQuestions.shown()?.answer(true)))
  await button('More actions for Home').click()
  await page.getByRole('menuitem', { name: 'Archive' }).click()
  await page.getByLabelText('Archived themes').click()
  // Only archived themes are listed now, so deleting Home would leave the list empty if it stayed
  // that way.
  await expect.element(button('Work')).not.toBeInTheDocument()
  await button('More actions for Home').click()
  await page.getByRole('menuitem', { name: 'Delete' }).click()
  // Deleting selects the first theme that is left, so Work is not just listed but open.
  await expect.element(button('Close Work')).toBeVisible()
  await expect.element(page.getByLabelText('Archived themes')).not.toBeInTheDocument()
  expect(theme('Home')).toBeUndefined()
})
