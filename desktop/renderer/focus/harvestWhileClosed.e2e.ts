/*
 * Ages a running session by three days in storage, restarts the application and expects one jar in
 * the history under the day the session ran out.
 */
import { expect } from 'vitest'
import { test } from '../../testing/kelpwick'

test('a session that runs out while the application is closed is found harvested, on its own day', async ({
  kelpwick,
}) => {
  // Reads `kelpwick.page` at each call, so it also serves after the restart.
  const button = (name: string) => kelpwick.page.getByRole('button', { name })
  await button('Focus Harvest').click()
  await button('25 min').click()
  await kelpwick.page.getByRole('progressbar').waitFor()

  // Three days pass, which this window doesn't notice.
  const day = await kelpwick.page.evaluate(() => {
    // The ticks of the running view ask this clock: left going, it would let this window harvest
    // the session before the restart.
    Date.now = () => 0
    const key = 'kw-focus-harvest'
    const record = JSON.parse(localStorage.getItem(key) ?? '')
    record.live.startedAt -= 3 * 24 * 60 * 60_000
    localStorage.setItem(key, JSON.stringify(record))
    const due = new Date(record.live.startedAt + 25 * 60_000)
    return due.toLocaleDateString(undefined, { weekday: 'long', day: 'numeric', month: 'long' })
  })
  await kelpwick.restart()
  await button('Focus Harvest').click()
  await button('Open the hive').click()
  const history = kelpwick.page.getByRole('region', { name: 'Harvest history' })
  await history.getByText('1 jar · 25 m · 1 session').waitFor()
  expect(await history.textContent()).toContain(day)
  expect(await kelpwick.page.getByRole('progressbar').count()).toBe(0)
})
