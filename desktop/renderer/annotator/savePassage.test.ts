/*
 * Runs the annotator's panels and its at-once actions against real handlers and a temporary data
 * folder, then reads back what was stored. Each test starts with a new project that holds one
 * code, one theme and one personal theme. The helper `save` reads the extracts, fills a draft and
 * calls the panel, so that successive saves see what the earlier ones wrote. Tables cover the
 * confirmations and the refusals; the tests after them cover reuse of names and extracts, colours,
 * retries and the diary.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Annotation } from '../../shared/coding/annotations'
import { answerFromHandlers } from '../../testing/answerFromHandlers'
import { api } from '../../testing/api'
import { makeTurn } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { wholeExtract } from '../../testing/wholeWorkspaces'
import type { AnnotatorTarget, PanelAction } from './AnnotatorTarget'
import { type Draft, draftFor } from './Draft'
import { saveAtOnce, savePanel } from './savePassage'

vi.mock('../frame/api', () => import('../../testing/api'))
temporaryDataFolder()

const text = 'The tea went cold. Nobody came.'
const segment = makeTurn({ id: 'turn-12', line_number: 12, start: 65, speaker: 'Ana', text })
/**
 * The phrase ends the turn: 19 characters come before it and 12 are in it, which makes 31, the
 * length of the text.
 */
const phrase: AnnotatorTarget = {
  segment,
  quote: 'Nobody came.',
  quoteStart: 19,
  quoteEnd: 31,
  x: 0,
  y: 0,
}
/**
 * A turn that already has a statement, so personal themes can be linked without writing one in the
 * draft.
 */
const stated = { ...phrase, segment: { ...segment, experiential_statement: 'Left alone' } }

let projectId: string
/**
 * Shared by the saves within one test, which lets a second attempt know what the first has sent.
 */
let sentTo: Set<string>
beforeEach(async () => {
  // The reset clears what an earlier test left on the mocks, so the handlers are connected after
  // it and before the first API call.
  vi.resetAllMocks()
  answerFromHandlers()
  projectId = (await api.project.create({ title: 'Tides' })).id
  sentTo = new Set()
  await api.codebook.add(projectId, { name: 'Home Life' })
  await api.themes.add(projectId, { name: 'Time' })
  await api.ipa.addPet(projectId, { name: 'Belonging' })
})

/**
 * The extracts are read at each call. A list kept from before would hide earlier saves from the
 * search for the same words and from the choice of colour.
 */
const passageOf = async (target: AnnotatorTarget) => ({
  source: {
    projectId,
    transcriptId: 'ana',
    transcriptTitle: 'Interview 01',
    participant: 'Ana',
    source: 'transcripts/ana.json',
  },
  target,
  extracts: await api.annotations.list(projectId),
})

/**
 * `alsoQuotation` is on for every panel, so a row that expects `in_quote_bank: false` shows that
 * the panel decided against it.
 */
async function save(action: PanelAction, draft: Partial<Draft>, target = phrase) {
  const passage = await passageOf(target)
  return savePanel[action]({
    ...passage,
    draft: { ...draftFor(target), ...draft, action },
    alsoQuotation: true,
    sentTo,
  })
}
const newest = async () => (await api.annotations.list(projectId)).at(-1)

const whole = { quote: text, quote_start: 0, quote_end: 31 }
/**
 * `extract` lists just the fields that matter to a row, while `lines`, the texts for the turn
 * itself, must match completely and counts as empty when left out.
 */
