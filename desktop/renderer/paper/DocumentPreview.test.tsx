/*
 * Draws the preview in a browser page with a mocked paper source, and checks what is seen against
 * how often the source was asked for. The tests cover the switch between real names and
 * pseudonyms, a problem in place of the pages, the recovery from one, and the viewer for every
 * page. `show` renders into the same root each time, so a second call changes the props of the
 * preview that is already there.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { DEFAULT_EXPORT_STYLE } from '../../shared/export/exportStyle'
import type { DocumentRequest, PaperSource } from '../../shared/paper/paper'
import { api } from '../../testing/api'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { layReply } from '../study/layReply'
import { DocumentPreview } from './DocumentPreview'
import type { PaperStyle } from './document/documentModel'

/**
 * The title differs with the names, so the drawn page itself tells which of the two sources it
 * came from.
 */
const quotations = (anonymised: boolean): PaperSource => ({
  ...{ variant: 'quotes', label: 'Saved quotations', anonymised, data: [] },
  description: {
    ...{ title: anonymised ? 'Ada’s tides' : 'Zoe’s tides', kind: '', study: '' },
    names: anonymised ? 'Pseudonyms applied' : 'Original names',
    ...{ pictures: {}, details: [] },
  },
})
const request = (anonymised: boolean): DocumentRequest => ({
  ...{ kind: 'study', study: { kind: 'quotebank' }, anonymised },
})
const show = (anonymised: boolean, style: Partial<PaperStyle> = {}) =>
  root.render(
    <DocumentPreview
      projectId="tides"
      request={request(anonymised)}
      style={{ ...DEFAULT_EXPORT_STYLE, ...style }}
      kind="saved quotations"
    />,
  )
const shown = (title: string) => page.getByText(title, { exact: true })

test('pages with real names are gone as soon as pseudonyms are asked for', async () => {
  api.paper.source.mockImplementation(async (_project, asked) =>
    quotations('anonymised' in asked && asked.anonymised),
  )
  show(false)
  await expect.element(shown('Zoe’s tides')).toBeVisible()
  await expect
    .element(page.getByRole('img'))
    .toHaveAccessibleName('How the saved quotations will look: 2 pages, its first 2 pages shown')
  // A new style lays out the source that is already here: the pages go from 2 to 1 and the count
  // of requests stays at 1.
  show(false, { wordStyle: 'plain' })
  await expect.element(page.getByText('1 page, A4', { exact: true })).toBeVisible()
  expect(api.paper.source).toHaveBeenCalledTimes(1)

  show(true)
  await expect.element(page.getByText('Drawing the pages…')).toBeVisible()
  // `query` looks once and does not wait, so the real name has to be gone by the time the drawing
  // line is seen.
  expect(shown('Zoe’s tides').query()).toBeNull()
  // Switching to and fro ends on pseudonyms. Each of the two requests is answered from one call,
  // hence 2 in all.
  for (const anonymised of [false, true, false, true]) show(anonymised)
  await expect.element(shown('Ada’s tides')).toBeVisible()
  expect(api.paper.source).toHaveBeenCalledTimes(2)
})

test('what is in the way of a document stands in place of its pages', async () => {
  api.paper.source.mockResolvedValue({ problem: 'Line 7 was edited in /tmp/tides.json.' })
  show(true)
  // The path in the problem is not shown as it came: `/tmp/tides.json` reads as a file on this
  // Mac.
  await expect
    .element(page.getByRole('status'))
    .toHaveTextContent('Line 7 was edited in a file on this Mac')
  expect(page.getByRole('button', { name: 'See every page' }).query()).toBeNull()
})

test('once it is mended, its pages are there', async () => {
  api.paper.source.mockResolvedValueOnce({ problem: 'Review a quotation first.' })
  show(false)
  await expect.element(page.getByText('Review a quotation first.')).toBeVisible()
  // The good answer has to be in place before the reply is laid, since that reply is what makes
  // the preview ask again. There is no second `show` here.
  api.paper.source.mockResolvedValue(quotations(false))
  layReply('annotations.remove', { ok: true }, ['tides', 'quotation'])
  await expect.element(shown('Zoe’s tides')).toBeVisible()
  expect(api.paper.source).toHaveBeenCalledTimes(2)
})

test('every page can be looked at, and Escape closes nothing else', async () => {
  api.paper.source.mockResolvedValue(quotations(false))
  show(false)
  const open = page.getByRole('button', { name: 'See every page' })
  await open.click()
  const viewer = page.getByRole('dialog', { name: 'Saved quotations' })
  await expect.element(viewer.getByRole('region', { name: 'Page 2 of 2' })).toBeVisible()
  // The key is sent to the viewer itself and bubbles up from there. Afterwards the focus must be
  // back on the button that opened it.
  viewer.element().dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
  await expect.element(viewer).not.toBeInTheDocument()
  await expect.element(open).toHaveFocus()
})
