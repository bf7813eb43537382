import { act, useRef } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../../testing/pageRoot'
import '../base.css'
import { ColorDot } from '../controls/ColorDot'
import { HoverPopover, type HoverPopoverHandle } from './HoverPopover'
import { OptionsMenu } from './OptionsMenu'
import { SearchMenu } from './SearchMenu'
import { Tooltip } from './Tooltip'

const heard = vi.fn()

const button = (name: string) => page.getByRole('button', { name, exact: true })
const chosen = (label: string) => page.getByRole('button', { name: new RegExp(` ${label}$`) })
const dialog = (name: string) => page.getByRole('dialog', { name })
const press = (keys: string) => userEvent.keyboard(keys)

test('an options menu closes after a choice and on Escape, with the focus back on its dots', async () => {
  root.render(
    <OptionsMenu label="Options for Tea">
      <button type="button" onClick={() => heard('rename')}>
        Rename
      </button>
    </OptionsMenu>,
  )
  const dots = button('Options for Tea')
  await dots.click()
  await button('Rename').click()
  expect(heard.mock.calls).toEqual([['rename']])
  await expect.element(dots).toHaveFocus()
  await expect.element(button('Rename')).not.toBeInTheDocument()
  await dots.click()
  await press('{Escape}')
  await expect.element(button('Rename')).not.toBeInTheDocument()
  await expect.element(dots).toHaveFocus()
})

test('arrows lead from the dots through an options menu, and Tab past its end closes it', async () => {
  root.render(
    <>
      <OptionsMenu label="Options for Tea">
        <button type="button">Rename</button>
        <button type="button">Delete</button>
      </OptionsMenu>
      <button type="button">Next row</button>
    </>,
  )
  await expect.element(button('Next row')).toBeVisible()
  await press('{Tab}{Enter}{ArrowDown}')
  await expect.element(button('Rename')).toHaveFocus()
  await press('{ArrowUp}')
  await expect.element(button('Delete')).toHaveFocus()
  await press('{Tab}')
  await expect.element(button('Next row')).toHaveFocus()
  await expect.element(button('Delete')).not.toBeInTheDocument()
})

test('Escape closes the swatches of a colour in a menu before the menu itself', async () => {
  root.render(
    <OptionsMenu label="Options for Tea">
      <ColorDot color="" onChange={heard} />
    </OptionsMenu>,
  )
  await button('Options for Tea').click()
  await button('Set a colour tag').click()
  await press('{Tab}{Escape}')
  await expect.element(button('Remove colour')).not.toBeInTheDocument()
  await expect.element(button('Set a colour tag')).toHaveFocus()
  await press('{Escape}')
  await expect.element(button('Set a colour tag')).not.toBeInTheDocument()
  await expect.element(button('Options for Tea')).toHaveFocus()
})

function Popovers() {
  const handle = useRef<HoverPopoverHandle>(null)
  return (
    <div style={{ padding: 200 }}>
      <HoverPopover label="Quick look" trigger="Quick">
        <button type="button">Open</button>
      </HoverPopover>
      <HoverPopover ref={handle} label="Colours" trigger="Colours" hoverOpens={false} side="below">
        {(close) => (
          <>
            <input aria-label="Name" />
            <button type="button" onClick={close}>
              Done
            </button>
          </>
        )}
      </HoverPopover>
      <button type="button" onClick={() => handle.current?.open()}>
        From afar
      </button>
    </div>
  )
}

