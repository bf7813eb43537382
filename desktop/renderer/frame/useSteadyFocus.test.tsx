import { useState } from 'react'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { useSteadyFocus } from './useSteadyFocus'

function Tags() {
  const [tags, keep] = useState(['tea', 'rain'])
  const steady = useSteadyFocus<HTMLUListElement>()
  return (
    <main>
      <input aria-label="Title" />
      <ul {...steady}>
        {tags.map((tag) => (
          <li key={tag}>
            <button type="button" onClick={() => keep(tags.filter((each) => each !== tag))}>
              {tag}
            </button>
          </li>
        ))}
      </ul>
      <input aria-label="Memo" />
    </main>
  )
}

test('as one thing after the other is taken away, the keyboard stays where they were', async () => {
  root.render(<Tags />)
  await page.getByRole('button', { name: 'tea' }).click()
  await expect.element(page.getByRole('button', { name: 'rain' })).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('list')).toHaveFocus()
  await userEvent.keyboard('{Tab}')
  await expect.element(page.getByLabelText('Memo')).toHaveFocus()
})

function Sorting() {
  const [{ themes, isBusy }, show] = useState({ themes: ['sea', 'salt', 'tide'], isBusy: false })
  const steady = useSteadyFocus<HTMLDivElement>()
  function move(theme: string) {
    const left = themes.filter((each) => each !== theme)
    show({ themes, isBusy: true })
    // It is gone before the others can be moved again.
    setTimeout(() => show({ themes: left, isBusy: true }))
    setTimeout(() => show({ themes: left, isBusy: false }), 20)
  }
  return (
    <div {...steady}>
      <button type="button">Undo</button>
      <fieldset disabled={isBusy}>
        {themes.map((theme) => (
          <button key={theme} type="button" onClick={() => move(theme)}>
            {theme}
          </button>
        ))}
      </fieldset>
    </div>
  )
}

test('the keyboard goes on at the neighbour of what went while all of them were disabled', async () => {
  root.render(<Sorting />)
  await page.getByRole('button', { name: 'salt' }).click()
  await expect.element(page.getByRole('button', { name: 'tide' })).toHaveFocus()
})
