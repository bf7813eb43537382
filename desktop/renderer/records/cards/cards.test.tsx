/*
 * Drives the codebook and themes screens in a browser page against a mocked api, to check unsaved
 * drafts, focus, deletion, merging and the linking of themes. A test opens a screen for project
 * `tea`, acts through roles and labels as a user would, and then looks at the page, the mock calls
 * or `cardDrafts`. That store is module state which outlives a screen, so it is emptied of this
 * project's drafts after each test. The records set in `beforeEach` are the common start, and a
 * test that needs other answers sets them before the step that asks for them.
 */
import type { ReactNode } from 'react'
import { HashRouter, Route, Routes } from 'react-router'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { LegacyTheme } from '../../../shared/coding/codes'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeCode } from '../../../testing/makeCode'
import { clearPage, root } from '../../../testing/pageRoot'
import { ConfirmHost } from '../../frame/dialogs/ConfirmHost'
import { removeDraftsOf } from '../../frame/saving/Drafts'
import { CodebookScreen } from '../codebook/CodebookScreen'
import { ThemesScreen } from '../themes/ThemesScreen'
import { cardDrafts } from './useCardDraft'

/**
 * The name serves as the id too, so one word fits the button label, the draft key and the expected
 * call.
 */
const makeTheme = (name: string): LegacyTheme => ({
  ...{ id: name, name, description: '', memo: '', color: '' },
  ...{ created_at: '', updated_at: '' },
})

const codes = ['Home', 'Sea', 'Work'].map((name) => makeCode({ id: name, name }))

/**
 * The hash has to be set before rendering, since `HashRouter` takes `projectId` from it.
 * `ConfirmHost` stands beside the routes for the questions that a merge or a deletion asks.
 */
function open(screen: ReactNode) {
  location.hash = '/projects/tea'
  root.render(
    <HashRouter>
      <Routes>
        <Route path="/projects/:projectId" element={screen} />
      </Routes>
      <ConfirmHost />
    </HashRouter>,
  )
}

