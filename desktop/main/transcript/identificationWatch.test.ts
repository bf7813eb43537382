import { beforeEach, expect, test, vi } from 'vitest'
import { makeAnnotation } from '../../testing/makeAnnotation'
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

test('what is noted on words goes along with them when a copy from before divided turns is saved', () => {
  const words = ['Why?', 'Tides.'].map((text, start) => ({ id: text, text, start, end: start + 1 }))
  const before = makeDocument({ text: 'Why? Tides.', words, end: 2, exploratory_notes: 'Sea.' })
  const voices = ['Ann', 'Zoe'].map((speaker, start) => ({ speaker, start, id: speaker }))
  const heard = new Map([['turn-1', { speaker: 'Needs review', voices }]])
  const note = { note_kind: 'exploratory', note_text: 'Sea.', quote: 'Tides.' } as const
  watchIdentified('one', before, heard, makeDocument({}, {}), {
    'turn-1': [makeAnnotation({ segment_id: 'turn-1', ...note })],
  })
  expect(upToDateWithIdentification('one', before).document.segments).toMatchObject([
    { text: 'Why?', exploratory_notes: '' },
    { text: 'Tides.', exploratory_notes: 'Sea.' },
  ])
})