const panels: [
  action: PanelAction,
  draft: Partial<Draft>,
  target: AnnotatorTarget,
  confirmation: string,
  extract: object,
  lines?: [field: string, text: string][],
][] = [
  ['code', { name: ' home life ' }, phrase, 'Coded as “Home Life”.', { in_quote_bank: true }],
  ['theme', { name: 'TIME' }, phrase, 'Linked to theme “Time”.', { theme: 'Time' }],
  [
    'note',
    { kind: 'linguistic', text: ' Short. ' },
    phrase,
    'Linguistic note added.',
    { note_kind: 'linguistic', note_text: 'Short.', quote_start: 19, quote_end: 31 },
    [['linguistic_notes', 'Short.']],
  ],
  [
    'note',
    { kind: 'experiential', text: 'Waiting' },
    phrase,
    'Experiential statement added for the highlighted phrase.',
    { note_kind: 'experiential', quote_start: 19, color: '#f2d382', in_quote_bank: false },
  ],
  [
    'note',
    { kind: 'experiential', text: 'Waiting', scope: 'whole' },
    phrase,
    'Experiential statement added for the whole turn.',
    whole,
    [['experiential_statement', 'Waiting']],
  ],
  [
    'ipa_note',
    { kind: 'exploratory', text: 'Cold.', statement: 'Waiting', name: 'belonging', isRisk: true },
    phrase,
    'Descriptive note added with experiential statement · Personal theme “Belonging”.',
    { pet: 'Belonging', note_kind: 'exploratory', flags: { identifying_risk: true } },
    [
      ['exploratory_notes', 'Cold.'],
      ['experiential_statement', 'Waiting'],
    ],
  ],
  [
    'ipa_note',
    { kind: 'conceptual', text: 'Cold.', name: 'Distance' },
    stated,
    'Conceptual note added · Personal theme “Distance”.',
    { pet: 'Distance', in_quote_bank: false },
    [['conceptual_notes', 'Cold.']],
  ],
  [
    'pet',
    { name: 'Belonging', statement: 'Waiting' },
    phrase,
    'Statement created and linked as evidence for PET “Belonging”: the highlighted passage is saved with it.',
    { pet: 'Belonging', note_kind: 'experiential', note_text: 'Waiting', quote_end: 31 },
    [['experiential_statement', 'Waiting']],
  ],
  [
    'pet',
    { name: 'Distance' },
    stated,
    'Linked as evidence for PET “Distance”: the highlighted passage is saved with it.',
    { pet: 'Distance', note_kind: 'none' },
  ],
]
test.each(panels)(
  '%s with %o',
  async (action, draft, target, confirmation, extract, lines = []) => {
    // The result is compared in full, the stored extract in part. The timestamp follows from the
    // turn's start: 65 seconds is 01:05.
    expect(await save(action, draft, target)).toEqual({ confirmation, isUndoable: true, lines })
    expect(await newest()).toMatchObject({
      segment_id: 'turn-12',
      line_number: 12,
      timestamp: '01:05',
      source: 'transcripts/ana.json',
      ...extract,
    })
  },
)

test('there is a panel for each text that is kept of a passage', async () => {
  const draft = { name: 'Tea', text: 'Cold.', statement: 'Waiting' }
  for (const action of Object.keys(savePanel) as PanelAction[]) await save(action, draft)
  const extracts = await api.annotations.list(projectId)
  // A text field of the sample counts as missing when it is empty on every extract that the panels
  // saved.
  const isMissing = ([field, value]: [string, unknown]) =>
    typeof value === 'string' && !extracts.some((extract) => extract[field as keyof Annotation])
  const missing = Object.entries(wholeExtract).filter(isMissing)
  // A group theme is given to a personal one.
  expect(missing.map(([field]) => field)).toEqual(['get'])
})

test('names that exist are used again in any case, others are made', async () => {
  await save('code', { name: 'home life' })
  await save('code', { name: 'Tea' })
  // The draft has no statement, so this needs the turn that already has one.
  await save('pet', { name: 'belonging' }, stated)
  const codes = await api.codebook.list(projectId)
  expect(codes.map(({ name }) => name)).toEqual(['Home Life', 'Tea'])
  const { pets } = await api.ipa.list(projectId)
  expect(pets.map(({ name }) => name)).toEqual(['Belonging'])
})

test('the same words are one passage with all their codes', async () => {
  const other = { ...phrase, quote: 'The tea', quoteStart: 0, quoteEnd: 7 }
  await save('note', { text: 'Cold.' })
  await save('code', { name: 'Tea' })
  // A start of 18 is one too early, but the search from there finds the words at 19, so this is
  // the same passage as before.
  await save('code', { name: 'Home Life' }, { ...phrase, quoteStart: 18 })
  await save('code', { name: 'Tea' })
  await save('code', { name: 'Tea' }, other)
  const coded = (await api.annotations.list(projectId)).map(({ code_ids }) => code_ids.length)
  // The note's extract is not a plain one and takes no codes. The phrase has Tea and Home Life,
  // with the second Tea adding nothing, and the other words have an extract of their own.
  expect(coded).toEqual([0, 2, 1])
})

