import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { appendNoteLine } from '../../shared/notes/appendNoteLine'
import { addInterview } from '../../testing/addInterview'
import { api as main } from '../../testing/api'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import type { AnnotatorTarget } from '../annotator/AnnotatorTarget'
import { draftFor } from '../annotator/Draft'
import { type Saved, saveAtOnce, savePanel } from '../annotator/savePassage'
import { api } from '../frame/api'
import { type OpenTranscript, openTranscript } from './OpenTranscript'
import type { Direction } from './TurnSteps'
import { transcriptSaves } from './transcriptSaves'
import { mergeTurnUp, patchTurn, splitTurn } from './turnEdits'

vi.mock('../frame/api', async (importOriginal) => {
  const { answerFromHandlers } = await import('../../testing/answerFromHandlers')
  answerFromHandlers()
  return importOriginal()
})
temporaryDataFolder()
// Time passes in leaps: what is typed within 20 seconds is stored as one step.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

/** Numbers that look like chance, and are the same each time. */
function chance(seed: number) {
  let state = Math.imul(seed, 2654435761)
  const below = (end: number) => {
    state = (Math.imul(state ^ (state >>> 15), 2246822519) + 0x9e3779b9) | 0
    return ((state ^ (state >>> 13)) >>> 0) % end
  }
  const pick = <Item>(items: readonly Item[]) => items[below(items.length)] as Item
  return { below, pick }
}

const SAID = [
  ['Speaker 1', 'Why did you go?'],
  ['Speaker 2', 'The tea was cold, and cold tea is sad.'],
  ['Speaker 1', 'And then?'],
  ['Speaker 2', 'I left. I left it there.'],
].map(([speaker = '', text = ''], index) => ({
  speaker,
  text,
  start: index * 9,
  end: index * 9 + 8,
}))

async function open(): Promise<OpenTranscript> {
  const { id } = await api.project.create({ title: 'Tea' })
  addInterview(id, 'ruth', makeDocument(...SAID))
  return openTranscript(id, 'ruth')
}

/** What the researcher has: the words, as they are shown and stored, and all that was saved about them. */
async function work({ projectId, getDocument }: OpenTranscript) {
  await transcriptSaves.flush()
  const { segments } = await api.transcript.load(projectId, 'ruth')
  expect(segments).toEqual(getDocument().segments)
  const extracts = await api.annotations.list(projectId)
  const codes = await api.codebook.list(projectId)
  return {
    turns: segments.map(({ speaker, text, linguistic_notes }) => [speaker, text, linguistic_notes]),
    records: extracts.map(({ note_text, code_ids, in_quote_bank }) => {
      const names = codes.flatMap(({ id, name }) => (code_ids.includes(id) ? name : []))
      return [note_text, names, in_quote_bank]
    }),
  }
}

