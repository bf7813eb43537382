/*
 * Plays the whole game in a browser by clicks and keys, finding its parts by role and name. A best
 * score of 700 is stored before each test. Within a test, showing another status updates the game
 * that is already there.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { JobStatus } from '../../shared/study/jobRecords'
import { root } from '../../testing/pageRoot'
import { BEST_KEY } from './bestScore'
import { RunnerGame } from './RunnerGame'
import '../frame/base.css'

const heading = (name: string) => page.getByRole('heading', { name })
const button = (name: string) => page.getByRole('button', { name, exact: true })
const start = button('Start game (Space)')

const show = (status: JobStatus) => root.render(<RunnerGame status={status} />)

beforeEach(() => localStorage.setItem(BEST_KEY, '700'))

// First, because pictures are decoded once for all games.
test('pictures that fail can be loaded again, and the music too can be heard', async () => {
  const decode = vi.spyOn(HTMLImageElement.prototype, 'decode')
  // Just the first decoding fails, so the second attempt uses the browser's own.
  decode.mockRejectedValueOnce(new Error('The picture is broken.'))
  show('running')
  await button('Try loading again').click()
  await expect.element(start).toBeVisible()
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play')
  await button('Sound off').click()
  await start.click()
  await vi.waitFor(() => expect(play).toHaveBeenCalled())
  // Waits for the promise that play returned: if playback were refused, the test would fail here.
  await play.mock.results[0]?.value
  await expect.element(button('Sound on')).toBeVisible()
  await expect.element(page.getByText('Sound is unavailable')).not.toBeInTheDocument()
})

test('a game is played by key until the work ends', async () => {
  show('running')
  await expect.element(start).toBeVisible()
  // Up jumps but doesn't start a game, so Pause stays disabled until Space is pressed.
  await userEvent.keyboard('{ArrowUp}')
  await expect.element(button('Pause')).toBeDisabled()
  await userEvent.keyboard(' ')
  await expect.element(button('Pause')).toBeEnabled()
  dispatchEvent(new Event('blur'))
  await expect.element(heading('Paused')).toBeVisible()
  await button('Resume').click()
  // The Resume button has gone, and the keys work only with the focus on the field.
  await expect.element(page.getByRole('group', { name: 'Kelpwick runner game' })).toHaveFocus()
  show('succeeded')
  await expect.element(heading('The first draft is ready')).toBeVisible()
  // Once the work has ended, Space must not start another run.
  await userEvent.keyboard(' ')
  await expect.element(button('Jump ↑')).toBeDisabled()
  await expect.element(page.getByRole('img', { name: 'Score 0. Best 700.' })).toBeVisible()
  expect(localStorage.getItem(BEST_KEY)).toBe('700')
})
