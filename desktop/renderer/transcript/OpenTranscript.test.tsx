import { beforeEach, expect, test, vi } from 'vitest'
import { TYPING_STEP } from '../../shared/notes/noteChanges'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../../testing/api'
import { makeDocument } from '../../testing/makeTurn'
import { type OpenTranscript, openTranscript } from './OpenTranscript'
import { transcriptSaves } from './transcriptSaves'
import { patchTurn, splitTurn } from './turnEdits'

const full = new Error('This Mac has run out of space.')
let file: TranscriptDocument

beforeEach(async () => {
  await transcriptSaves.flush()
  api.transcript.load.mockImplementation(async () => file)
  api.transcript.save.mockImplementation(async (_project, _interview, document) => {
    file = document
    return { ok: true }
  })
  file = {
    ...makeDocument({ text: 'Why?' }, { text: 'I bought a kettel.' }),
    identification: 'seen',
  }
})

const open = () => openTranscript('tea', 'ruth')
const write = (transcript: OpenTranscript, segmentId: string, text: string) =>
  transcript.mutateSegments((turns) => patchTurn(turns, segmentId, { text }))
const texts = ({ segments }: TranscriptDocument) => segments.map(({ text }) => text)

test('a correction is saved with everything else the interview came with', async () => {
  const transcript = await open()
  write(transcript, 'turn-2', 'I bought a kettle.')
  await transcriptSaves.flush()
  expect(file).toMatchObject({
    identification: 'seen',
    segments: [{}, { text: 'I bought a kettle.' }],
  })
})

test('an interview opened again has the corrections that could not be saved', async () => {
  api.transcript.save.mockRejectedValueOnce(full)
  write(await open(), 'turn-2', 'I bought a kettle.')
  await transcriptSaves.flush()
  expect(texts((await open()).getDocument())).toEqual(['Why?', 'I bought a kettle.'])
})

test('speakers get labels that people can read, which are kept', async () => {
  file = makeDocument(
    { speaker: 'SPEAKER_00' },
    { speaker: 'SPEAKER_12' },
    { speaker: 'speaker_1' },
    { speaker: 'SPEAKER_00', anonymised_speaker: 'SPEAKER_00' },
  )
  await open()
  await transcriptSaves.flush()
  expect(file.segments.map(({ speaker }) => speaker)).toEqual([
    'Speaker 1',
    'Speaker 13',
    'speaker_1',
    'Speaker 1',
  ])
  expect(file.segments[3]?.anonymised_speaker).toBe('Speaker 1')
})

test('what is written while the speakers are renamed is done to the renamed interview', async () => {
  const transcript = await open()
  write(transcript, 'turn-1', 'Why then?')
  const renaming = transcript.changeStored(async () => {
    // Everything written before has reached the file, and the file is what is renamed.
    expect(texts(file)[0]).toBe('Why then?')
    write(transcript, 'turn-2', 'I bought a kettle.')
    file = { ...file, segments: file.segments.map((turn) => ({ ...turn, speaker: 'Ruth' })) }
    return file
  })
  expect(transcript.isHeld()).toBe(true)
  await renaming
  await expect.poll(() => texts(transcript.getDocument())[1]).toBe('I bought a kettle.')
  await transcriptSaves.flush()
  expect(file.segments).toMatchObject([
    { speaker: 'Ruth', text: 'Why then?' },
    { speaker: 'Ruth', text: 'I bought a kettle.' },
  ])
})

test('nothing stored is changed while a correction can’t be saved', async () => {
  const transcript = await open()
  const change = vi.fn()
  api.transcript.save.mockRejectedValueOnce(full)
  write(transcript, 'turn-1', 'Why then?')
  await expect(transcript.changeStored(change)).rejects.toBe(full)
  expect([change.mock.calls, transcript.isHeld()]).toEqual([[], false])
})

test('what was typed in a line before its split is taken back word by word after the split', async () => {
  const transcript = await open()
  const type = (letters: string) => {
    for (const letter of letters)
      transcript.write('turn-2', `${transcript.getTurn('turn-2')?.text}${letter}`)
  }
  const seen = (direction: 'undo' | 'redo') => {
    transcript.step(direction)
    return texts(transcript.getDocument()).slice(1)
  }
  type(' It sang.')
  transcript.changeTurns((turns) => splitTurn(turns, 'turn-2', 18, 'new'))
  const parted = texts(transcript.getDocument()).slice(1)
  expect(parted).toHaveLength(2)
  const steps = ['I bought a kettel. It sang.', 'I bought a kettel. It ', 'I bought a kettel.']
  expect(steps.map(() => seen('undo'))).toEqual(steps.map((text) => [text]))
  expect([seen('redo'), seen('redo'), seen('redo')]).toEqual([[steps[1]], [steps[0]], parted])

  seen('undo')
  type('!')
  expect(seen('redo')).toEqual(['I bought a kettel. It sang.!'])
})

