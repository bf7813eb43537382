/*
 * Runs the dialogs in a real browser page, with `Screen` as the page behind them and both hosts
 * mounted beside it. A test presses a button of `Screen` where it matters who gets the focus back,
 * and otherwise may call the asking function directly. Answers are gathered in `answers` in the
 * order they come, and are polled for, as promises and renders settle later. The last test is
 * about `useTopLayer` and replaces the whole page with a `Panel`.
 */
import { useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../../testing/pageRoot'
import '../base.css'
import { ConfirmHost } from './ConfirmHost'
import { confirmDialog, messageDialog } from './confirmDialog'
import { PromptHost } from './PromptHost'
import { textPrompt } from './textPrompt'
import { useTopLayer } from './useTopLayer'

let answers: unknown[]
/**
 * `answers` is looked up before the wait, so an answer that comes after the next `beforeEach`
 * still goes into the old array and can't disturb another test.
 */
const keep = async (answer: Promise<unknown>) => answers.push(await answer)

const deleteAll = { title: 'Delete everything?', confirmLabel: 'Delete', typedWord: 'DELETE' }

function Screen() {
  const [gone, setGone] = useState(false)
  const first = { title: 'First?', confirmLabel: 'Yes' }
  return (
    <main>
      <h1>Projects</h1>
      <button type="button" onClick={() => keep(confirmDialog(first))}>
        Ask
      </button>
      <button
        type="button"
        onClick={async () => {
          // The second question is asked only after the first is answered. The queue is empty in
          // between, so the focus is already being given back when the next dialog wants it.
          await keep(confirmDialog(first))
          await keep(confirmDialog(deleteAll))
        }}
      >
        Ask twice
      </button>
      {!gone && (
        <button
          type="button"
          onClick={() => {
            // The click that asks also takes its own button away, so the focus can't return there.
            setGone(true)
            keep(confirmDialog(first))
          }}
        >
          Ask and go
        </button>
      )}
      <button type="button" onClick={() => keep(textPrompt('Project name:', 'Tea'))}>
        Rename
      </button>
      <Creating />
    </main>
  )
}

/** Is disabled while the answer is carried out. */
function Creating() {
  const [busy, setBusy] = useState(false)
  async function create() {
    // What is answered doesn't matter here, only that the button is disabled right after it, for
    // 50 ms, and can't take the focus in that time.
    await textPrompt('Name it')
    setBusy(true)
    setTimeout(() => setBusy(false), 50)
  }
  return (
    <button type="button" disabled={busy} onClick={create}>
      Create
    </button>
  )
}

beforeEach(() => {
  answers = []
  // At once, effects included: a question asked before the hosts listen is answered with no.
  flushSync(() =>
    root.render(
      <>
        <Screen />
        <ConfirmHost />
        <PromptHost />
      </>,
    ),
  )
})

const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
/**
 * For a button or a heading this is its name. A field has no text content, so fields are checked
 * with `toHaveFocus` instead.
 */
const focused = () => document.activeElement?.textContent

test('answers yes, no on Escape, and no on a press beside the dialog', async () => {
  await press('Ask')
  await press('Yes')
  await expect.poll(focused).toBe('Ask')
  await press('Ask')
  await userEvent.keyboard('{Escape}')
  await expect.poll(focused).toBe('Ask')
  await press('Ask')
  // The point near the corner of the window lies on the veil, beside the dialog.
  await userEvent.click(document.elementFromPoint(5, 5) as Element, { position: { x: 5, y: 5 } })
  await expect.poll(() => answers).toEqual([true, false, false])
  await expect.poll(focused).toBe('Ask')
})

test('a double click on what asks leaves the question open', async () => {
  // The second press falls on the veil that the first one opened. Its `detail` is 2, which `Veil`
  // passes over; otherwise the question would be answered no before Yes could be pressed.
  await page.getByRole('button', { name: 'Ask', exact: true }).dblClick()
  await press('Yes')
  await expect.poll(() => answers).toEqual([true])
})

test('the second of two questions keeps the focus, and gives it back to where the first was asked', async () => {
  await press('Ask twice')
  await press('Yes')
  const field = page.getByLabelText('Type DELETE to confirm')
  await expect.element(field).toHaveFocus()
  // Lets a timer run in between, so that a focus given back late for the first question would show
  // in the second check.
  await new Promise((next) => setTimeout(next))
  await expect.element(field).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.poll(focused).toBe('Ask twice')
})

test('only the exact word allows a yes', async () => {
  keep(confirmDialog(deleteAll))
  const field = page.getByLabelText('Type DELETE to confirm')
  const button = page.getByRole('button', { name: 'Delete' })
  // One differs in case, the other by a space in front. Enter is tried as well as the button, and
  // the single `true` at the end shows that neither attempt gave an answer.
  for (const almost of ['delete', ' DELETE']) {
    await field.fill(almost)
    await userEvent.keyboard('{Enter}')
    await expect.element(button).toBeDisabled()
  }
  await field.fill('DELETE')
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => answers).toEqual([true])
})

test('questions asked at once wait for each other', async () => {
  // Neither call is awaited, so the second question joins the queue while the first is still open.
  keep(confirmDialog({ title: 'One?', confirmLabel: 'Yes' }))
  keep(confirmDialog({ title: 'Two?', confirmLabel: 'Yes' }))
  await expect.element(page.getByRole('alertdialog', { name: 'One?' })).toBeVisible()
  await press('Yes')
  await expect.element(page.getByRole('alertdialog', { name: 'Two?' })).toBeVisible()
  await press('Cancel')
  await expect.poll(() => answers).toEqual([true, false])
})

