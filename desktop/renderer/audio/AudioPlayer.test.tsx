/*
 * Mounts whole players inside the shared audio provider and checks how they take turns with one
 * audio session, and what their voiced controls do with keys, focus and moments. `Session` hands
 * that session out to the tests, which can then play or move the audio as another screen would.
 * Calling `show` again replaces what is on the page under the same root, which is how players come
 * and go. Playback is real, so times are awaited or compared with a lower bound.
 */
import type { ReactNode } from 'react'
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { makeSilence } from '../../testing/makeSilence'
import { Drafts } from '../frame/saving/Drafts'
import { AudioPlayer, type AudioPlayerHandle } from './AudioPlayer'
import type { AudioMark } from './audioMarks'
import type { PlayerVoice } from './PlayerVoice'
import { SharedAudioProvider } from './SharedAudioProvider'
import { useSharedAudio } from './useSharedAudio'

const ruth = makeSilence(300)
const ada = makeSilence(60)
/**
 * Filled while `Session` renders, so it can be used once `show` has returned.
 */
let session: ReturnType<typeof useSharedAudio>['session']

function Session() {
  session = useSharedAudio().session
  return null
}
function show(children: ReactNode) {
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <Session />
          {children}
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
}
beforeEach(async () => {
  // The browser plays nothing to someone who has touched nothing yet.
  await userEvent.click(document.body)
})
const now = () => session.getSnapshot()
const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * The turns meet at 20 seconds and end at 40, and sentences begin at 0, 5 and 12. The tests below
 * pick their times by these numbers.
 */
const voice: PlayerVoice = {
  name: 'Ruth',
  avatarId: null,
  tag: null,
  turns: [
    { start: 0, end: 20, voice: 'participant' },
    { start: 20, end: 40, voice: 'interviewer' },
  ],
  sentences: [0, 5, 12],
  silences: [],
  rate: 8,
  participant: 'rgb(0, 0, 0)',
  interviewer: 'rgb(90, 90, 90)',
}
const markAt = (time: number): AudioMark => ({
  id: `extract:${time}`,
  time,
  kind: 'extract',
  quote: `at ${time}`,
  before: '',
  label: 'Home',
  fill: '#f2d382',
  marker: '#b8892f',
})

test('a dialog’s player takes the audio, and gives it back where it was', async () => {
  const screen = <AudioPlayer key="screen" src={ruth} initialTime={40} />
  show(screen)
  await expect.poll(() => now().duration).toBe(300)
  show([screen, <AudioPlayer key="dialog" src={ada} autoPlay embedded />])
  await expect.poll(() => now()).toMatchObject({ src: ada, playing: true })
  // A section counts as a region once it has a name, and a player gets its name by being embedded,
  // so this finds the dialog's player.
  await expect.element(page.getByRole('region', { name: 'Interview audio' })).toBeVisible()
  // Two players are mounted, but the one without the audio is concealed and its buttons can't be
  // found by role.
  expect(page.getByRole('button', { name: 'Forward 10 seconds' }).elements()).toHaveLength(1)
  show(screen)
  // The recording returns at 40 and paused: the playing of the dialog's player isn't carried over.
  await expect.poll(() => now()).toMatchObject({ src: ruth, time: 40, playing: false })
  await expect.element(button('Play')).toBeVisible()
})

test('a player of the recording that plays leaves it playing, and beginning in the middle is no seek', async () => {
  const [heardSeek, heardTime] = [vi.fn(), vi.fn()]
  show(<AudioPlayer src={ruth} autoPlay initialTime={40} onSeek={heardSeek} onTime={heardTime} />)
  await expect.poll(() => now().playing).toBe(true)
  // This player has the same source and no `autoPlay`. It finds its recording loaded already and
  // must neither pause nor restart it.
  show([<AudioPlayer key="next" src={ruth} marks={[markAt(100)]} onSeek={heardSeek} />])
  await expect.poll(() => now().time).toBeGreaterThan(40.3)
  // Going to `initialTime` is a seek that isn't announced, so `onSeek` has heard nothing although
  // playback began at 40.
  expect([now().playing, heardSeek.mock.calls]).toEqual([true, []])
  expect(heardTime).toHaveBeenCalledWith(40)
  await button('Coded passage at 1:40: “at 100”. Play from here.').click()
  // A press on a tick is a deliberate seek and is announced.
  expect(heardSeek.mock.calls).toEqual([[100]])
})

