/*
 * Stops the reading of the log, sends three requests that fail and so write into it, then checks
 * that a further request is still answered, with no project left behind.
 */
import { expect } from 'vitest'
import { test } from '../../testing/kelpwick'

test('the application goes on when nobody reads its log any more', async ({ kelpwick }) => {
  kelpwick.stopReadingLog()
  const projects = await kelpwick.page.evaluate(async () => {
    const { project } = window.kelpwick
    // Each of these writes into the log.
    const unusable = { title: 5 } as never
    for (let time = 0; time < 3; time++) await project.create(unusable).catch(() => undefined)
    return project.list()
  })
  expect(projects).toEqual([])
})