test('the focus goes to the heading when the button that asked has gone', async () => {
  await press('Ask and go')
  await press('Yes')
  // The text of the `h1` in `Screen`.
  await expect.poll(focused).toBe('Projects')
})

test('a button that is busy with the answer gets the focus back once it can be used again', async () => {
  const create = page.getByRole('button', { name: 'Create' })
  await create.click()
  // The field took the focus when the prompt opened, so the keys go there without a click.
  await userEvent.keyboard('Sea{Enter}')
  await expect.element(create).toBeEnabled()
  await expect.element(create).toHaveFocus()
})

test('Tab stays inside the dialog', async () => {
  await press('Ask')
  const stops: unknown[] = []
  // Three presses for two controls: the focus starts on the box, which is neither, so the first
  // leads to Cancel and the third comes round from Yes.
  for (let tab = 0; tab < 3; tab++) {
    await userEvent.keyboard('{Tab}')
    stops.push(focused())
  }
  expect(stops).toEqual(['Cancel', 'Yes', 'Cancel'])
})

test('Tab stays inside the prompt, also after a press between its controls', async () => {
  await press('Rename')
  // A press on the empty edge moves the focus to the dialog itself, which is none of its controls.
  // From there Shift+Tab has to lead to the last one.
  await page.getByRole('dialog').click({ position: { x: 5, y: 5 } })
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}')
  expect(focused()).toBe('OK')
})

test('a notice has one button', async () => {
  messageDialog('It could not be copied.', 'The disk is full.')
  await expect.element(page.getByRole('alertdialog')).toBeVisible()
  expect(page.getByRole('alertdialog').getByRole('button').elements()).toHaveLength(1)
})

test('a line of text starts selected, and Enter answers it as typed', async () => {
  await press('Rename')
  // The typing replaces the selected `Tea`, and the space at the end stays, as nothing is trimmed.
  await userEvent.keyboard('Coffee {Enter}')
  await expect.poll(() => answers).toEqual(['Coffee '])
  await expect.poll(focused).toBe('Rename')
})

test('a longer text keeps its lines until ⌘Enter or Ctrl+Enter', async () => {
  keep(textPrompt('Note', 'At first ', { multiline: true }))
  // The label finds both the dialog, by its `aria-label`, and the field inside it; the last one is
  // the field.
  await expect.element(page.getByLabelText('Note').last()).toHaveFocus()
  // The letters go behind the first text, where the caret was put. Enter alone adds a line, and
  // with Ctrl it answers.
  await userEvent.keyboard('a{Enter}b{Control>}{Enter}{/Control}')
  await expect.poll(() => answers).toEqual(['At first a\nb'])
})

test('a longer text that was changed isn’t given up by a press beside it', async () => {
  keep(textPrompt('Note', 'At first ', { multiline: true }))
  const field = page.getByLabelText('Note').last()
  await userEvent.type(field, 'a')
  const veil = page.getByRole('dialog', { name: 'Note' }).element().parentElement as HTMLElement
  // The text now differs from the first one, so this press must leave the prompt open. Escape
  // still gives it up, with null.
  await userEvent.click(veil, { position: { x: 5, y: 5 } })
  await expect.element(field).toHaveValue('At first a')
  await userEvent.keyboard('{Escape}')
  await expect.poll(() => answers).toEqual([null])
})

/**
 * `overflowAnchor` is off because the browser would otherwise scroll to make up for the row
 * inserted later, and the anchor would not move.
 */
function Panel({ open }: { open: boolean }) {
  const panel = useRef<HTMLDivElement>(null)
  const anchor = useRef<HTMLButtonElement>(null)
  useTopLayer(open, panel, anchor)
  return (
    <div style={{ height: 100, overflow: 'auto', overflowAnchor: 'none' }} data-testid="list">
      <div style={{ padding: '60px 0 900px' }}>
        <button type="button" ref={anchor}>
          Anchor
        </button>
        <div ref={panel} data-testid="panel" hidden={!open}>
          Panel
        </div>
      </div>
    </div>
  )
}

test('an open panel follows its anchor, and leaves no style behind', async () => {
  root.render(<Panel open />)
  const panel = page.getByTestId('panel')
  await expect.element(panel).toBeVisible()
  const element = panel.element() as HTMLElement
  const before = element.getBoundingClientRect().top
  page.getByTestId('list').element().scrollTop = 40
  await expect.poll(() => element.getBoundingClientRect().top).toBe(before - 40)
  const row = document.createElement('p')
  row.style.cssText = 'height: 25px; margin: 0'
  page.getByRole('button', { name: 'Anchor' }).element().before(row)
  // Scrolled up by 40 and pushed down by the row of 25, the anchor is 15 above where it began.
  await expect.poll(() => element.getBoundingClientRect().top).toBe(before - 15)
  row.remove()
  await expect.poll(() => element.getBoundingClientRect().top).toBe(before - 40)
  // Only the page's own movements count.
  const anchor = page.getByRole('button', { name: 'Anchor' }).element() as HTMLElement
  // `translate` changes where the anchor is painted but not the layout around it, and the panel is
  // not to follow that.
  anchor.style.translate = '25px 10px'
  // Nothing should change here, so a poll would pass at once and prove nothing; a fixed wait gives
  // a wrong move time to show.
  await new Promise((painted) => setTimeout(painted, 100))
  expect(element.getBoundingClientRect().top).toBe(before - 40)
  root.render(<Panel open={false} />)
  // Passes for a missing `style` attribute as well as for an empty one.
  await expect.poll(() => element.getAttribute('style')).toBeFalsy()
})
