/*
 * Opens a menu on a small page and works it by keyboard, mouse and wheel, mostly checking where
 * the focus ends up. The page hands its state setters out through show and print, so that an item
 * can open another menu or a dialog in place of its own. The items in themes report to heard,
 * which tells whether something was chosen.
 */
import { useRef, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../../testing/pageRoot'
import '../base.css'
import { ConfirmHost } from '../dialogs/ConfirmHost'
import { confirmDialog } from '../dialogs/confirmDialog'
import { LargeDialog } from '../dialogs/LargeDialog'
import { ActionMenu, type ActionMenuItem } from './ActionMenu'

const heard = vi.fn()
let show: (next?: { label: string; items: ActionMenuItem[] }) => void
let print: (isOpen: boolean) => void

const themes: ActionMenuItem[] = [
  { id: 'open', label: 'Open', disabled: true },
  { id: 'rename', label: 'Rename…', select: () => heard('rename') },
  {
    id: 'move',
    label: 'Move into',
    children: [{ id: 'home', label: 'Home', detail: '3 codes', select: () => heard('home') }],
  },
  { id: 'delete', label: 'Delete', destructive: true, select: () => heard('delete') },
]

/** A map keeps presses to itself, as the menu of one of its themes must not. */
function Screen({ x = 200, y = 100, hangs = false }) {
  const control = useRef<HTMLButtonElement>(null)
  const [menu, setMenu] = useState<{ label: string; items: ActionMenuItem[] }>()
  const [isPrinting, setPrinting] = useState(false)
  show = setMenu
  print = setPrinting
  return (
    <>
      <button
        ref={control}
        type="button"
        onClick={() => setMenu({ label: 'Theme: Tea', items: themes })}
      >
        Tea
      </button>
      <button type="button" onPointerDown={(event) => event.stopPropagation()}>
        Map
      </button>
      <ConfirmHost />
      {isPrinting && (
        <LargeDialog title="Print" about="A map" onClose={() => setPrinting(false)}>
          {null}
        </LargeDialog>
      )}
      {menu && (
        <ActionMenu
          {...menu}
          at={{ x, y }}
          hasHeading={hangs}
          control={hangs ? (control.current ?? undefined) : undefined}
          close={() => setMenu(undefined)}
        />
      )}
    </>
  )
}

const press = (keys: string) => userEvent.keyboard(keys)
/**
 * The name of an item includes its detail, so Home is found as Home 3 codes.
 */
const item = (name: string) => page.getByRole('menuitem', { name, exact: true })
const menu = page.getByRole('menu')
const tea = page.getByRole('button', { name: 'Tea' })

async function open(props: { x?: number; y?: number; hangs?: boolean } = {}) {
  root.render(<Screen {...props} />)
  await tea.click()
  await expect.element(menu).toBeVisible()
}

test('a menu is walked by keyboard, past what cannot be chosen, and given up with Escape', async () => {
  await open()
  // Open comes first but is disabled, so the focus begins on the second item.
  await expect.element(item('Rename…')).toHaveFocus()
  // Up from Rename… skips Open and goes round to the end.
  await press('{ArrowUp}')
  await expect.element(item('Delete')).toHaveFocus()
  await press('{ArrowUp}{Enter}')
  await expect.element(page.getByRole('menu', { name: 'Move into' })).toBeVisible()
  // The way back stands first in the inner menu and bears the label of the outer one.
  await expect.element(item('‹ Theme: Tea')).toHaveFocus()
  await press('{ArrowLeft}')
  await expect.element(item('Rename…')).toHaveFocus()
  await press('{Escape}')
  await expect.element(menu).not.toBeInTheDocument()
  await expect.element(tea).toHaveFocus()
  expect(heard).not.toHaveBeenCalled()
})

test('the focus returns after an action, also after the dialog or the menu that it opens', async () => {
  await open()
  await item('Move into').click()
  await item('Home 3 codes').click()
  expect(heard.mock.calls).toEqual([['home']])
  await expect.element(tea).toHaveFocus()

  const ask = () => confirmDialog({ title: 'Delete “Tea”?', confirmLabel: 'Delete' })
  const second: ActionMenuItem[] = [{ id: 'ask', label: 'Ask', select: ask }]
  // Choosing this replaces the menu from within. A close that came after the select would take the
  // second menu away again, since both set the same state.
  const first = { id: 'more', label: 'More', select: () => show({ label: 'More', items: second }) }
  // The focus is on Tea here, as was just checked, and has to come back through a menu, another
  // menu and a dialog.
  show({ label: 'First', items: [first] })
  await item('More').click()
  await item('Ask').click()
  await page.getByRole('button', { name: 'Cancel' }).click()
  await expect.element(tea).toHaveFocus()

  show({ label: 'Map', items: [{ id: 'print', label: 'Print…', select: () => print(true) }] })
  await item('Print…').click()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect.element(tea).toHaveFocus()
})

test('a press on a map that keeps presses to itself closes the menu', async () => {
  await open()
  // The button stops pointerdown on its way up, so a plain bubbling listener on the document does
  // not hear it.
  await page.getByRole('button', { name: 'Map' }).click()
  await expect.element(menu).not.toBeInTheDocument()
  // The focus stays with what was pressed and is not taken back to Tea.
  await expect.element(page.getByRole('button', { name: 'Map' })).toHaveFocus()
})

const wheel = (at: Element) => at.dispatchEvent(new WheelEvent('wheel', { bubbles: true }))

test('turning the wheel over the page closes the menu, but not inside it', async () => {
  await open()
  wheel(item('Rename…').element())
  // The menu is not only still there: the arrow moves on from Rename…, which has kept the focus.
  await press('{ArrowDown}')
  await expect.element(item('Move into')).toHaveFocus()
  wheel(document.body)
  await expect.element(menu).not.toBeInTheDocument()
  await expect.element(tea).toHaveFocus()
})

/**
 * Both points leave the menu 10 pixels from the window's edges: at 0, 0 it is moved in, and at
 * 5000, 5000, taken to be far outside, it ends at the right and bottom. Only the edges named here
 * are compared.
 */
const corners: [x: number, y: number, edges: object][] = [
  [0, 0, { left: 10, top: 10 }],
  [5000, 5000, { right: innerWidth - 10, bottom: innerHeight - 10 }],
]
for (const [x, y, edges] of corners) {
  test(`a menu asked for at ${x}, ${y} stays inside the window`, async () => {
    await open({ x, y })
    expect(menu.element().getBoundingClientRect()).toMatchObject(edges)
  })
}

test('a menu that hangs on the pointer stays under it, and goes once that has left', async () => {
  await open({ hangs: true })
  await expect.element(menu).toHaveTextContent(/^Theme: Tea/)
  // The inner menu has two items in place of four, so it could be shorter and its bottom rise
  // above the pointer on Move into.
  const { bottom } = menu.element().getBoundingClientRect()
  await item('Rename…').hover()
  await item('Move into').click()
  await expect.element(item('Home 3 codes')).toBeVisible()
  // Else it would leave the pointer, and go.
  expect(menu.element().getBoundingClientRect().bottom).toBeGreaterThanOrEqual(bottom)
  await page.getByRole('button', { name: 'Map' }).hover()
  await expect.element(menu).not.toBeInTheDocument()
  await expect.element(tea).toHaveFocus()
})
