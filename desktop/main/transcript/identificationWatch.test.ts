import { beforeEach, expect, test, vi } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { identified, upToDateWithIdentification, watchIdentified } from './identificationWatch'

beforeEach(() => {
  identified.clear()
  vi.useFakeTimers({ toFake: ['Date'] })
  return () => vi.useRealTimers()
})

const spokenBy = (...speakers: string[]) =>
  makeDocument(...speakers.map((speaker) => ({ speaker })))
const copies = (count: number, speaker: string) => Array<string>(count).fill(speaker)

function identify(turns: number): void {
  const found = spokenBy(...copies(turns, 'new'))
  const heard = new Map(found.segments.map(({ id, speaker }) => [id, { speaker, voices: [] }]))
  watchIdentified('one', spokenBy(...copies(turns, 'old')), heard, found)
}

const saves: [what: string, turns: number, kept: number, minutes: number, isStale: boolean][] = [
  ['four fifths of the old speakers', 10, 8, 30, true],
  ['fewer of them', 10, 7, 30, false],
  ['two of three', 3, 2, 1, false],
  ['the only one', 1, 1, 1, true],
  ['all of them, too late', 10, 10, 31, false],
]
for (const [what, turns, kept, minutes, isStale] of saves) {
  test(`a save with ${what} ${isStale ? 'gets the new ones' : 'is stored as sent'}`, () => {
    identify(turns)
    vi.setSystemTime(Date.now() + minutes * 60_000)
    const sent = spokenBy(...copies(kept, 'old'), ...copies(turns - kept, 'corrected'))
    const stored = isStale ? spokenBy(...copies(turns, 'new')) : sent
    expect(upToDateWithIdentification('one', sent).document).toEqual(stored)
  })
}

test('a save with other turns is stored as sent', () => {
  identify(2)
  const { segments, ...document } = spokenBy('old', 'old')
  const sent = { ...document, segments: segments.toReversed() }
  expect(upToDateWithIdentification('one', sent).document).toEqual(sent)
})