test('a screen drives its own recording through the handle', async () => {
  let player: AudioPlayerHandle | null = null
  const failed = vi.fn()
  show(
    <AudioPlayer
      src={ruth}
      ref={(handle) => {
        player = handle
      }}
    />,
  )
  await expect.poll(() => now().duration).toBe(300)
  // Takes the audio away from the player, so that the next call has to bring its own recording
  // back first.
  session.activate(ada)
  // The variable is set inside a callback, which TypeScript doesn't follow; it still takes it for
  // null here, hence the detour through `unknown`.
  const handle = player as unknown as AudioPlayerHandle
  handle.scrubTo(20)
  expect(now()).toMatchObject({ src: ruth, time: 20 })
  handle.seekTo(30)
  await expect.poll(() => now().playing).toBe(true)
  session.activate(ada)
  session.toggle()
  await expect.poll(() => now().playing).toBe(true)
  handle.pause()
  // The handle belongs to the other recording, so its `pause` leaves this one playing.
  expect(now()).toMatchObject({ src: ada, playing: true })
  show(<AudioPlayer key="gone" src={`${location.origin}/gone.wav`} onError={failed} />)
  await expect.poll(() => failed.mock.calls.length).toBeGreaterThan(0)
})

test('a recording that failed is tried again by the next player', async () => {
  const failed = vi.fn()
  const gone = `${location.origin}/gone.wav`
  show(<AudioPlayer key="first" src={gone} onError={failed} />)
  await expect.poll(() => failed.mock.calls.length).toBe(1)
  show(<AudioPlayer key="second" src={gone} onError={failed} />)
  // The new player has started another load, which clears the error. The old failure isn't
  // reported to it; the second call comes when the new attempt fails too.
  expect([now().error, failed.mock.calls.length]).toEqual([false, 1])
  await expect.poll(() => failed.mock.calls.length).toBe(2)
})

test('every player shows the same speed, one step at a time', async () => {
  show(<AudioPlayer src={ruth} passive />)
  // Each button is named after the speed in force, so finding the next name proves the step before
  // it. After 0.75× the list begins again at 1×.
  for (const speed of ['1×', '1.25×', '1.5×', '2×', '0.75×']) await button(speed).click()
  await expect.element(button('1×')).toBeVisible()
  // A voiced player puts the same speeds into words: 1× is "As spoken", and one press leads to
  // 1.25×.
  show(<AudioPlayer src={ruth} passive voice={voice} />)
  await button('As spoken: playback speed').click()
  await expect.element(button('A little quicker: playback speed')).toBeVisible()
})

test('whoever listens while writing goes on writing after each press', async () => {
  show(
    <>
      <AudioPlayer src={ruth} voice={voice} />
      <input aria-label="Words" />
    </>,
  )
  await page.getByLabelText('Words').fill('I bought')
  // The speed button is matched by a pattern because its name begins with the speed in force.
  for (const name of ['Play', 'Again: back to the start of this sentence', /playback speed/]) {
    await button(name).click()
    // The full stop reaches the field only if the press left the focus there, or gave it back.
    // Three presses make three of them.
    await userEvent.keyboard('.')
  }
  await expect.element(page.getByLabelText('Words')).toHaveValue('I bought...')
})

