/*
 * Runs the whole app in a browser page at the address of the help, and follows which section is
 * open while headers are pressed and the address changes. The state carries through the steps of
 * the one test, so their order matters.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { App } from '../App'
import '../frame/base.css'

const header = (name: string) => page.getByRole('button', { name, exact: true })
const opened = () =>
  [...document.querySelectorAll('main [aria-expanded="true"]')].map((button) =>
    button.textContent?.replace('−', '').trim(),
  )

beforeEach(() => {
  location.hash = '#/help'
  root.render(<App />)
})

test('one section at a time is open: the one pressed, or the one that the address names', async () => {
  await expect.poll(opened).toEqual(['Getting started'])
  location.hash = '#/help#privacy'
  await expect.poll(opened).toEqual(['Pseudonymisation and privacy'])
  await header('File formats').click()
  expect(opened()).toEqual(['File formats'])
  expect(location.hash).toBe('#/help#privacy')
  await page.getByRole('link', { name: 'Help' }).click()
  await expect.poll(() => location.hash).toBe('#/help')
  expect(opened()).toEqual(['File formats'])
  await header('File formats').click()
  expect(opened()).toEqual([])
  // Ids are matched by exact case, so this fragment names no section.
  location.hash = '#/help#Privacy'
  await expect.poll(opened).toEqual([])
})
