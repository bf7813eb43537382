import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createSaveQueue } from './createSaveQueue'

/** Writes that end when the test says so. */
function heldWrites() {
  const begun: string[] = []
  const ends: ((failure?: Error) => void)[] = []
  const write = (value: string) => {
    begun.push(value)
    return new Promise<void>((resolve, reject) =>
      ends.push((failure) => (failure ? reject(failure) : resolve())),
    )
  }
  /** Ends the write that has waited longest. */
  async function end(failure?: Error) {
    ends.shift()?.(failure)
    await vi.advanceTimersByTimeAsync(0)
  }
  return { begun, end, saves: createSaveQueue(write) }
}

const full = new Error('This Mac has run out of space.')

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

test('writes the last value alone, once nothing new came for a while', async () => {
  const { begun, end, saves } = heldWrites()
  saves.queue('a', 'first')
  await vi.advanceTimersByTimeAsync(700)
  saves.queue('a', 'second')
  await vi.advanceTimersByTimeAsync(799)
  expect([begun, saves.getState('a'), saves.getState('b')]).toEqual([[], 'saving', 'saved'])
  await vi.advanceTimersByTimeAsync(1)
  expect([begun, saves.peek('a')]).toEqual([['second'], 'second'])
  await end()
  expect([saves.getState(), saves.peek('a')]).toEqual(['saved', undefined])
})

test('typing without a pause is written after five seconds, and counts anew from there', async () => {
  const { begun, end, saves } = heldWrites()
  for (let second = 0; second < 10; second += 0.5) {
    saves.queue('a', `second ${second}`)
    await vi.advanceTimersByTimeAsync(500)
    await end()
  }
  expect(begun).toEqual(['second 4.5', 'second 9.5'])
})

test('writes what came meanwhile straight after, and a flush waits for both', async () => {
  const { begun, end, saves } = heldWrites()
  const written = vi.fn()
  saves.queue('a', 'first')
  saves.flush('a').then(written)
  await vi.advanceTimersByTimeAsync(0)
  saves.queue('a', 'second')
  saves.flush().then(written)
  await end()
  expect([begun, written.mock.calls]).toEqual([['first', 'second'], []])
  await end()
  expect(written.mock.calls).toEqual([[true], [true]])
})

test('writes what is held only with a flush, and then the latest of it', async () => {
  const { begun, end, saves } = heldWrites()
  saves.queue('a', 'memo')
  saves.flush('a')
  await vi.advanceTimersByTimeAsync(0)
  saves.hold('a', 'memo, W')
  await end()
  await vi.advanceTimersByTimeAsync(5000)
  expect([begun, saves.getState('a'), saves.peek('a')]).toEqual([['memo'], 'saving', 'memo, W'])
  saves.hold('a', 'memo, Work')
  saves.flush()
  await vi.advanceTimersByTimeAsync(0)
  await end()
  expect([begun, saves.getState()]).toEqual([['memo', 'memo, Work'], 'saved'])
})

test('writes what is held by itself once nobody types on, where a rest may end it', async () => {
  const { begun, end, saves } = heldWrites()
  for (const label of ['K', 'Ki', 'Kitchen']) {
    saves.hold('a', label, { endsWithRest: true })
    await vi.advanceTimersByTimeAsync(2900)
  }
  expect(begun).toEqual([])
  await vi.advanceTimersByTimeAsync(100)
  await end()
  expect([begun, saves.getState()]).toEqual([['Kitchen'], 'saved'])
})

test('keeps what could not be written, and writes it when asked again', async () => {
  const { begun, end, saves } = heldWrites()
  const states: string[] = []
  const stop = saves.subscribe(() => states.push(saves.getState('a')))
  saves.queue('a', 'words')
  const first = saves.flush('a')
  await vi.advanceTimersByTimeAsync(0)
  await end(full)
  expect([await first, saves.peek('a'), saves.getError('a')]).toEqual([false, 'words', full])
  await vi.advanceTimersByTimeAsync(60_000)
  expect(begun).toEqual(['words'])
  const second = saves.flush()
  await vi.advanceTimersByTimeAsync(0)
  await end()
  expect([await second, begun]).toEqual([true, ['words', 'words']])
  expect(new Set(states)).toEqual(new Set(['saving', 'error', 'saved']))
  expect(states.at(-1)).toBe('saved')
  const heard = states.length
  stop()
  saves.queue('a', 'more')
  expect(states).toHaveLength(heard)
})

test('a newer value takes the place of one that could not be written', async () => {
  const { begun, end, saves } = heldWrites()
  saves.queue('a', 'older')
  saves.flush('a')
  await vi.advanceTimersByTimeAsync(0)
  saves.queue('a', 'newer')
  await end(full)
  expect([saves.getState('a'), saves.peek('a')]).toEqual(['error', 'newer'])
  await vi.advanceTimersByTimeAsync(800)
  expect(begun).toEqual(['older', 'newer'])
  await end()
  expect(saves.getState('a')).toBe('saved')
})

test('one key that fails holds up no other', async () => {
  const { begun, end, saves } = heldWrites()
  saves.queue('a', 'one')
  saves.queue('b', 'two')
  const all = saves.flush()
  await vi.advanceTimersByTimeAsync(0)
  await end(full)
  await end()
  expect([await all, begun]).toEqual([false, ['one', 'two']])
  expect([saves.getState('a'), saves.getState('b'), saves.getState()]).toEqual([
    'error',
    'saved',
    'error',
  ])
  expect(saves.getError()).toBe(full)
  saves.queue('a', 'again')
  expect([saves.getState(), saves.getError()]).toEqual(['saving', undefined])
})

test('what is dropped is neither written later nor kept as a failure', async () => {
  const { begun, end, saves } = heldWrites()
  saves.queue('a', 'typed')
  saves.drop('a')
  expect([saves.keys(), saves.getState()]).toEqual([[], 'saved'])
  saves.queue('a', 'on its way')
  const written = saves.flush('a')
  await vi.advanceTimersByTimeAsync(0)
  saves.drop('a')
  await end(full)
  expect([await written, saves.getState(), saves.peek('a')]).toEqual([true, 'saved', undefined])
  await vi.advanceTimersByTimeAsync(60_000)
  expect(begun).toEqual(['on its way'])
})
