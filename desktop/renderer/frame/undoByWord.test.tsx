import { useState } from 'react'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { undoByWord } from './undoByWord'

function Memo() {
  const [text, write] = useState('')
  return <textarea aria-label="Memo" value={text} onChange={(event) => write(event.target.value)} />
}

test('undoing what was typed takes back a word, and not one letter or all of it', async () => {
  undoByWord()
  root.render(<Memo />)
  const memo = page.getByLabelText('Memo')
  await memo.click()
  await userEvent.keyboard('They kept away')
  await userEvent.keyboard('{Control>}z{/Control}')
  await expect.element(memo).toHaveValue('They kept ')
  await userEvent.keyboard('{Control>}z{/Control}')
  await expect.element(memo).toHaveValue('They ')
  await userEvent.keyboard('{Control>}{Shift>}z{/Shift}{/Control}')
  await expect.element(memo).toHaveValue('They kept ')
})
