/*
 * Disables a focused button, as work in progress would, and checks where the focus is once it is
 * enabled again.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { keepBusyFocus } from './keepBusyFocus'

let stop: () => void
let button: HTMLButtonElement
let other: HTMLInputElement

beforeEach(async () => {
  stop = keepBusyFocus()
  document.body.innerHTML = '<button>Import</button><input>'
  button = document.querySelector('button') as HTMLButtonElement
  other = document.querySelector('input') as HTMLInputElement
  button.focus()
  button.disabled = true
  // The browser takes the focus away a little later; enabled before that, the button would never
  // have lost it.
  await expect.poll(() => document.activeElement).toBe(document.body)
})
afterEach(() => {
  stop()
  document.body.replaceChildren()
})

test('a button has the focus again once its work is done', async () => {
  button.disabled = false
  await expect.element(button).toHaveFocus()
})

test('whoever has gone on meanwhile is left in peace', async () => {
  other.focus()
  button.disabled = false
  // The observer answers in a microtask, so by this timer it has had its chance to move the focus.
  await new Promise((resolve) => setTimeout(resolve))
  expect(document.activeElement).toBe(other)
})
