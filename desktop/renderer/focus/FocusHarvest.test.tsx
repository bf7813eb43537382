/*
 * Runs the whole focus page in a browser against a record in localStorage. Storage is emptied
 * before each test; some tests then put a record there before the page opens, so that a session is
 * already under way or the data is damaged. Buttons are pressed as a user would, and both the page
 * and the stored record are read afterwards. Saving the picture goes to a mocked api.
 */
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { api } from '../../testing/api'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { FocusHarvest } from './FocusHarvest'
import { loadFocusHarvest } from './focusHarvestRecord'
import { startSession } from './focusSession'
import { changeHarvest } from './useFocusHarvest'

const MINUTE = 60_000
const button = (name: string) => page.getByRole('button', { name, exact: true })
const region = (name: string) => page.getByRole('region', { name })

beforeEach(() => localStorage.clear())

/**
 * The given fields are spread last, so a test can replace the version as well.
 */
const keep = (record: object) =>
  localStorage.setItem('kw-focus-harvest', JSON.stringify({ version: 1, ...record }))

/**
 * A session is aged by moving its start into the past: 50 planned minutes begun 49 minutes ago
 * leave one to go.
 */
const running = (plannedMinutes: number, minutesAgo: number) => ({
  startedAt: Date.now() - minutesAgo * MINUTE,
  plannedMinutes,
})

const open = () =>
  root.render(
    <MemoryRouter>
      <FocusHarvest />
    </MemoryRouter>,
  )

test('a session runs, pauses and ends early without a jar', async () => {
  open()
  await expect.element(page.getByText('The hive is quiet.')).toBeVisible()
  await button('Custom').click()
  await page.getByLabelText('Custom session length in minutes').fill('24')
  await expect.element(page.getByText('no jar — the minutes count')).toBeVisible()
  await button('Start harvesting').click()
  await expect.element(page.getByRole('timer')).toHaveTextContent('left of 24 minutes')
  await button('Pause').click()
  await expect.element(page.getByRole('timer')).toHaveAccessibleName(/paused$/)
  await button('End session').click()
  await expect.element(button('Start harvesting')).toBeVisible()
  expect(region('Focus session').query()).not.toHaveTextContent('Harvest complete')
  // Ending early still adds the session to the record, only without jars.
  expect(loadFocusHarvest()).toMatchObject({ live: null, sessions: [{ jars: 0 }] })
})

test('a session whose time is up when it is ended, a moment before the clock looks, is a harvest', async () => {
  keep({ live: running(50, 49) })
  open()
  await expect.element(button('End session')).toBeVisible()
  // The bare element is taken because its click() runs at once, while a locator's click is
  // asynchronous and would give the page's timer a chance to act first.
  const end = button('End session').element() as HTMLButtonElement
  // Bound before the spy is set: the mock would otherwise call itself without end.
  const now = Date.now.bind(Date)
  // Pressed in one go, before the clock of the page can look.
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => now() + MINUTE + 400)
  end.click()
  clock.mockRestore()
  await expect
    .element(region('Focus session'))
    .toHaveTextContent('Harvest complete · 🍯 +2 jars · 50 focused minutes')
  // The page opens with 25 minutes chosen, so a pressed 50 shows that the length follows the
  // completed session.
  await expect.element(button('50 min')).toHaveAttribute('aria-pressed', 'true')
  await expect.element(region('Today')).toHaveTextContent('2 jars')
  expect(loadFocusHarvest().sessions).toMatchObject([{ jars: 2, focusedMinutes: 50 }])
})

test('a harvest is not announced again when a session started elsewhere ends early', async () => {
  // 0.01 of a minute is left, so the session runs out within 600 ms of being stored.
  keep({ live: running(25, 24.99) })
  open()
  await expect.element(region('Focus session')).toHaveTextContent('Harvest complete')
  // Starts the session through the record and not through the page's button, so the old
  // celebration has to be cleared by the live session alone.
  changeHarvest((record, now) => startSession(record, 50, now))
  await button('End session').click()
  await expect.element(button('Start harvesting')).toBeVisible()
  expect(region('Focus session').query()).not.toHaveTextContent('Harvest complete')
})

test('of a record that was damaged, every whole session is kept', async () => {
  const endedAt = Date.now()
  const session = { startedAt: endedAt, endedAt, plannedMinutes: 25, focusedMinutes: 25, jars: 1 }
  // The unreadable start costs only the live session. Of the list, the null and the entry with
  // jars as text are dropped, and the first entry stays but loses its unknown mood.
  keep({
    version: 3,
    live: { startedAt: 'yesterday', plannedMinutes: 25 },
    sessions: [null, { ...session, mood: 'calm' }, { ...session, jars: '1' }],
  })
  expect(loadFocusHarvest()).toEqual({ version: 1, live: null, sessions: [session] })
  // JSON that breaks off in the middle gives an empty list instead of an error.
  localStorage.setItem('kw-focus-harvest', '{"sessions":[')
  expect(loadFocusHarvest().sessions).toEqual([])
})

test('the card is saved as a picture, and a failure is told', async () => {
  open()
  api.focus.saveImage.mockResolvedValueOnce({ output_path: '/home/ada/March.png' })
  await button('Save image…').click()
  await expect.element(page.getByRole('status')).toHaveTextContent('Saved to /home/ada/March.png')
  const [picture, name] = api.focus.saveImage.mock.calls[0] ?? []
  // Decoding the bytes proves that they are a real picture, and gives its true size.
  const { width, height } = await createImageBitmap(new Blob([picture as Uint8Array<ArrayBuffer>]))
  expect([width, height]).toEqual([1080, 1080])
  expect(name).toMatch(/^Kelpwick Focus Harvest \w+ \d{4}$/)

  api.focus.saveImage.mockRejectedValueOnce(new Error('ENOSPC: no space left on device'))
  await button('Save image…').click()
  await expect.element(page.getByRole('status')).toHaveTextContent('run out of space')
})
