import { afterEach, expect, test, vi } from 'vitest'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import type { AlignedWord } from '../../shared/transcript/alignSegment'
import { LiveText } from './LiveText'

const text = 'The tea went cold.'
/** One word a second, from 1 s on. */
const aligned = [...text.matchAll(/\S+/g)].map(
  ({ 0: word, index }, place): AlignedWord => ({
    text: word,
    charStart: index,
    charEnd: index + word.length,
    start: place + 1,
    end: place + 2,
    timing: 'asr',
  }),
)
const spans = [{ id: 'tea', start: 0, end: 7 }]
const heard = vi.fn()

afterEach(() => {
  vi.useRealTimers()
})

type Props = Partial<Parameters<typeof LiveText>[0]>
const show = (props: Props) =>
  root.render(
    <LiveText
      text={text}
      aligned={aligned}
      playhead={0}
      playing={false}
      rate={1}
      spans={spans}
      onLive={heard}
      {...props}
    />,
  )
const parts = () => [...document.querySelectorAll('span')].map(({ textContent }) => textContent)
const spokenEnd = () => document.querySelector<HTMLElement>('[data-live-text]')?.dataset.spokenEnd

test('words come into ink as they are spoken, and go again with a seek back', async () => {
  show({})
  await expect.poll(spokenEnd).toBe('0')
  expect([parts(), heard.mock.lastCall]).toEqual([[], [undefined]])
  show({ playhead: 2.5 })
  await expect.poll(parts).toEqual(['The ', 'tea'])
  show({ playhead: 1 })
  await expect.poll(parts).toEqual(['The'])
  expect(heard.mock.calls).toEqual([[undefined], ['tea']])
  show({ playhead: 1, hidden: true })
  await expect.poll(spokenEnd).toBeUndefined()
  expect(heard.mock.lastCall).toEqual([undefined])
})

test('between two reports the voice is followed for a moment, and then waited for', async () => {
  vi.useFakeTimers({ toFake: ['performance', 'requestAnimationFrame', 'cancelAnimationFrame'] })
  // The longest guess then reaches 3.45 s: the third word, and not the fourth.
  show({ playhead: 1, playing: true, rate: 7 })
  await vi.waitFor(() => expect(spokenEnd()).toBeDefined(), 20_000)
  vi.advanceTimersByTime(60_000)
  await vi.waitFor(() => expect(parts()).toEqual(['The tea ', 'went']), 20_000)
})

test('a screen’s own drawing keeps its marks, with the ink in each part of it', async () => {
  show({
    playhead: 2,
    render: (decorate) => (
      <>
        {decorate(text.slice(0, 5), 0)}
        <mark>{decorate(text.slice(5), 5)}</mark>
      </>
    ),
  })
  await expect.poll(spokenEnd).toBe('7')
  expect(document.querySelector('mark')?.textContent).toBe(text.slice(5))
  expect(parts()).toEqual([text, 'The ', 't', 'ea'])
})