/**
 * Without `exact`, a name also matches as a part of a longer one, so `Delete` would take `Delete
 * code` as well.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })

// One passage carries Home and the theme Tide. Sea and Work are carried by none, and no code links
// to a theme.
beforeEach(() => {
  api.codebook.list.mockResolvedValue(codes)
  api.annotations.list.mockResolvedValue([makeAnnotation({ code_ids: ['Home'], theme: 'Tide' })])
  api.themes.list.mockResolvedValue([makeTheme('Tide'), makeTheme('Wind')])
})

// A draft left behind would make the next test begin with a card that is already touched.
afterEach(() => removeDraftsOf('tea'))

test('a half-written definition stays with its card until it is saved or cancelled', async () => {
  open(<CodebookScreen />)
  // Answers with the patch laid over the code, so the record that comes back holds what was sent.
  api.codebook.update.mockImplementation(async (_project, _id, patch) => ({
    ...makeCode({ id: 'Home', name: 'Home' }),
    ...patch,
  }))
  await userEvent.click(button('Open Home'))
  await userEvent.fill(page.getByLabelText('Short definition'), 'Where one')
  // At most one card is open, so this closes Home while its draft stays in the store.
  await userEvent.click(button('Open Sea'))
  await expect.element(page.getByText('Not saved yet')).toBeVisible()
  await userEvent.click(button('Open Home'))
  await expect.element(page.getByLabelText('Short definition')).toHaveValue('Where one')
  await userEvent.click(button('Save changes'))
  // Closing a card gives the focus back to its button. Waiting for that also makes sure the save
  // is through before the calls are counted.
  await expect.element(button('Open Home')).toHaveFocus()
  // Only the changed field is sent. A theme that was not touched does not turn up in the patch.
  expect(api.codebook.update).toHaveBeenCalledExactlyOnceWith('tea', 'Home', {
    short_definition: 'Where one',
  })

  await userEvent.click(button('Open Home'))
  await userEvent.fill(page.getByLabelText('Researcher memo'), 'No')
  await userEvent.click(button('Cancel'))
  await expect.element(page.getByText('Not saved yet')).not.toBeInTheDocument()
  // Cancelling takes the key away and does not leave an empty draft, which would still count as
  // touched.
  expect(cardDrafts.keys('tea:')).toEqual([])
})

test('a second press on the bin leaves the way back to a theme as it was', async () => {
  open(<ThemesScreen />)
  // Does nothing until the api is called. From then on it ends the request, which stays pending so
  // that the second press falls into it.
  let remove = () => {}
  api.themes.remove.mockImplementation(
    () =>
      new Promise((resolve) => {
        remove = () => resolve({ ok: true })
      }),
  )
  await userEvent.click(button('Open Tide'))
  await expect.element(page.getByText('0 codes · 1 passage')).toBeVisible()
  await userEvent.click(button('Delete'))
  await userEvent.click(button('Delete'))
  expect(api.themes.remove).toHaveBeenCalledOnce()
  remove()
  await expect.element(page.getByText('“Tide” deleted.', { exact: false })).toBeVisible()
  await expect.element(button('Open Wind')).toHaveFocus()
})

test('a code that passages have is not deleted, but merged, and comes back with Undo', async () => {
  open(<CodebookScreen />)
  await userEvent.click(button('Open Home'))
  await userEvent.click(button('Delete'))
  // Home has one passage, so the deletion is refused before any question is asked.
  await expect.element(page.getByRole('alert')).toHaveTextContent('"Home" is applied to 1 extract.')

  api.codebook.merge.mockResolvedValue({ ok: true })
  // The Undo button is expected to send this `undoId`, so that it takes back this very merge.
  api.history.next.mockResolvedValue({
    undo: 'Merge codes and links',
    undoId: 'merged',
    redo: null,
  })
  api.history.undo.mockResolvedValue({ label: 'Merge codes and links', files: [] })
  // Written before the merge, to show below that the draft outlives the card.
  await userEvent.fill(page.getByLabelText('Short definition'), 'Where one')
  const merge = page.getByLabelText('Merge Home into')
  ;(merge.element() as HTMLElement).focus()
  // An arrow leads to the list of all, and merges into none of them yet.
  await userEvent.keyboard('{ArrowDown}')
  expect(page.getByRole('alertdialog').elements()).toEqual([])
  await userEvent.keyboard('{Escape}')
  // A letter finds one by its name, which is asked about.
  await userEvent.keyboard('s')
  await userEvent.click(button('Merge codes'))
  await expect.element(page.getByText('“Home” merged into “Sea”.')).toBeVisible()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
  await userEvent.click(button('Undo'))
  await expect.poll(() => api.history.undo.mock.calls).toEqual([['tea', 'merged']])
  expect(cardDrafts.get('tea:Home')).toEqual({ short_definition: 'Where one' })

  // The shortcut is a second way to undo, hence two calls in all.
  await userEvent.keyboard('{Control>}z{/Control}')
  await expect.element(page.getByText('Undone: Merge codes and links')).toBeVisible()
  expect(api.history.undo).toHaveBeenCalledTimes(2)
})

test('what was written on the card of a code that is gone holds nothing once the screen is left', async () => {
  open(<CodebookScreen />)
  await userEvent.click(button('Open Home'))
  await userEvent.fill(page.getByLabelText('Short definition'), 'Where one')
  // No code or theme has the id `undone`, while `Wind` is a theme. The codebook has to spare
  // drafts of themes too, since both kinds share the store.
  cardDrafts.set('tea:undone', { name: 'Tide' })
  cardDrafts.set('tea:Wind', { memo: 'North' })
  // Taking the screen off the page runs the cleanup that drops drafts of records that are gone.
  await clearPage()
  expect(cardDrafts.keys('tea:')).toEqual(['tea:Home', 'tea:Wind'])
})

test('a code finds its theme whatever its case, or makes it, and the theme shows what was coded', async () => {
  open(<CodebookScreen />)
  api.codebook.update.mockImplementation(async (_project, id, patch) => ({
    ...makeCode({ id, name: id }),
    ...patch,
  }))
  api.themes.add.mockImplementation(async (_project, { name }) => makeTheme(name))
  // ` tide` is trimmed and matches the stored `Tide` in another case, so nothing is added. `Rain`
  // matches none and is made first.
  for (const [code, theme] of [
    ['Home', ' tide'],
    ['Sea', 'Rain'],
  ]) {
    await userEvent.click(button(`Open ${code}`))
    await userEvent.fill(page.getByRole('combobox', { name: 'Linked theme' }), theme ?? '')
    await userEvent.click(button('Save changes'))
    // The next card is opened only after this save has ended, which keeps the calls in order.
    await expect.element(button(`Open ${code}`)).toHaveFocus()
  }
  expect(api.codebook.update.mock.calls).toEqual([
    ['tea', 'Home', { linked_theme: 'Tide' }],
    ['tea', 'Sea', { linked_theme: 'Rain' }],
  ])
  expect(api.themes.add.mock.calls).toEqual([['tea', { name: 'Rain' }]])

  // Now Home links to Wind, while its passage still names Tide itself. The passage has to show
  // under Wind by way of its code.
  api.codebook.list.mockResolvedValue([{ ...makeCode({ id: 'Home' }), linked_theme: 'Wind' }])
  await clearPage()
  open(<ThemesScreen />)
  await userEvent.click(button('Open Wind'))
  await expect.element(page.getByText('1 code · 1 passage')).toBeVisible()
  await expect
    .element(page.getByRole('region', { name: 'Home' }).getByRole('blockquote'))
    .toBeVisible()
})
