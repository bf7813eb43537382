/*
 * Drives the maker through its host by roles, names, keys and pointer events. Before each test the
 * host is rendered and the maker opened on a short-haired token without a cover; a test that needs
 * another start opens it again over the first. What was kept is read from the `onUse` mock, and a
 * finished close is seen by the dialog leaving the page.
 */
import { flushSync } from 'react-dom'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { HoverPopover } from '../frame/menus/HoverPopover'
import { openTokenMaker } from './openTokenMaker'
import { TokenMakerHost } from './TokenMakerHost'

/**
 * Results are compared as whole strings, so the fields must stand in the order in which the maker
 * writes them. Without extras the end reads `also=;top=sage`.
 */
const made = (hair: string, cover: string, also = '') =>
  `made:1;tone=3;hair=${hair};hairColour=brown;cover=${cover};coverColour=blue;also=${also};top=sage`

const onUse = vi.fn<(token: string) => Promise<void>>()

beforeEach(async () => {
  // The reset also drops calls and one-time answers left by the test before.
  onUse.mockReset().mockResolvedValue()
  // Flushed at once, so the host's layout effect has connected it before `open` asks for a maker.
  flushSync(() => root.render(<TokenMakerHost />))
  await open(made('short', 'none'))
})
const dialog = () => page.getByRole('dialog', { name: 'Make your own' })
const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
const open = async (start: string) => {
  openTokenMaker({ start, onUse })
  // Focus on this tab shows that the panel has loaded and has been given its place, so a test may
  // press or measure straight away.
  await expect.element(page.getByRole('tab', { name: 'Skin' })).toHaveFocus()
}

/**
 * Makes a single choice and returns the token that was kept. Waiting for the dialog to go lets a
 * test call this twice in a row, and `lastCall` then picks the newer result.
 */
async function keptAfter(start: string, tab: string, choice: string) {
  await open(start)
  await page.getByRole('tab', { name: tab }).click()
  await press(choice)
  await press('Use this token')
  await expect.element(dialog()).not.toBeInTheDocument()
  return onUse.mock.lastCall?.[0]
}

test('a new hair takes off a headscarf, but not a beanie', async () => {
  expect(await keptAfter(made('none', 'headscarf'), 'Hair', 'Long')).toBe(made('long', 'none'))
  expect(await keptAfter(made('none', 'beanie'), 'Hair', 'Long')).toBe(made('long', 'beanie'))
})

test('a preset is handed back as the made token it equals', async () => {
  // Nothing is changed after opening, yet a `made:` string comes back, because the panel writes
  // its token from the parts and not from the start it was given.
  await open('participant-avatar-07')
  await press('Use this token')
  await expect.poll(() => onUse.mock.lastCall?.[0]).toMatch(/^made:1;tone=3;hair=short.*glasses/)
})

test('a full token refuses one more thing, and says why', async () => {
  // Nine extras and a headscarf leave no room for a necklace, while taking away the flower frees
  // enough.
  const extras = 'glasses,beard,aid,freckles,earrings,headphones,flower,headband,bowtie'
  await open(made('short', 'headscarf', extras))
  await page.getByRole('tab', { name: 'Extras' }).click()
  const necklace = page.getByRole('button', { name: 'Necklace' })
  await expect.element(necklace).toHaveAttribute('aria-disabled', 'true')
  await expect.element(necklace).toHaveAccessibleDescription(/Take something away first/)
  await expect.element(page.getByText('Take something away first')).toBeVisible()
  await press('A flower')
  await expect.element(necklace).not.toHaveAttribute('aria-disabled')
  // The note is rendered the whole time and only its visibility changes, so looking for its
  // absence would fail.
  await expect.element(page.getByText('Take something away first')).not.toBeVisible()
})

test('a token that could not be kept stays, with the reason', async () => {
  // Fails once only; the second press meets the resolved answer set before each test.
  onUse.mockRejectedValueOnce(new Error('The disk is full.'))
  await press('Use this token')
  await expect.element(page.getByRole('alert')).toHaveTextContent('The disk is full.')
  await press('Use this token')
  await expect.element(dialog()).not.toBeInTheDocument()
})

test('Escape closes the maker from any of its controls, and keeps nothing', async () => {
  // Changes the token first, so that there is something to lose, and leaves Escape to travel up
  // from a control deep inside the panel.
  await page.getByRole('radio', { name: 'Skin tone: deep, warm' }).click()
  await userEvent.keyboard('{Escape}')
  await expect.element(dialog()).not.toBeInTheDocument()
  expect(onUse).not.toHaveBeenCalled()
})

test('the focus returns to what opened the choices, when a press in the maker has closed them', async () => {
  flushSync(() =>
    root.render(
      <>
        <HoverPopover label="Change avatar" trigger="Ann" hoverOpens={false}>
          <button type="button" onClick={() => openTokenMaker({ onUse })}>
            Make another
          </button>
        </HoverPopover>
        <TokenMakerHost />
      </>,
    ),
  )
  await press('Change avatar')
  await press('Make another')
  await press('Surprise me')
  // The press on “Surprise me” was outside the popover and closed it, taking the opener along. The
  // focus therefore has to go to the popover's trigger.
  await expect.element(page.getByRole('button', { name: 'Make another' })).not.toBeInTheDocument()
  await press('Use this token')
  await expect.element(page.getByRole('button', { name: 'Change avatar' })).toHaveFocus()
})

test('arrow keys move the maker, but never out of reach', async () => {
  const panel = dialog().element() as HTMLElement
  const before = panel.offsetLeft
  const handle = page.getByRole('button', { name: /Move the maker/ }).element() as HTMLElement
  handle.focus()
  await userEvent.keyboard('{ArrowRight}')
  expect(panel.offsetLeft).toBe(before + 24)
  await userEvent.keyboard(`{Shift>}${'{ArrowLeft}'.repeat(30)}${'{ArrowUp}'.repeat(10)}{/Shift}`)
  // Pushed far to the left and up, the panel stops with its right edge at 96 and its top at 8, so
  // part of the title bar can still be grabbed.
  expect([panel.offsetLeft + panel.offsetWidth, panel.offsetTop]).toEqual([96, 8])
})

test('the title bar drags the maker, also by its handle', async () => {
  const panel = dialog().element() as HTMLElement
  const pointer = (type: string, on: EventTarget, clientX: number) =>
    on.dispatchEvent(new PointerEvent(type, { clientX, clientY: 50, button: 0, bubbles: true }))
  for (const held of [page.getByText('Make your own'), page.getByLabelText(/Move the maker/)]) {
    const before = panel.offsetLeft
    pointer('pointerdown', held.element(), 300)
    pointer('pointermove', document.body, 330)
    pointer('pointerup', document.body, 330)
    // This move comes after the release and must not count: the panel stays 30 pixels from where
    // it began, not 100.
    pointer('pointermove', document.body, 400)
    await expect.poll(() => panel.offsetLeft).toBe(before + 30)
  }
})