const refusals: [action: PanelAction, draft: Partial<Draft>, sentence: string][] = [
  ['code', {}, 'Choose or name a code.'],
  ['theme', {}, 'Name the theme.'],
  ['memo', { text: ' ' }, 'Name the memo.'],
  ['note', { kind: 'experiential' }, 'Write the statement first.'],
  ['ipa_note', { name: 'Belonging' }, 'Write the note first.'],
  [
    'ipa_note',
    { text: 'Cold.', name: 'Belonging' },
    'Add an experiential statement to link a personal theme: themes are built from statements.',
  ],
  [
    'pet',
    { name: 'Distance' },
    'Write the experiential statement first: themes are built from statements.',
  ],
]
test.each(refusals)('%s with %o writes nothing', async (action, draft, sentence) => {
  await expect(save(action, draft)).rejects.toThrow(sentence)
  // No extract was stored, and the one personal theme is that of the setup: "Distance" must not be
  // left behind by a save that was refused.
  expect([await newest(), (await api.ipa.list(projectId)).pets.length]).toEqual([undefined, 1])
})

test('statements on one turn take different colours, also when it was moved or merged', async () => {
  await save('note', { kind: 'experiential', text: 'Waiting' })
  // The line differs but the turn's id is the same, so the first statement still counts and its
  // colour is taken.
  const moved = { ...phrase, segment: { ...segment, line_number: 13 } }
  await save('note', { kind: 'experiential', text: 'Alone' }, moved)
  expect(await newest()).toMatchObject({ color: '#eec2bf', note_text: 'Alone' })
  const merged = { ...phrase, segment: { ...segment, id: 'turn-11', text: `So. ${text}` } }
  await save('note', { kind: 'experiential', text: 'Cold' }, merged)
  expect(await newest()).toMatchObject({ color: '#eec2bf', note_text: 'Cold' })
})

test('a memo that could not be recorded is not sent its passage again', async () => {
  // Fails once, after the passage has gone to the memo; the next save reaches the handler again.
  api.annotations.add.mockRejectedValueOnce(new Error('This Mac is full.'))
  await expect(save('memo', { text: 'Silences' })).rejects.toThrow('This Mac is full.')
  expect(await save('memo', { text: 'Silences' })).toMatchObject({
    confirmation: 'Passage sent to memo “Silences”.',
    isUndoable: false,
  })
  // One call for two saves: `sentTo` kept the second from sending the passage again.
  expect(api.analysis.addExtract.mock.calls).toEqual([
    [
      projectId,
      {
        folder: 'memos',
        note_title: 'Silences',
        line_number: 12,
        timestamp: '01:05',
        speaker: 'Ana',
        text: 'Nobody came.',
        source: 'transcripts/ana.json',
      },
    ],
  ])
  expect(await newest()).toMatchObject({ memo: 'Silences' })
})

test('a reflexive note goes to the diary alone, with the words it is about', async () => {
  await save('reflexive', { text: 'I rushed her.' })
  expect(api.diary.add.mock.lastCall?.[1]).toEqual({
    title: 'Reflexive note: turn 12 · Ana',
    text: 'I rushed her.\n\n> Turn 12 · “Nobody came.”',
    tags: [],
    transcript_id: 'ana',
    links: [],
  })
  // The diary entry carries the quoted words itself, and no extract is stored for them.
  expect(await newest()).toBeUndefined()
})

test('quotations and marks are saved at once; marks for safety are no quotations', async () => {
  // Read once, before either save, so both calls work with an empty list of extracts.
  const passage = await passageOf(phrase)
  expect((await saveAtOnce(passage, 'quote_bank')).confirmation).toBe('Saved as a quotation.')
  expect(await newest()).toMatchObject({ in_quote_bank: true, flags: { strong_quote: false } })
  expect((await saveAtOnce(passage, 'risk')).confirmation).toBe(
    'Flagged as an identifying-detail risk.',
  )
  expect(await newest()).toMatchObject({ in_quote_bank: false, flags: { identifying_risk: true } })
})
