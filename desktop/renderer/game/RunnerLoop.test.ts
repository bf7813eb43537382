/*
 * Replaces the browser's frames with a map of waiting callbacks, so a test decides when a frame
 * comes and at what time. The size of the map shows whether the loop has asked for one.
 */
import { expect, test, vi } from 'vitest'
import { RunnerEngine } from './RunnerEngine'
import { RunnerLoop } from './RunnerLoop'

function make(draw: () => void = () => undefined) {
  const engine = new RunnerEngine()
  const failed = vi.fn()
  const waiting = new Map<number, (time: number) => void>()
  let frames = 0
  const request = (step: (time: number) => void) => {
    waiting.set(++frames, step)
    return frames
  }
  const loop = new RunnerLoop(engine, draw, request, (frame) => waiting.delete(frame), failed)
  const next = (time: number) => {
    // Copied and cleared first, because a step that runs may ask for the next frame.
    const steps = [...waiting.values()]
    waiting.clear()
    for (const step of steps) step(time)
  }
  return { engine, loop, failed, waiting, next }
}

test('frames are asked for in play alone, one at a time', () => {
  const draw = vi.fn()
  const { engine, loop, waiting, next } = make(draw)
  loop.start()
  expect(draw).toHaveBeenCalledTimes(1)
  expect(waiting.size).toBe(0)
  engine.start()
  loop.start()
  loop.start()
  expect(waiting.size).toBe(1)
  // The first frame only sets the starting time, 1008 is too soon, and 1017 makes a tick of 17 ms.
  // With the three starts that is four drawings.
  for (const time of [1000, 1008, 1017]) next(time)
  expect(engine.age).toBeCloseTo(0.017)
  expect(draw).toHaveBeenCalledTimes(4)
  engine.pause()
  // The frame already asked for still runs, but asks for no other.
  next(1034)
  expect(waiting.size).toBe(0)
  loop.start()
  engine.resume()
  loop.start()
  loop.stop()
  expect(waiting.size).toBe(0)
})

test('a picture that fails stops the game and is told once', () => {
  const draw = vi.fn()
  const { engine, loop, failed, waiting, next } = make(draw)
  engine.start()
  loop.start()
  next(1000)
  const error = new Error('No more memory.')
  draw.mockImplementation(() => {
    throw error
  })
  next(1020)
  expect(failed.mock.calls).toEqual([[error]])
  expect(engine.phase).toBe('paused')
  expect(waiting.size).toBe(0)
})
