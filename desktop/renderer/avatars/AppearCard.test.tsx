/*
 * Drives the card in a real page against a mocked api and looks at what is kept, in which order
 * and where. The card is rendered beside the hosts for the token maker and the dialogs, so that a
 * test can close it while a name or a token is still on its way. Failures are made by rejecting
 * profile.set, and are looked for in the card, the maker or a dialog.
 */
import { flushSync } from 'react-dom'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { api } from '../../testing/api'
import { makeStudy } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { ConfirmHost } from '../frame/dialogs/ConfirmHost'
import { AppearCard } from './AppearCard'
import { TokenMakerHost } from './TokenMakerHost'

const { profile, project } = api

const grey = 'cat:1;kind=grey'
const tabby = 'cat:1;kind=tabby'

beforeEach(() => {
  profile.get.mockResolvedValue({ name: 'Ada', avatarId: grey })
  profile.set.mockResolvedValue({ ok: true })
  project.get.mockResolvedValue(makeStudy())
  project.setInterviewer.mockResolvedValue({ ok: true })
})
/**
 * flushSync renders before it returns, so the card is there, or gone, by the next line. The hosts
 * stay mounted when the card goes.
 */
const show = (projectId?: string, isOpen = true) =>
  flushSync(() =>
    root.render(
      <>
        {isOpen && <AppearCard projectId={projectId} />}
        <TokenMakerHost />
        <ConfirmHost />
      </>,
    ),
  )
const closeCard = () => show(undefined, false)
const button = (name: string) => page.getByRole('button', { name, exact: true })
const yourName = () => page.getByLabelText('Your name')
const theirName = () => page.getByLabelText('Their name')

test('nothing can be chosen until it is known who interviewed the study', async () => {
  // The promise below replaces this at once, so the study stays unknown until the test calls it.
  let answer: (study: ProjectDetailForScreens) => void = () => undefined
  project.get.mockReturnValue(new Promise((resolve) => (answer = resolve)))
  show('tea')
  // Once the profile has been asked for, what still holds the card back is the study.
  await expect.poll(() => profile.get.mock.calls.length).toBe(1)
  await expect.element(yourName()).toBeDisabled()
  await expect.element(button('A tabby cat')).toBeDisabled()
  answer(makeStudy({ interviewer_name: 'Rosa', interviewer_avatar_id: grey }))
  await expect.element(theirName()).toHaveValue('Rosa')
  await button('A tabby cat').click()
  // The study has an interviewer of its own, so the token goes there together with the name Rosa,
  // and the researcher's profile is left as it was.
  expect(profile.set).not.toHaveBeenCalled()
  expect(project.setInterviewer).toHaveBeenCalledWith('tea', { name: 'Rosa', avatarId: tabby })
})

test('a click on a token keeps the name that was being typed first', async () => {
  show()
  await yourName().fill('Ada L.')
  await button('A tabby cat').click()
  await expect.element(button('A tabby cat')).toHaveAttribute('aria-pressed', 'true')
  // The click first takes the focus from the field, which keeps the new name with the old token.
  // The second call must carry that new name, or it would undo the first.
  expect(profile.set.mock.calls).toEqual([
    [{ name: 'Ada L.', avatarId: grey }],
    [{ name: 'Ada L.', avatarId: tabby }],
  ])
})

test('a name that was being typed is kept when the card closes', async () => {
  show()
  await yourName().fill('Grace')
  closeCard()
  // Read without waiting: the name has to be handed over while the card is being closed.
  expect(profile.set.mock.calls).toEqual([[{ name: 'Grace', avatarId: grey }]])
})

test('a name that can’t be kept when the card closes is not lost in silence', async () => {
  profile.set.mockRejectedValue(new Error('The disk is full.'))
  show()
  await yourName().fill('Grace')
  // The card's own error line goes with it, so the message has to appear in a dialog outside.
  closeCard()
  await expect.element(page.getByRole('alertdialog')).toHaveTextContent('The disk is full.')
})

test('a token made after the card has closed changes the token alone', async () => {
  show()
  await button('Make your own…').click()
  closeCard()
  // The card read "Ada" when it opened. Expecting the later name shows that the profile is read
  // again when the token is kept, so a change made meanwhile isn't overwritten.
  profile.get.mockResolvedValue({ name: 'Changed since', avatarId: null })
  await button('Use this token').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  const kept = { name: 'Changed since', avatarId: expect.stringMatching(/^made:1;/) }
  expect(profile.set.mock.calls).toEqual([[kept]])
})

test('a token made for someone without a name stays in the maker, which says why', async () => {
  show('tea')
  // No name is typed after this choice, so keeping the token has to fail. The maker stays open and
  // shows the reason, since the card is gone by then.
  await page.getByRole('radio', { name: 'Someone else interviewed it' }).click()
  await button('Make your own…').click()
  closeCard()
  await button('Use this token').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Write their name first')
  expect(project.setInterviewer).not.toHaveBeenCalled()
})

test('“I did” gives the study back to the researcher, and tells the page', async () => {
  const heard = vi.fn()
  // With once, the listener is taken off after the first event, so it doesn't hear later ones.
  addEventListener('kw-profile-change', ({ detail }) => heard(detail), { once: true })
  project.get.mockResolvedValue(
    makeStudy({ interviewer_name: 'Rosa', interviewer_avatar_id: grey }),
  )
  show('tea')
  await expect.element(theirName()).toHaveValue('Rosa')
  await page.getByRole('radio', { name: 'I did' }).click()
  await expect.element(yourName()).toHaveValue('Ada')
  // Null in place of a name and token clears the study's interviewer.
  expect(project.setInterviewer.mock.calls).toEqual([['tea', null]])
  await expect
    .poll(() => heard.mock.lastCall)
    .toEqual([{ study: { projectId: 'tea', name: null, avatarId: null } }])
})

test('a name that could not be kept says so, and is tried again', async () => {
  // One call fails; the next falls back to the answer set in beforeEach.
  profile.set.mockRejectedValueOnce(new Error('The disk is full.'))
  show()
  await yourName().fill('Grace')
  // Enter moves the focus to the tokens, and leaving the field is what keeps the name.
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('alert')).toHaveTextContent('The disk is full.')
  await yourName().click()
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
  // The text is the same both times, so a name that failed must not count as kept.
  expect(profile.set).toHaveBeenCalledTimes(2)
})
