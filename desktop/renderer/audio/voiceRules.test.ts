/*
 * Checks the small rules behind the player with plain numbers: silences, sentence starts,
 * loudness, wording and colours. No component is rendered; the functions are called directly.
 */
import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { decodeLevels, speechLevels } from './levels'
import { participantColour } from './participantColour'
import { readableOn } from './readableOn'
import { againTarget, sentenceStarts } from './sentenceStarts'
import { isQuiet, longSilences } from './silences'
import { askerWord, presenceWord, speedWord } from './voiceWords'

/** Words of half a second each, at these times. */
const spoken = (text: string, ...starts: number[]) => ({
  text,
  start: starts[0],
  end: 60,
  words: text.split(' ').map((word, index) => ({
    id: `${index}`,
    text: word,
    start: starts[index] ?? 0,
    end: (starts[index] ?? 0) + 0.5,
  })),
})

test('a silence lasts from word to word, however long the turn is said to be', () => {
  const { segments } = makeDocument(spoken('I see. “Well.” Then', 1, 2, 6.5, 10.4), {
    start: 3,
    end: 4,
  })
  // The turn from 3 to 4 splits the gap between 2.5 and 6.5, and the 2.5 seconds left after it are
  // too short.
  expect(longSilences(segments)).toEqual([])
  // Alone, the first turn has gaps of 4 and 3.4 seconds, of which the first counts. Its stated end
  // of 60 adds no silence.
  expect(longSilences(segments.slice(0, 1))).toEqual([{ start: 2.5, end: 6.5 }])
  expect(sentenceStarts(segments)).toEqual([1, 3, 6.5, 10.4])
})

const levels = (...values: number[]) => Float32Array.from(values)
test('a silence is quiet when three quarters of it are', () => {
  const silence = { start: 0, end: 1 }
  // At eight levels a second the silence covers the first eight values. Six of them are low,
  // exactly three quarters, and the ninth lies outside.
  expect(isQuiet(levels(0.1, 0.5, 0.1, 0.1, 0.1, 0.1, 0.1, 0.5, 0.9), 8, silence)).toBe(true)
  expect(isQuiet(levels(0.1, 0.5, 0.1, 0.5, 0.1, 0.5, 0.1, 0.5), 8, silence)).toBe(false)
  // Where there are no levels to read, the silence counts as quiet.
  expect(isQuiet(levels(0.9), 8, { start: 5, end: 9 })).toBe(true)
  expect(isQuiet(undefined, 8, silence)).toBe(true)
})

test('"again" goes to the start of the sentence, and soon after that to the one before', () => {
  const starts = [5, 12, 20]
  // 12.5 is too soon after 12 and goes back to 5, while 14 goes to 12. 5.5 has no earlier sentence
  // to go to, and before the first one the answer is 0.
  expect([3, 5.5, 12.5, 14, 60].map((time) => againTarget(starts, time))).toEqual([0, 5, 5, 12, 20])
  expect(againTarget([], 9)).toBe(0)
})

test('says in a word what is happening', () => {
  const moment = { playing: true, time: 9, heard: 'interviewer', holder: 'participant' } as const
  expect(presenceWord(moment)).toBe('speaking')
  expect(presenceWord({ ...moment, holder: 'interviewer' })).toBe('asking')
  expect(presenceWord({ ...moment, heard: undefined })).toBe('a pause')
  expect(presenceWord({ ...moment, playing: false })).toBe('paused')
  expect(presenceWord({ ...moment, playing: false, time: 0.5 })).toBe('ready to listen')
  // Titles and initials are passed over, unless nothing else is left, as with "Prof".
  expect(['Dr. J. Alvarez', 'Prof', ' ', 'Ada Lee'].map(askerWord)).toEqual([
    'Alvarez',
    'Prof',
    '',
    'Ada',
  ])
  expect([1.25, 1.75].map(speedWord)).toEqual(['A little quicker', '1.75×'])
})

test('reads the loudness, and makes one up from who speaks', () => {
  expect(Array.from(decodeLevels(btoa('\0\u00ff')))).toEqual([0, 1])
  const turns = [{ start: 0.5, end: 0.8, voice: 'participant' } as const]
  // 1.1 seconds at four levels a second round up to five. The turn from 0.5 to 0.8 touches the
  // third and the fourth.
  expect(Array.from(speechLevels(turns, 1.1, 4))).toEqual([0, 0, 0.5, 0.5, 0])
})

test('a participant keeps one colour, which can be read as text', () => {
  const interview = { id: 'ana', participant: 'Ana', title: null, color: null }
  expect(participantColour(interview)).toBe('#cfa968')
  expect(participantColour({ ...interview, color: '#123456' })).toBe('#123456')
  expect(readableOn('#cfa968', '#ffffff', '#2b2a26')).not.toBe('#cfa968')
  expect(readableOn('#2b2a26', '#ffffff', '#000000')).toBe('#2b2a26')
  // A colour that isn't written in hex gives way to the last argument.
  expect(readableOn('rgb(1, 2, 3)', '#ffffff', '#2b2a26')).toBe('#2b2a26')
})
