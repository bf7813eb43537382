/*
 * Renders the player's timeline in a real browser and checks what it shows, what it reports
 * through its two callbacks and what it paints. Rendering is synchronous, so a test can change the
 * props and look at the result straight away, while things that appear or go later are awaited.
 * The bar keeps no playback of its own, so time moves in these tests when a new `current` is
 * passed or while the drawn head runs ahead of it.
 */
import { flushSync } from 'react-dom'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { AudioBar } from './AudioBar'
import type { AudioMark } from './audioMarks'

type Given = Partial<Parameters<typeof AudioBar>[0]>
/**
 * Both mocks serve the whole file, so a test that compares a complete list of calls clears its
 * mock first.
 */
const onScrub = vi.fn()
const onPlayFrom = vi.fn()
const show = (given: Given = {}) =>
  flushSync(() =>
    root.render(
      <div style={{ display: 'flex', width: 600, padding: 40 }}>
        <AudioBar
          current={0}
          duration={300}
          playing={false}
          rate={1}
          {...{ onScrub, onPlayFrom }}
          {...given}
        />
      </div>,
    ),
  )

const markAt = (time: number, fields: Partial<AudioMark> = {}): AudioMark => ({
  id: `extract:${time}`,
  time,
  kind: 'extract',
  quote: 'the long drive home',
  before: '…it was ',
  label: 'Home · Care',
  fill: '#f2d382',
  marker: '#b8892f',
  ...fields,
})
/**
 * The one turn ends at 100 of 300 seconds, which leaves the rest of the line to nobody, and the
 * second moment lies one second past the end.
 */
const voice = {
  rate: 8,
  turns: [{ start: 0, end: 100, voice: 'participant' as const }],
  silences: [],
  participant: 'rgb(200, 0, 0)',
  interviewer: 'rgb(0, 0, 200)',
  moments: [
    { id: 'laugh', at: 90, label: 'She laughs' },
    { id: 'beyond', at: 301, label: '' },
  ],
}
const slider = () => page.getByRole('slider', { name: 'Seek' })

test('a tick shows its passage, and plays from it', async () => {
  show({ marks: [markAt(150)] })
  const tick = page.getByRole('button', {
    name: 'Coded passage at 2:30: “the long drive home”. Play from here.',
  })
  await userEvent.hover(tick)
  await expect.element(page.getByText('Coded: Home · Care')).toBeVisible()
  await tick.click()
  expect(onPlayFrom.mock.calls).toEqual([[150]])
  // The pointer still rests on the tick, so it is the press that closes the card.
  await expect.element(page.getByText('Coded: Home · Care')).not.toBeInTheDocument()
})

test('a tick of many passages shows three, and the next tick is an arrow key away', async () => {
  // The five times lie within two seconds and share one tick. Their middle is 61 seconds, hence
  // 1:01, and three of the five are listed, hence "and 2 more".
  const many = [60, 60.5, 61, 61.5, 62].map((time) => markAt(time))
  const said = markAt(200, { kind: 'statement', label: 'Driving as care' })
  show({ marks: [...many, said] })
  await userEvent.tab()
  // The first Tab reaches the slider, the second the first tick.
  await userEvent.tab()
  await expect.element(page.getByRole('button', { name: /^5 passages around 1:01/ })).toHaveFocus()
  await expect.element(page.getByText('1:01 · 5 passages')).toBeVisible()
  await expect.element(page.getByText('and 2 more')).toBeVisible()
  expect(page.getByText('Coded:').elements()).toEqual([])
  await userEvent.keyboard('{ArrowRight}')
  await expect.element(page.getByText('Driving as care', { exact: true })).toBeVisible()
  // The statement is still among the new marks, yet its card goes, because the groups were made
  // anew.
  show({ marks: [said, markAt(250)] })
  await expect.element(page.getByText('Driving as care', { exact: true })).not.toBeInTheDocument()
})