test('keys play, repeat and note from anywhere on the page, but never from where they mean something else', async () => {
  const noted = vi.fn()
  const spoken = { ...voice, letterKeys: true }
  show(
    <>
      <AudioPlayer src={ruth} initialTime={14} voice={{ ...spoken, onMoment: noted }} />
      <input aria-label="Words" />
      <p>Some words to select</p>
    </>,
  )
  await expect.poll(() => now().duration).toBe(300)
  await page.getByLabelText('Words').fill('an')
  // In a text field, a space and an "n" are just letters.
  await userEvent.keyboard(' n')
  await userEvent.click(document.body)
  // Together with Control, a space belongs to the browser or the system and must not start
  // playback.
  await userEvent.keyboard('{Control>} {/Control}')
  // A double click selects a word. While text is selected the keys do nothing, until the selection
  // is removed below.
  await userEvent.dblClick(page.getByText('Some words'))
  await userEvent.keyboard(' n')
  expect([now().playing, noted.mock.calls]).toEqual([false, []])
  getSelection()?.removeAllRanges()
  // The capital works as well, and the moment is noted at the 14 seconds where the player stands.
  await userEvent.keyboard('N')
  expect(noted.mock.calls).toEqual([[14]])
  // A slider is an input too, but a space means nothing to it, so the key still plays.
  await page.getByRole('slider').element().focus()
  await userEvent.keyboard(' ')
  await expect.poll(() => now().playing).toBe(true)
  const heardSeek = vi.fn()
  session.onSeek(heardSeek)
  await userEvent.keyboard('a')
  // Playback is a little past 14, in the sentence that began at 12, so repeating goes back to 12.
  expect(heardSeek.mock.calls).toEqual([[ruth, 12]])
  // With neither `onMoment` nor `composeMoment` there is nowhere to put a moment, and the button
  // is left out.
  show(<AudioPlayer src={ruth} voice={spoken} />)
  expect(button('Note a moment').elements()).toEqual([])
})

test('a moment waits for its words, and keeps them when they can’t be stored', async () => {
  // Refuses the first moment and takes the second, so that one form goes through both outcomes.
  const compose = vi.fn().mockRejectedValueOnce(new Error('Full.')).mockResolvedValue(undefined)
  show(<AudioPlayer src={ruth} initialTime={65} voice={{ ...voice, composeMoment: compose }} />)
  await button('Note a moment').click()
  const form = page.getByRole('form', { name: 'A moment at 1:05' })
  const words = form.getByRole('textbox')
  await expect.element(words).toHaveFocus()
  // Blank words are not handed over. The two spaces stay in the field and stand before what is
  // typed next.
  await userEvent.keyboard('  {Control>}{Enter}{/Control}')
  expect(compose).not.toHaveBeenCalled()
  await userEvent.keyboard('She laughs{Control>}{Enter}{/Control}')
  await expect.element(button('Keep it')).toBeEnabled()
  // The field keeps what was typed, spaces included, while `compose` gets the trimmed words.
  await expect.element(words).toHaveValue('  She laughs')
  await expect.element(form.getByRole('alert')).toHaveTextContent(/^Full\. What you wrote stays/)
  await button('Keep it').click()
  await expect.element(form).not.toBeInTheDocument()
  expect(compose.mock.calls).toEqual([
    [65, 'She laughs'],
    [65, 'She laughs'],
  ])
  await button('Note a moment').click()
  await userEvent.keyboard('{Escape}')
  await expect.element(form).not.toBeInTheDocument()
  // Closing the form returns the focus to the button that opened it, so someone using the keyboard
  // doesn't lose their place.
  await expect.element(button('Note a moment')).toHaveFocus()
})

test('a moment that was being written when the power failed is gone on with', async () => {
  const momentKey = 'tea:ruth:moment'
  const drafts = new Drafts('moments')
  // Stored before the player is mounted, under the key that the player is given, as if an earlier
  // page had left it behind.
  drafts.set(momentKey, { at: 65, text: 'She laughs', side: 'below' })
  const compose = vi.fn().mockResolvedValue(undefined)
  show(<AudioPlayer src={ruth} voice={{ ...voice, composeMoment: compose, momentKey }} />)
  await expect.element(page.getByRole('form', { name: 'A moment at 1:05' })).toBeVisible()
  // Nothing was pressed to open the form, and the typing goes on at the end of the stored words.
  await userEvent.keyboard(' again{Control>}{Enter}{/Control}')
  await expect.poll(() => compose.mock.calls).toEqual([[65, 'She laughs again']])
  // Once the moment is stored its draft has to go, or the form would open again with the next
  // player.
  await expect.poll(() => drafts.get(momentKey)).toBeUndefined()
})