/** Everything that can be done in the editor, as it comes. */
function hands(transcript: OpenTranscript, seed: number) {
  const { below, pick } = chance(seed)
  const { projectId } = transcript
  const anyTurn = () => pick(transcript.getDocument().segments)
  let made = 0

  async function annotate(save: (target: AnnotatorTarget) => Promise<Saved>) {
    await vi.waitUntil(() => !transcript.isHeld(), { interval: 1 })
    await transcriptSaves.flush()
    const segment = anyTurn()
    const words = pick([...segment.text.matchAll(/\S+/g)])
    if (!words) return
    const [quote] = words
    const place = { quoteStart: words.index, quoteEnd: words.index + quote.length, x: 0, y: 0 }
    const repeat = () => save({ segment, quote, ...place })
    for (const [field, line] of (await repeat()).lines) {
      transcript.repeatInTurns((turns) =>
        patchTurn(turns, segment.id, { [field]: appendNoteLine(segment[field], line) }),
      )
    }
    void transcript.keepStoredStep({ repeat })
  }
  const passage = (target: AnnotatorTarget) => ({
    source: { projectId, transcriptId: 'ruth', transcriptTitle: '', participant: '', source: '' },
    ...{ target, extracts: [], alsoQuotation: false, sentTo: new Set<string>() },
  })
  const press = async (direction: Direction) => {
    const pressed = Array.from({ length: below(6) }, () => transcript.step(direction))
    // Hands go on before the last press has come through.
    if (below(3) > 0) await Promise.all(pressed)
  }

  const deeds = {
    type() {
      const { id, text } = anyTurn()
      const place = below(text.length + 1)
      const typed = pick(['x', 'so ', ' very', 'no no', 'ah, well.'])
      for (let end = 1; end <= typed.length; end++) {
        transcript.write(id, text.slice(0, place) + typed.slice(0, end) + text.slice(place))
      }
    },
    delete() {
      const { id, text } = anyTurn()
      const place = below(text.length + 1)
      for (let start = place - 1; start >= Math.max(0, place - 9); start--) {
        transcript.write(id, text.slice(0, start) + text.slice(place))
      }
    },
    split: () =>
      transcript.changeTurns((turns) =>
        splitTurn(turns, anyTurn().id, below(20), `new-${seed}-${made++}`),
      ),
    join: () => transcript.changeTurns((turns) => mergeTurnUp(turns, anyTurn().id)),
    nameOne: () =>
      transcript.changeTurns((turns) => patchTurn(turns, anyTurn().id, { speaker: 'Zoe' })),
    nameAll: () => {
      const names = { [anyTurn().speaker]: pick(['Ann', 'Bea', 'Speaker 1']) }
      const rename = () => api.transcript.renameSpeakers(projectId, 'ruth', names)
      return transcript.changeStored(rename, 'The earlier names are back.')
    },
    note() {
      const written = { kind: 'linguistic', text: `Note ${made++}` } as const
      return annotate((target) =>
        savePanel.note({ ...passage(target), draft: { ...draftFor(target), ...written } }),
      )
    },
    code() {
      const name = `Code ${made++}`
      return annotate((target) =>
        savePanel.code({ ...passage(target), draft: { ...draftFor(target), name } }),
      )
    },
    quote: () => annotate((target) => saveAtOnce(passage(target), 'quote_bank')),
    rest: () => vi.setSystemTime(Date.now() + below(30_000)),
    save: () => transcriptSaves.flush(),
    undo: () => press('undo'),
    redo: () => press('redo'),
  }
  return () => pick(Object.values(deeds))()
}

/** Goes as far as undo or redo leads. Answers what there was on the way. */
async function goTo(direction: Direction, transcript: OpenTranscript) {
  const way = [await work(transcript)]
  for (;;) {
    const { step, isDone } = await transcript.step(direction)
    if (!step) return way
    expect(isDone).toBe(true)
    way.push(await work(transcript))
  }
}

/** The last two part a coded word in the middle, and do so again. */
const SEEDS = [...Array(25).keys(), 188, 235]
for (const seed of SEEDS) {
  test(`whatever was done is undone to the first word, and redone to the last (${seed})`, async () => {
    const transcript = await open()
    const first = await work(transcript)
    const act = hands(transcript, seed)
    for (let deed = 0; deed < 25; deed++) await act()
    await goTo('redo', transcript)
    const down = await goTo('undo', transcript)
    expect(down.at(-1)).toEqual(first)
    const up = await goTo('redo', transcript)
    expect(up.reverse()).toEqual(down)
  })
}

/** Undo asks for the steps there are, and then for each to be taken back. */
for (const request of ['list', 'undo'] as const) {
  test(`what is stored while undo is at work isn’t undone in place of its step (${request})`, async () => {
    const transcript = await open()
    const { projectId } = transcript
    const rename = () => api.transcript.renameSpeakers(projectId, 'ruth', { 'Speaker 1': 'Ann' })
    const named = await transcript.changeStored(rename, 'The earlier names are back.')
    await named?.stored?.found
    const shown = await work(transcript)
    const [turn] = transcript.getDocument().segments
    transcript.write(turn?.id ?? '', 'Why?')
    await transcriptSaves.flush()
    vi.setSystemTime(Date.now() + 30_000)
    await transcript.step('undo')

    const answer = main.history[request].getMockImplementation() as (
      ...asked: unknown[]
    ) => Promise<never>
    main.history[request].mockImplementationOnce(async (...asked: unknown[]) => {
      const answered = await answer(...asked)
      await api.codebook.add(projectId, { name: 'Tea' })
      return answered
    })
    expect(await transcript.step('undo')).toMatchObject({ isDone: false })
    expect(await work(transcript)).toEqual(shown)
    expect(await api.codebook.list(projectId)).toMatchObject([{ name: 'Tea' }])
  })
}
