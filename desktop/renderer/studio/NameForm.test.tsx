import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { NameForm } from './NameForm'

test('the next name can be begun while the one before it is stored', async () => {
  let answer = (_isMade: boolean) => {}
  const onAdd = () =>
    new Promise<boolean>((resolve) => {
      answer = resolve
    })
  root.render(<NameForm label="New theme" placeholder="" busy={false} onAdd={onAdd} />)
  const field = page.getByRole('textbox', { name: 'New theme' })
  await field.click()
  await userEvent.keyboard('Home{Enter}Work')
  answer(true)
  await expect.element(field).toHaveValue('Work')
  await userEvent.keyboard('{Enter}')
  answer(true)
  await expect.element(field).toHaveValue('')
})