test('a hover popover opens and goes with the pointer, and stays while the pointer is inside', async () => {
  root.render(<Popovers />)
  await button('Quick look').hover()
  await button('Open').hover()
  await expect.element(dialog('Quick look')).toBeVisible()
  await userEvent.hover(document.body, { position: { x: 5, y: 5 } })
  await expect.element(dialog('Quick look')).not.toBeInTheDocument()
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/** From here on time passes only when the test says so. */
function stopTheClock(): void {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true)
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
}
const pass = (milliseconds: number) => act(async () => vi.advanceTimersByTime(milliseconds))
const point = (at: Element, type: string) =>
  act(async () => at.dispatchEvent(new PointerEvent(type, { bubbles: true })))
const isOpen = () => document.querySelector('[role="dialog"]') !== null

test('a hover popover waits before it opens and before it goes, and while a press inside is held', async () => {
  root.render(<Popovers />)
  await expect.element(button('Quick look')).toBeVisible()
  stopTheClock()
  const trigger = button('Quick look').element()
  await point(trigger, 'pointerover')
  await pass(139)
  expect(isOpen()).toBe(false)
  await pass(1)
  expect(isOpen()).toBe(true)

  const panel = dialog('Quick look').element()
  await point(trigger, 'pointerout')
  await pass(259)
  await point(panel, 'pointerover')
  await point(panel, 'pointerdown')
  await point(panel, 'pointerout')
  await pass(5000)
  expect(isOpen()).toBe(true)
  await point(document.body, 'pointerup')
  await pass(259)
  expect(isOpen()).toBe(true)
  await pass(1)
  expect(isOpen()).toBe(false)
})

const waysIn: [way: string, open: () => Promise<unknown>][] = [
  ['a click', () => button('Colours').click()],
  ['the keyboard', () => press('{Tab}')],
]
for (const [way, open] of waysIn) {
  test(`a popover opened by ${way} stays while it has the focus, wherever the pointer goes`, async () => {
    root.render(<Popovers />)
    await expect.element(button('Quick look')).toBeVisible()
    await open()
    await expect.element(page.getByRole('dialog')).toBeVisible()
    stopTheClock()
    await point(document.activeElement as Element, 'pointerout')
    await pass(5000)
    expect(isOpen()).toBe(true)
    await act(async () => button('From afar').element().focus())
    await pass(260)
    expect(isOpen()).toBe(false)
  })
}

test('a click never closes a popover, a press elsewhere does', async () => {
  root.render(<Popovers />)
  await button('Colours').click()
  await button('Colours').click()
  await dialog('Colours').getByText('Colours', { exact: true }).click()
  await expect.element(dialog('Colours')).toHaveFocus()
  await button('From afar').click()
  await expect.element(page.getByLabelText('Name')).toHaveFocus()
  await userEvent.click(document.body, { position: { x: 5, y: 5 } })
  await expect.element(dialog('Colours')).not.toBeInTheDocument()
})

test('a popover that holds what is written stays at a press on the page, and goes with Escape', async () => {
  root.render(
    <main tabIndex={-1} style={{ padding: 200 }}>
      <HoverPopover label="Aims" trigger="Aims" hoverOpens={false} holds>
        <input aria-label="Name" />
      </HoverPopover>
    </main>,
  )
  await button('Aims').click()
  await page.getByLabelText('Name').click()
  await userEvent.click(page.getByRole('main'), { position: { x: 5, y: 5 } })
  await expect.element(page.getByRole('main')).toHaveFocus()
  await expect.element(dialog('Aims')).toBeVisible()
  await press('{Escape}')
  await expect.element(dialog('Aims')).not.toBeInTheDocument()
  await expect.element(button('Aims')).toHaveFocus()
})

test('a popover is entered, gone round and left by keyboard', async () => {
  root.render(<Popovers />)
  await button('Colours').click()
  await press('{Tab}')
  await expect.element(page.getByLabelText('Name')).toHaveFocus()
  await press('{Tab}{Tab}')
  await expect.element(button('Close colours')).toHaveFocus()
  await press('{Shift>}{Tab}{/Shift}')
  await expect.element(button('Done')).toHaveFocus()
  await press('{Enter}')
  await expect.element(button('Colours')).toHaveFocus()
  await expect.element(dialog('Colours')).not.toBeInTheDocument()
  await press('{ArrowDown}')
  await expect.element(page.getByLabelText('Name')).toHaveFocus()
  await press('{Escape}')
  await expect.element(button('Colours')).toHaveFocus()
})

test('a tooltip shows at once for the keyboard, and goes with Escape', async () => {
  root.render(
    <Tooltip label="Shows the sidebar">
      <button type="button">Panel</button>
    </Tooltip>,
  )
  await expect.element(button('Panel')).toBeVisible()
  await press('{Tab}')
  await expect.element(page.getByRole('tooltip')).toHaveTextContent('Shows the sidebar')
  await expect.element(button('Panel')).toHaveAccessibleDescription('Shows the sidebar')
  await press('{Escape}')
  await expect.element(page.getByRole('tooltip')).not.toBeInTheDocument()
})

const interviews = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    value: `${index + 1}`,
    label: `Interview ${index + 1}`,
    ...(index === 4 && { detail: 'Rowan' }),
  }))