test('a word that was written over another one is taken back at once', async () => {
  const transcript = await open()
  for (const text of ['W', 'Wh', 'Who', 'Who?']) transcript.write('turn-1', text)
  transcript.step('undo')
  expect(texts(transcript.getDocument())[0]).toBe('Why?')
})

test('a word and the blank behind it are one step, also in front of a blank', async () => {
  const transcript = await open()
  for (const typed of ['r', 're', 'red', 'red ']) {
    transcript.write('turn-2', `I bought a ${typed} kettel.`)
  }
  transcript.step('undo')
  expect(texts(transcript.getDocument())[1]).toBe('I bought a kettel.')
})

test('a word that was deleted letter by letter comes back at once, and the one before it after that', async () => {
  const transcript = await open()
  const left = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10].map((letters) =>
    'I bought a kettel.'.slice(0, -letters),
  )
  for (const text of left) transcript.write('turn-2', text)
  const seen = () => {
    transcript.step('undo')
    return texts(transcript.getDocument())[1]
  }
  expect([seen(), seen()]).toEqual(['I bought a', 'I bought a kettel.'])

  // With Delete, from the start of a word whose letters come twice.
  for (const text of ['I bought a ettel.', 'I bought a ttel.', 'I bought a tel.', 'I bought a el.'])
    transcript.write('turn-2', text)
  transcript.write('turn-2', 'bought a el.')
  expect([seen(), seen()]).toEqual(['I bought a el.', 'I bought a kettel.'])
})

test('a note on a line is taken back in its turn, also after a correction that was stored since', async () => {
  const history: [label: string, before: TranscriptDocument][] = []
  api.history.list.mockImplementation(async () => {
    const entries = history.map(([label], index) => ({
      ...{ id: `${index}`, at: new Date().toISOString() },
      ...{ label, undone: false },
    }))
    return { entries: entries.reverse() }
  })
  api.history.undo.mockImplementation(async () => {
    const [label, before] = history.pop() ?? ['', file]
    file = before
    return { label, files: [] }
  })
  let isNoteNew = false
  api.transcript.save.mockImplementation(async (_project, _interview, document) => {
    // The line of a new note joins its step.
    if (!isNoteNew) history.push([TYPING_STEP, file])
    isNoteNew = false
    file = document
    return { ok: true }
  })
  const transcript = await open()
  const state = () => {
    const [, turn] = transcript.getDocument().segments
    return [turn?.speaker, turn?.linguistic_notes, turn?.text]
  }
  const states = [state()]
  transcript.changeTurns((turns) => patchTurn(turns, 'turn-2', { speaker: 'Ruth' }))
  await transcriptSaves.flush()
  states.push(state())

  history.push(['Add note', file])
  isNoteNew = true
  transcript.repeatInTurns((turns) => patchTurn(turns, 'turn-2', { linguistic_notes: 'Slow.' }))
  const kept = transcript.keepStoredStep({ repeat: async () => undefined })
  states.push(state())
  await kept
  transcript.write('turn-2', 'I bought a kettle.')
  await transcriptSaves.flush()

  for (const earlier of states.reverse()) {
    expect(await transcript.step('undo')).toMatchObject({ isDone: true })
    await transcriptSaves.flush()
    expect(state()).toEqual(earlier)
  }
})

test('undo leads on past a quotation that the study’s history has let go of, which redo doesn’t save again', async () => {
  const at = new Date(Date.now() + 1000).toISOString()
  const saved = { id: 'quotation', at, label: 'Save quotation', undone: false }
  api.history.list.mockResolvedValueOnce({ entries: [saved] })
  const transcript = await open()
  transcript.write('turn-1', 'Why then?')
  const repeat = vi.fn()
  await transcript.keepStoredStep({ repeat })
  api.history.list.mockResolvedValue({ entries: [] })
  expect(await transcript.step('undo')).toMatchObject({
    isDone: true,
    step: { stays: expect.stringContaining('it stays') },
  })
  await transcript.step('undo')
  expect(texts(transcript.getDocument())[0]).toBe('Why?')
  await transcript.step('redo')
  await transcript.step('redo')
  expect(texts(transcript.getDocument())[0]).toBe('Why then?')
  expect(repeat).not.toHaveBeenCalled()
})

test('speakers identified too long ago to be undone aren’t said to be as before', async () => {
  const at = new Date().toISOString()
  const identified = { id: 'speakers', at, label: 'Identify speakers', undone: false }
  api.history.list.mockResolvedValueOnce({ entries: [identified] })
  const transcript = await open()
  await transcript.keepStoredStep({ undone: 'The labels are as they were before.' })
  api.history.list.mockResolvedValue({ entries: [] })
  expect(await transcript.step('undo')).toMatchObject({
    step: { stays: expect.stringContaining('it stays') },
  })
})
