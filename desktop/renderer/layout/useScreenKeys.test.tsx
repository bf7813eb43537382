/*
 * Types real keys in a browser and collects, in order, which acts of `useScreenKeys` answered. The
 * table covers focus on a button, a field and a select; the end covers no focus, and an open menu.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { useScreenKeys } from './useScreenKeys'

let heard = ''
function Screen({ menu = false }) {
  const hear = (name: string) => () => {
    heard += name
  }
  useScreenKeys({
    x: hear('x'),
    y: hear('y'),
    enter: hear('↵'),
    escape: hear('e'),
    // Answers false for all but y, which passes the key on to its own act. For y it returns
    // undefined, which counts as handled, so `typed` is heard and the y act isn't.
    character: ({ key }) => key === 'y' && hear('typed')(),
  })
  return (
    <>
      <button type="button" aria-label="Button" />
      <input aria-label="Field" />
      <select aria-label="Choice" />
      {menu && <div role="menu">Menu</div>}
    </>
  )
}

test('a key of a screen is heard wherever it means nothing else', async () => {
  // Enter is missing from the first result because it presses the focused button. Held for three
  // strokes x acts once, while Escape acts on both of its two.
  const cases: [where: string, keys: string, hears: string][] = [
    ['Button', 'xX{Enter}{Escape}', 'xxe'],
    ['Button', 'yx', 'typedx'],
    ['Button', '{Control>}x{/Control}{Alt>}x{/Alt}', ''],
    ['Button', '{x>3/}{Escape>2/}', 'xee'],
    ['Field', 'x{Enter}{Escape}', ''],
    ['Choice', 'x', ''],
  ]
  root.render(<Screen />)
  await expect.element(page.getByLabelText('Field')).toBeVisible()
  for (const [where, keys, hears] of cases) {
    heard = ''
    ;(page.getByLabelText(where).element() as HTMLElement).focus()
    await userEvent.keyboard(keys)
    // The case is compared along with the result, so a failure shows which one it was.
    expect([where, keys, heard]).toEqual([where, keys, hears])
  }
  heard = ''
  ;(document.activeElement as HTMLElement).blur()
  // With nothing focused Enter has no button to press and is heard; under the menu x and Escape
  // add nothing.
  await userEvent.keyboard('{Enter}')
  root.render(<Screen menu />)
  await expect.element(page.getByRole('menu')).toBeVisible()
  await userEvent.keyboard('x{Escape}')
  expect(heard).toBe('↵')
})