const search = (count: number) =>
  root.render(
    <SearchMenu
      label="Interviews"
      buttonText="Choose"
      options={interviews(count)}
      actions={[{ key: 'new', label: 'New interview', onSelect: () => heard('new') }]}
      onSelect={heard}
      onPreview={() => undefined}
    />,
  )

test('a long menu is searched by detail too, and leaves the focus where it was opened', async () => {
  search(8)
  await chosen('Interviews').click()
  await page.getByLabelText('Search interviews').fill(' rowan ')
  await press('{ArrowDown}{Enter}')
  expect(heard.mock.calls).toEqual([['5']])
  await expect.element(dialog('Interviews')).not.toBeInTheDocument()
  await expect.element(chosen('Interviews')).toHaveFocus()
})

test('Enter takes the first that was found', async () => {
  search(8)
  await chosen('Interviews').click()
  await page.getByLabelText('Search interviews').fill('7')
  await press('{Enter}')
  expect(heard.mock.calls).toEqual([['7']])
  await expect.element(chosen('Interviews')).toHaveFocus()
})

test('the focus finds the menu again that was made anew for what was chosen', async () => {
  const show = (chosen: string) =>
    root.render(
      <main>
        <h1>Reading</h1>
        <SearchMenu
          key={chosen}
          label="Interviews"
          buttonText={chosen}
          options={interviews(3)}
          onSelect={show}
        />
      </main>,
    )
  show('none')
  await chosen('Interviews').click()
  await press('{ArrowDown}{Enter}')
  await expect.element(chosen('Interviews')).toHaveTextContent('1')
  await expect.element(chosen('Interviews')).toHaveFocus()
})

test('a short menu has no search, and its arrows go round', async () => {
  search(7)
  await chosen('Interviews').click()
  await expect.element(dialog('Interviews')).toHaveFocus()
  expect(page.getByRole('searchbox').elements()).toHaveLength(0)
  await press('{ArrowUp}')
  await expect.element(button('New interview')).toHaveFocus()
  await press('{ArrowDown}')
  await expect.element(button('Interview 1')).toHaveFocus()
  await press('{Escape}')
  await expect.element(chosen('Interviews')).toHaveFocus()
})

test('a menu stays while something else is scrolled by itself, and goes when a person scrolls that', async () => {
  root.render(
    <main>
      <SearchMenu label="Interviews" buttonText="Choose" options={interviews(3)} onSelect={heard} />
      <div data-testid="passages" style={{ height: 50, overflow: 'auto' }}>
        <p style={{ height: 500 }}>Passages</p>
      </div>
    </main>,
  )
  await chosen('Interviews').click()
  const passages = page.getByTestId('passages').element()
  const scrolled = new Promise((done) => passages.addEventListener('scroll', done, { once: true }))
  passages.scrollTop = 100
  await scrolled
  await expect.element(dialog('Interviews')).toBeVisible()
  passages.dispatchEvent(new WheelEvent('wheel', { bubbles: true }))
  await expect.element(dialog('Interviews')).not.toBeInTheDocument()
})

test('a name can be typed in a short menu, with its spaces', async () => {
  const names = ['The end of a life', 'Endings', 'The body knows']
  root.render(
    <SearchMenu
      label="Move"
      buttonText="Move…"
      options={names.map((name) => ({ value: name, label: name }))}
      onSelect={heard}
    />,
  )
  await chosen('Move').click()
  await press('the b')
  await expect.element(button('The body knows')).toHaveFocus()
  expect(heard).not.toHaveBeenCalled()
  await press('{Enter}')
  expect(heard.mock.calls).toEqual([['The body knows']])
  await chosen('Move').click()
  await press('e ')
  expect(heard.mock.lastCall).toEqual(['Endings'])
  // Words that are meant for something else end with a letter of an entry.
  await chosen('Move').click()
  await press('at last ')
  expect(heard).toHaveBeenCalledTimes(2)
})
