/*
 * Runs the edit in a real browser page and checks what its owner hears. Before each case it is
 * drawn in a row, with one button inside the row and one outside; the case then types its keys,
 * may press a button, and compares the recorded calls.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../../testing/pageRoot'
import '../base.css'
import { InlineEdit } from './InlineEdit'

let heard: string[]

beforeEach(async () => {
  // The handlers read this variable when they are called, so a new array starts each case empty.
  heard = []
  root.render(
    <>
      <p data-inline-root>
        <InlineEdit
          value="Tea"
          label="Rename Tea"
          autoFocus
          onSave={(text) => heard.push(text)}
          onCancel={() => heard.push('cancelled')}
        />
        <button type="button">In the row</button>
      </p>
      <button type="button">Elsewhere</button>
    </>,
  )
  // Keys go to whatever has the focus, so typing has to wait for the field.
  await expect.element(page.getByRole('textbox', { name: 'Rename Tea' })).toHaveFocus()
})

const press = (name: string) => page.getByRole('button', { name }).click()

const cases: [rule: string, keys: string, then: string | undefined, heard: string[]][] = [
  [
    'typing replaces the text, and Enter saves it once',
    ' Mint {Enter}{Enter}',
    undefined,
    ['Mint'],
  ],
  ['nothing but spaces is no name', '  {Enter}', undefined, ['cancelled']],
  ['an unchanged text is not saved', '{Enter}', undefined, ['cancelled']],
  ['Escape leaves the text as it was', 'Mint{Escape}', 'Elsewhere', ['cancelled']],
  ['the edit goes on while the focus stays in the row', 'Mint', 'In the row', []],
  ['leaving the row saves', 'Mint', 'Elsewhere', ['Mint']],
]
for (const [rule, keys, then, expected] of cases) {
  test(rule, async () => {
    await userEvent.keyboard(keys)
    // The click moves the focus, which ends the edit only if the button is outside
    // `data-inline-root`.
    if (then) await press(then)
    expect(heard).toEqual(expected)
  })
}
