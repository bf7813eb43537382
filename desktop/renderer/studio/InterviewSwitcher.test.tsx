import { type ComponentProps, useState } from 'react'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../testing/api'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeInterview } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { InterviewSwitcher } from './InterviewSwitcher'

const interviews = [
  makeInterview({ id: 'first', title: 'Pilot' }),
  makeInterview({ id: 'second', title: null }),
  makeInterview({ id: 'third', title: null }),
]
const extracts = [
  makeAnnotation({ transcript_id: 'first', participant_pseudonym: 'Speaker 2' }),
  makeAnnotation({ transcript_id: 'second', participant_pseudonym: 'Lena' }),
]
type Props = Partial<ComponentProps<typeof InterviewSwitcher>>

function Switcher(props: Props) {
  const [value, setValue] = useState('first')
  return (
    <InterviewSwitcher
      transcripts={interviews}
      annotations={extracts}
      value={value}
      onChange={setValue}
      {...props}
    />
  )
}

const menu = page.getByRole('button', { name: 'Interview', exact: true })

const names: [props: Props, name: string][] = [
  [{}, 'Pilot'],
  [{ value: 'second' }, 'Lena'],
  [{ value: 'third' }, 'Untitled interview'],
  [{ value: '' }, 'Choose an interview'],
  [{ pseudonym: 'Ruth' }, 'Pilot'],
  [{ pseudonym: ' Ruth ', named: true }, 'Ruth’s interview'],
  [{ pseudonym: 'Participant', named: true }, 'Pilot'],
  [{ variant: 'title' }, 'Pilot'],
  [{ variant: 'title', value: 'second' }, 'Lena’s interview'],
  [{ variant: 'title', pseudonym: 'Participant' }, 'Participant’s interview'],
  [{ variant: 'folded' }, 'Speaker 2'],
  [{ variant: 'folded', pseudonym: 'Ruth' }, 'Ruth'],
]
for (const [props, name] of names) {
  test(`with ${JSON.stringify(props)} it says ${name}`, async () => {
    root.render(<Switcher {...props} />)
    await expect.element(menu).toHaveAccessibleDescription(name)
  })
}

test('another interview is chosen from those that are offered', async () => {
  root.render(<Switcher exclude={['first', 'third']} />)
  await menu.click()
  const offered = page.getByRole('dialog').getByRole('button')
  expect(offered.elements().map(({ textContent }) => textContent)).toEqual([
    'PilotSpeaker 2',
    'Lena',
    'Mark as done',
  ])
  await offered.nth(1).click()
  await expect.element(menu).toHaveAccessibleDescription('Lena')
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
  await expect.element(menu).toHaveAccessibleDescription('Pilot , done')
  await userEvent.keyboard('{Tab}{Enter}')
  await expect.element(menu).toHaveFocus()
  await expect.element(menu).toHaveAccessibleDescription('Pilot')
  api.transcript.setDone.mockRejectedValue(new Error('The study is locked.'))
  await menu.click()
  await page.getByRole('button', { name: 'Mark as done' }).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('The study is locked.')
  await expect.element(menu).toHaveAccessibleDescription('Pilot')
})
