/*
 * Checks in a real browser that the header folds, comes back and hands on the focus. `Reader` sets
 * up the loop that the tests drive: scrolling the text tells the header to fold, and returning to
 * the top unfolds it. The locators below are shared, as they look the page up anew whenever they
 * are used, after each fresh render too.
 */
import { useRef, useState } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { FocusHeader, type FocusHeaderHandle } from './FocusHeader'

/** A text that folds the header above it as soon as somebody reads on. */
function Reader() {
  const text = useRef<HTMLDivElement>(null)
  const header = useRef<FocusHeaderHandle>(null)
  const [isReading, setReading] = useState(false)
  return (
    <>
      <FocusHeader
        ref={header}
        collapsed={isReading}
        scroller={text}
        summary={<button type="button">Play Ann</button>}
      >
        <button type="button">Play</button>
        <input aria-label="Find" />
      </FocusHeader>
      <div
        ref={text}
        data-testid="text"
        style={{ height: 200, overflow: 'auto' }}
        onScroll={({ currentTarget }) => {
          // Closes a header that was called back while folded. On the first scroll it isn't folded
          // yet, so this does nothing and the next line folds it.
          header.current?.dismiss()
          setReading(currentTarget.scrollTop > 0)
        }}
      >
        <p style={{ height: 2000 }}>The tea went cold.</p>
      </div>
    </>
  )
}

const text = page.getByTestId('text')
const top = () => text.element().getBoundingClientRect().top
const readOn = () => text.element().scrollBy(0, 40)
const play = page.getByRole('button', { name: 'Play', exact: true })
const call = page.getByRole('button', { name: 'Controls', exact: true })

beforeEach(() => root.render(<Reader />))

test('a folded header comes back over the text, by key with the focus in it, and goes with Escape', async () => {
  await expect.element(play).toBeVisible()
  readOn()
  await expect.element(play).not.toBeInTheDocument()
  await expect.poll(top).toBe(46)
  ;(call.element() as HTMLElement).focus()
  // Enter gives a click whose `detail` is 0. The header takes that for a key press and moves the
  // focus to its first control.
  await userEvent.keyboard('{Enter}')
  await expect.element(play).toHaveFocus()
  // Still 46, as when folded: the controls lie over the text and don't push it down.
  expect(top()).toBe(46)
  await userEvent.keyboard('{Escape}')
  await expect.element(call).toHaveFocus()
  await expect.element(play).not.toBeInTheDocument()
})

test('whoever used a control goes on at the same one when the header folds, and back', async () => {
  await play.click()
  // The press on Play holds the header open until the pointer has been away for 320 ms. Without
  // this move it would stay open after the scroll.
  await text.hover()
  readOn()
  await expect.element(page.getByRole('button', { name: 'Play Ann' })).toHaveFocus()
  text.element().scrollTop = 0
  await expect.element(play).toHaveFocus()
})

test('a header stays while somebody types in it', async () => {
  const field = page.getByRole('textbox', { name: 'Find' })
  await field.click()
  const before = top()
  readOn()
  await userEvent.keyboard('tea')
  await expect.element(field).toHaveValue('tea')
  expect(top()).toBe(before)
})

test('turns of the wheel over the header scroll the text', async () => {
  await expect.element(play).toBeVisible()
  const turn = { deltaY: 3, deltaMode: 1, bubbles: true, cancelable: true }
  play.element().dispatchEvent(new WheelEvent('wheel', turn))
  // Mode 1 counts in lines of 16 pixels, so 3 lines make 48.
  expect(text.element().scrollTop).toBe(48)
})