test('a card goes with a bar that can’t be seen any more', async () => {
  show({ marks: [markAt(150)] })
  await userEvent.hover(page.getByRole('button'))
  await expect.element(page.getByText('Coded: Home · Care')).toBeVisible()
  document.body.style.visibility = 'hidden'
  // The new `current` arrives while the page is hidden. Visibility returns before the check, which
  // asks that the card be gone from the document and not just unseen.
  show({ marks: [markAt(150)], current: 1 })
  document.body.style.visibility = ''
  await expect.element(page.getByText('Coded: Home · Care')).not.toBeInTheDocument()
})

test('arrow keys move ten seconds along a voice, and stop at its ends', async () => {
  onScrub.mockClear()
  show({ voice, current: 295 })
  await userEvent.tab()
  await userEvent.keyboard('{ArrowRight}')
  show({ voice, current: 4 })
  await userEvent.keyboard('{ArrowLeft}{ArrowRight}')
  // 295 + 10 is cut to 300 and 4 - 10 to 0. The last press gives 14, not 10, because the mock
  // moves nothing and `current` is still 4.
  expect(onScrub.mock.calls).toEqual([[300], [0], [14]])
  await expect.element(slider()).toHaveAttribute('aria-valuetext', '0:04 of 5:00')
})

test('noted moments can be heard again, as far as the recording goes', async () => {
  onPlayFrom.mockClear()
  show({ voice })
  await page
    .getByRole('button', { name: 'A moment you noted at 1:30: She laughs. Play from here.' })
    .click()
  expect(onPlayFrom.mock.calls).toEqual([[90]])
  expect(page.getByRole('button').elements()).toHaveLength(1)
  // Without a known duration no place on the line can be worked out, so neither moments nor marks
  // get a button.
  show({ voice, duration: 0, marks: [markAt(3)] })
  expect(page.getByRole('button').elements()).toHaveLength(0)
})

test('the voice is drawn in its colour, deeper where it has been heard', () => {
  show({ voice, current: 60 })
  const canvas = document.querySelector('canvas') as HTMLCanvasElement
  const { width, height } = canvas
  // The canvas may hold more pixels than it takes up on the page, so places measured on the page
  // are multiplied by this before a pixel is read.
  const scale = width / canvas.clientWidth
  // The drawing leaves 17 pixels free on each side. Second 30 therefore lies at 17 plus a tenth of
  // this width.
  const barWidth = canvas.clientWidth - 34
  const at = (seconds: number) =>
    Array.from(
      canvas
        .getContext('2d')
        ?.getImageData((17 + (seconds / 300) * barWidth) * scale, height / 2, 1, 1).data ?? [],
    )
  // With the head at 60, second 30 has been heard, 80 is still ahead in the same turn, and 200
  // lies after the turn.
  const [heard, ahead, silent] = [at(30), at(80), at(200)]
  expect(heard).toEqual([200, 0, 0, 255])
  // A precision of -1 lets the red differ by less than 5, since a pixel that is partly transparent
  // may not give its colour back exactly.
  expect([ahead[0], (ahead[3] ?? 0) < 120]).toEqual([expect.closeTo(200, -1), true])
  expect(silent[2]).toBeGreaterThan(150)
})

test('nothing is painted while nothing plays, and the head waits for the next report', async () => {
  const frames = vi.spyOn(window, 'requestAnimationFrame')
  show({ current: 10 })
  expect(frames).not.toHaveBeenCalled()
  show({ current: 10, playing: true, rate: 2 })
  const shown = () => (slider().element() as HTMLInputElement).valueAsNumber
  // The report stays at 10, so the step to 11 comes from the drawn head alone, which then waits
  // there.
  await expect.poll(shown).toBe(11)
  show({ current: 10, playing: false, rate: 2 })
  // Pausing drops what was drawn ahead and goes back to the reported time at once.
  expect(shown()).toBe(10)
  frames.mockRestore()
})
