import { useRef, useState } from 'react'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { useFocusSoon } from './useFocusSoon'

function Memo() {
  const [isOpen, setOpen] = useState(false)
  const field = useRef<HTMLTextAreaElement>(null)
  const focusSoon = useFocusSoon()
  function open() {
    setOpen(true)
    focusSoon(() => field.current)
  }
  return (
    <>
      <button type="button" onClick={open}>
        Memo
      </button>
      {isOpen && <textarea ref={field} defaultValue="Cold tea" />}
    </>
  )
}

test('whoever is led to a text goes on behind it, or where they left it', async () => {
  root.render(<Memo />)
  await page.getByRole('button').click()
  await expect.element(page.getByRole('textbox')).toHaveFocus()
  await userEvent.keyboard(' again{Home}Her')
  await page.getByRole('button').click()
  await userEvent.keyboard(' ')
  await expect.element(page.getByRole('textbox')).toHaveValue('Her Cold tea again')
})
