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
