import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { NameForm } from './NameForm'

test('the next names can be added while the one before is stored, and a refused one is there again', async () => {
  const answers: Record<string, (isMade: boolean) => void> = {}
  const onAdd = (name: string) =>
    new Promise<boolean>((resolve) => {
      answers[name] = resolve
    })
  root.render(<NameForm label="New theme" placeholder="" onAdd={onAdd} />)
  const field = page.getByRole('textbox', { name: 'New theme' })
  await field.click()
  await userEvent.keyboard('Home{Enter}{Enter}Work{Enter}')
  await expect.element(field).toHaveValue('')
  expect(Object.keys(answers)).toEqual(['Home', 'Work'])
  answers.Home?.(true)
  answers.Work?.(false)
  await expect.element(field).toHaveValue('Work')
})

test('a refused name comes back before the letters that are typed right behind the answer', async () => {
  let refuse = () => {}
  const onAdd = () =>
    new Promise<boolean>((resolve) => {
      refuse = () => resolve(false)
    })
  root.render(<NameForm label="New theme" placeholder="" onAdd={onAdd} />)
  const field = page.getByRole('textbox', { name: 'New theme' })
  await field.click()
  await userEvent.keyboard('Home{Enter}an')
  refuse()
  for (let step = 0; step < 20; step++) await undefined
  document.execCommand('insertText', false, 'd')
  await expect.element(field).toHaveValue('Home and')
})