test('a moment that is being written gives way to no other, and to no link', async () => {
  show(<AudioPlayer src={ruth} initialTime={65} voice={{ ...voice, composeMoment: vi.fn() }} />)
  await button('Note a moment').click()
  await userEvent.keyboard('She laughs')
  // The recording moves on to 1:30, but the open form keeps the time at which it was opened.
  session.seek(90, false)
  // With a form open, the button leads back to it instead of starting a moment at 90 seconds.
  await button('Note a moment').click()
  const form = page.getByRole('form', { name: 'A moment at 1:05' })
  await expect.element(form.getByRole('textbox')).toHaveValue('She laughs')
  expect(form.getByRole('textbox').element()).toBe(document.activeElement)
  location.hash = '#/projects'
  // The change of address is taken back at once, and the form says why.
  expect(location.hash).toBe('')
  await expect.element(form.getByRole('status')).toHaveTextContent('Keep or cancel this first.')
  await button('Note a moment').click()
  expect(form.getByRole('textbox').element()).toBe(document.activeElement)
  await form.getByRole('button', { name: 'Cancel' }).click()
  await button('Note a moment').click()
  // After the cancel nothing is being written, so a new form opens at the present 90 seconds.
  await expect.element(page.getByRole('form', { name: 'A moment at 1:30' })).toBeVisible()
})

test('whoever keeps a moment in view lets go of it with the player', async () => {
  const onComposing = vi.fn()
  show(<AudioPlayer src={ruth} voice={{ ...voice, composeMoment: vi.fn(), onComposing }} />)
  await button('Note a moment').click()
  await userEvent.keyboard('She')
  // Told once when the writing begins, not again for each letter.
  expect(onComposing.mock.calls).toEqual([[true]])
  show(null)
  // The player is removed with its form open and must still report the end, or its owner would go
  // on holding the moment in view.
  expect(onComposing.mock.calls).toEqual([[true], [false]])
})

test('a voice is shown by who has the floor and what is happening', async () => {
  const asker = { avatarId: null, other: true, projectId: 'tea', label: '', researcher: '' }
  show(<AudioPlayer src={ruth} voice={{ ...voice, asker: { ...asker, name: 'Dr Sam Lee' } }} />)
  await expect.element(page.getByText('ready to listen')).toBeVisible()
  await expect.element(page.getByText('Ruth', { exact: true })).toBeVisible()
  // Second 25 falls in the interviewer's turn, from 20 to 40, so the label changes to asking, and
  // the name is shown short, without title or surname.
  session.seek(25, true)
  await expect.element(page.getByText('asking')).toBeVisible()
  await expect.element(page.getByText('Sam', { exact: true })).toBeVisible()
  session.seek(50, false)
  // A seek without play doesn't stop what is playing, so the pause is asked for separately.
  session.pause()
  await expect.element(page.getByText('paused')).toBeVisible()
  await expect
    .element(button('Dr Sam Lee, who interviewed this study: how they appear'))
    .toBeVisible()
})

test('a narrow player sets its summary aside first, then gives the voice a row of its own', async () => {
  // The same elements are rendered each time with another width, so one mounted player has to
  // adapt, in both directions.
  const resize = (width: number) =>
    show(
      <div style={{ width }}>
        <AudioPlayer src={ruth} voice={voice} embedded wrapNarrow>
          <span data-lean-away="">Thirty minutes on the long drive home</span>
        </AudioPlayer>
      </div>,
    )
  resize(1100)
  const summary = page.getByText('Thirty minutes')
  // In one row the slider's box begins higher than the play button's; on a row of its own, it no
  // longer does.
  const isOneRow = () => {
    const [play, seek] = [button('Play'), page.getByRole('slider')].map((part) =>
      part.element().getBoundingClientRect(),
    )
    return Boolean(play && seek && seek.top < play.top)
  }
  await expect.element(summary).toBeVisible()
  expect(isOneRow()).toBe(true)
  resize(800)
  await expect.element(summary).not.toBeVisible()
  expect(isOneRow()).toBe(true)
  resize(560)
  // Polled, because the layout may follow the new width a little later than the render.
  await expect.poll(isOneRow).toBe(false)
  resize(1100)
  await expect.poll(isOneRow).toBe(true)
  await expect.element(summary).toBeVisible()
})
