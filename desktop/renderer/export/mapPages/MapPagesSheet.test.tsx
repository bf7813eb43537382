/*
 * Runs the whole sheet in a browser against a mocked api, from the choices through the page count
 * to saving. The mocked map answers according to the request, so turning the pseudonym switch
 * really changes the words on the cards. The sheet is rendered anew before each test, with
 * original names.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { MapCard, MapPaperSource, MapRequest } from '../../../shared/paper/paper'
import { api } from '../../../testing/api'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { keepBusyFocus } from '../../frame/keepBusyFocus'
import type { MapPaperSnapshot } from '../../map/MapGraph'
import { loadExportAnonymised, saveExportAnonymised } from '../exportPreferences'
import { MapPagesSheet } from './MapPagesSheet'

/**
 * Called by map with the index, so the thirteen codes get the ids 0 to 12, each the same as its
 * node.
 */
const code = (text: string, place: number): MapCard => ({ id: `${place}`, node: `${place}`, text })

/** Thirteen codes, one more than a page holds. */
const mapOf = ({ anonymised }: MapRequest): MapPaperSource => ({
  ...{ map: 'reflexive', label: 'Themes map pages', study: 'Tea', title: 'Themes', anonymised },
  names: anonymised ? 'Pseudonyms applied' : 'Original names',
  items: Array(13)
    .fill(anonymised ? 'Mia' : 'Ada')
    .map(code),
  ...{ themes: [], labels: {}, itemWord: ['code', 'codes'], themeWord: ['theme', 'themes'] },
})

/**
 * Node 1 is that of the second code, which is where the arranged page finds its words and mark.
 */
const node = { id: '1', kind: 'code', x: 0, y: 0, w: 90, h: 30 } as const
const snapshot: MapPaperSnapshot = { nodes: [node], links: [], shape: 'cards', taken: '' }

const onClose = vi.fn()
const dialog = page.getByRole('dialog', { name: 'Print or save as PDF' })
const button = (name: string) => dialog.getByRole('button', { name, exact: true })

beforeEach(() => {
  localStorage.clear()
  // Clearing the storage is not enough: the choice is also kept in memory, where it comes before
  // the stored one and would last from one test into the next.
  saveExportAnonymised('tea', false)
  api.paper.map.mockImplementation(async (_project, request) => mapOf(request))
  const props = { projectId: 'tea', target: { map: 'reflexive' }, snapshot, onClose } as const
  root.render(<MapPagesSheet {...props} />)
})

test('each page is followed by its backs, and the map as arranged comes last', async () => {
  await dialog.getByRole('checkbox', { name: 'The map as arranged' }).click()
  // Thirteen cards at twelve to a page need two fronts, each with its back, which makes four. The
  // arranged map is the fifth.
  await expect.element(dialog.getByText('5 pages, A4')).toBeVisible()
  const sheets = [
    'Page 1 of 5: Not yet in a theme',
    'Page 2 of 5: Not yet in a theme, backs',
    'Page 3 of 5: Not yet in a theme',
    'Page 4 of 5: Not yet in a theme, backs',
    'Page 5 of 5: the map as arranged',
  ]
  // The part before the colon names the button in the preview, and the whole text names the sheet
  // drawn inside it.
  for (const name of sheets) {
    // Drawn once it comes into view.
    button(`${name.split(':')[0]}, larger`)
      .element()
      .scrollIntoView()
    await expect.element(dialog.getByRole('region', { name, exact: true })).toBeVisible()
  }
  // Without backs, two fronts and the arranged map are left, so three pages. One step smaller, all
  // thirteen cards fit on one page, so two.
  await button('None').click()
  await expect.element(dialog.getByText('3 pages, A4')).toBeVisible()
  await button('More, smaller').click()
  await expect.element(dialog.getByText('2 pages, A4')).toBeVisible()
})

test('pseudonyms take the old names off at once, and are those of every export', async () => {
  await expect.element(dialog.getByText('Ada').first()).toBeVisible()
  await dialog.getByRole('checkbox', { name: 'Use pseudonyms' }).click()
  // This check does not wait, unlike the one after it: the old name must be gone right after the
  // click, even if the new cards have not come yet.
  expect(dialog.element().textContent).not.toContain('Ada')
  await expect.element(dialog.getByText('Mia').first()).toBeVisible()
  expect(loadExportAnonymised('tea')).toBe(true)
})

test('Escape closes what is in front, and nothing while pages are being saved', async () => {
  onTestFinished(keepBusyFocus())
  // Four pages here, because the map as arranged is not ticked at first.
  await button('Page 1 of 4, larger').click()
  const viewer = page.getByRole('dialog', { name: 'Themes map pages' })
  await expect.element(viewer).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await expect.element(viewer).not.toBeInTheDocument()

  // Holds the resolve function of the pending save, so the test decides when saving ends and can
  // press Escape before that.
  let finish = (_reply: { output_path: string }) => {}
  api.paper.savePdf.mockReturnValue(
    new Promise((resolve) => {
      finish = resolve
    }),
  )
  await button('Save PDF').click()
  // Waits until the save has been asked for, so that the next Escape falls while the sheet is
  // busy.
  await expect.poll(() => api.paper.savePdf.mock.calls.length).toBe(1)
  await userEvent.keyboard('{Escape}')
  // Covers both presses so far: the first closed only the viewer, and the second had to do
  // nothing.
  expect(onClose).not.toHaveBeenCalled()
  finish({ output_path: '/exports/Themes map pages.pdf' })
  await expect.element(dialog.getByText('Saved as Themes map pages.pdf')).toBeVisible()
  // The button was disabled during the save, so the focus has to be back on it before the last
  // Escape, which then closes the sheet.
  await expect.element(button('Save PDF')).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  expect(onClose).toHaveBeenCalledOnce()
})
