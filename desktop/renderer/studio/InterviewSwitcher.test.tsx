import { type ComponentProps, useState } from 'react'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../testing/api'
import { makeInterview } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { InterviewSwitcher } from './InterviewSwitcher'

const interviews = [
  makeInterview({ id: 'first', title: 'Pilot' }),
  makeInterview({ id: 'second', title: 'Interview 02', participant: 'Lena' }),
  makeInterview({ id: 'third', title: null }),
]
type Props = Partial<ComponentProps<typeof InterviewSwitcher>>

function Switcher(props: Props) {
  const [value, setValue] = useState('first')
  return <InterviewSwitcher transcripts={interviews} value={value} onChange={setValue} {...props} />
}

const menu = page.getByRole('button').first()

const names: [props: Props, name: string][] = [
  [{}, 'Pilot Interview'],
  [{ value: 'second' }, 'Lena’s interview'],
  [{ value: 'third' }, 'Interview'],
  [{ value: '' }, 'Choose an interview'],
  [{ variant: 'title' }, 'Pilot Interview'],
  [{ variant: 'title', value: 'second' }, 'Lena’s interview'],
  [{ variant: 'folded' }, 'Pilot Interview'],
  [{ variant: 'folded', value: 'second' }, 'Lena Interview'],
]
for (const [props, name] of names) {
  test(`with ${JSON.stringify(props)} it says ${name}`, async () => {
    root.render(<Switcher {...props} />)
    await expect.element(menu).toHaveAccessibleName(name)
  })
}

test('another interview is chosen from those that are offered', async () => {
  root.render(<Switcher exclude={['first', 'third']} />)
  await menu.click()
  const offered = page.getByRole('dialog').getByRole('button')
  expect(offered.elements().map(({ textContent }) => textContent)).toEqual([
    'Pilot',
    'Interview 02Lena',
    'Mark as done',
  ])
  await offered.nth(1).click()
  await expect.element(menu).toHaveAccessibleName('Lena’s interview')
})

test('the only interview is named, with nothing to open', async () => {
  root.render(<Switcher transcripts={interviews.slice(0, 1)} />)
  await expect.element(page.getByText('Pilot')).toBeVisible()
  await expect.element(page.getByRole('button')).not.toBeInTheDocument()
})

test('a mark is taken back with the focus on the menu, and a refused one says why', async () => {
  api.transcript.setDone.mockResolvedValue({ ok: true })
  root.render(<Switcher variant="title" />)
  await menu.click()
  await page.getByRole('button', { name: 'Mark as done' }).click()
  await expect.element(menu).toHaveAccessibleName('Pilot , done Interview')
  await userEvent.keyboard('{Tab}{Enter}')
  await expect.element(menu).toHaveFocus()
  await expect.element(menu).toHaveAccessibleName('Pilot Interview')
  api.transcript.setDone.mockRejectedValue(new Error('The study is locked.'))
  await menu.click()
  await page.getByRole('button', { name: 'Mark as done' }).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('The study is locked.')
  await expect.element(menu).toHaveAccessibleName('Pilot Interview')
})
