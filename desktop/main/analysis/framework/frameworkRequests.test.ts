/*
 * Exercises the framework requests against real files in a temporary data folder, with two
 * interviews, Ann and Zoe, that say the same words. Most tests chart one cell of Ann's through
 * `save`, change something around it and look at the cell again as reading gives it. The main
 * concern is the mark of review: what it is computed from, what takes it away and when the file
 * itself changes. Tests that need a state `save` would refuse or alter write the workspace file
 * directly. The tables further down run one test per row.
 */
import { createHash } from 'node:crypto'
import { beforeEach, expect, test } from 'vitest'
import {
  ARRANGE_TREE_LABEL,
  type FrameworkCell,
  type FrameworkState,
} from '../../../shared/framework/frameworkState'
import { addInterview } from '../../../testing/addInterview'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import {
  makeFrameworkCategory,
  makeFrameworkComparison,
  makeFrameworkFinding,
} from '../../../testing/makeFrameworkState'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { whileLocked } from '../../../testing/whileLocked'
import { frameworkPath } from '../../../testing/workspacePaths'
import type { RequestContext } from '../../requests/handlers'
import { codebookPath } from '../../store/analysisFolder'
import { listHistory } from '../../store/history'
import { readIfThere, readJson, writeJson } from '../../store/jsonFiles'
import { createProject } from '../../store/projects'
import { saveTranscript, transcriptAbsolutePath } from '../../store/transcriptDocuments'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { writeAnnotations } from '../coding/annotations'
import { frameworkRequests as requests } from './frameworkRequests'
import { readFramework } from './frameworkWorkspace'

temporaryDataFolder()

const request = {} as RequestContext
/**
 * The quotation has to occur in the words of the interview, “At low “tide”.”, or a cell linking it
 * can't be marked as reviewed.
 */
const extract = makeAnnotation({
  id: 'low',
  transcript_id: 'Ann',
  segment_id: 'turn-1',
  quote: 'low “tide”',
  code_ids: ['sea'],
})

/**
 * Made anew before each test, as one test puts a study of another method in its place.
 */
let project: ChangingStudy
beforeEach(() => {
  project = withoutUndo(createProject({ title: 'Tides', method_type: 'framework' }).id)
  for (const id of ['Ann', 'Zoe'])
    addInterview(project, id, makeDocument({ text: 'At low “tide”.' }))
  // The second extract differs by id and interview alone, so a refusal of “hers” can come only
  // from whose passage it is.
  writeAnnotations(project, [extract, { ...extract, id: 'hers', transcript_id: 'Zoe' }])
  writeJson(codebookPath(project), [{ id: 'sea', name: 'Sea' }])
})

const read = () => readFramework(project)
/**
 * Sends the whole state as just read, with its current revision. The fields replace top-level keys
 * entirely: passing `cells` drops the rows that aren't in it, so a test that wants to keep them
 * has to spread them in.
 */
const save = (fields: object, label = 'Edit') => {
  const state = read()
  return requests.save(
    request,
    project,
    state.revision,
    { ...state, ...fields },
    label,
  ) as FrameworkState
}
/**
 * Linked to the code “sea”, which makes the coded extract part of what a review of the cell
 * covers.
 */
const category = (fields: object = {}) => [makeFrameworkCategory({ codeIds: ['sea'], ...fields })]
const cell = (fields: Partial<FrameworkCell> = {}) => ({
  cells: { Ann: { category: { summary: 'Waits.', evidenceIds: ['low'], ...fields } } },
})
/**
 * This is the cell as `readFramework` returns it, which can show a mark as lost while the file
 * still has it.
 */
const stored = () => read().cells.Ann?.category

// Reading must not create the file, so a study that was merely opened stays without one.
test('a study without a framework has an empty one, and only framework studies have any', () => {
  expect(read()).toMatchObject({ revision: 'empty', categories: [], findings: '' })
  expect(readIfThere(frameworkPath(project))).toBeNull()
  project = withoutUndo(createProject({ title: 'Tides', method_type: 'ipa' }).id)
  expect(read).toThrow('This workspace belongs to a framework analysis study.')
})

// The layout is passed ahead of the categories, yet has to end up last. The unknown field goes at
// the top level, while a further one inside a category is kept.
test('what is written has its fields in order, and no others', () => {
  save({
    unknown: true,
    layout: { spacing: 1, positions: {} },
    categories: category({ further: 1 }),
  })
  const file = readJson<FrameworkState>(frameworkPath(project), read())
  expect(Object.keys(file).join(' ')).toBe(
    'version revision categories cells familiarisation findings layout',
  )
  expect(file.categories[0]).toHaveProperty('further', 1)
  // Arranging the tree is saved but leaves no entry in the history, so the first save is the only
  // one listed.
  save({ layout: { spacing: 2, positions: {} } }, ARRANGE_TREE_LABEL)
  expect(listHistory(project).entries.map(({ label }) => label)).toEqual(['Edit'])
})

// The whole cell is compared, so the old reason for a review must be gone once the mark is given.
test('a review stands for the words, the coded passages and the linked ones', () => {
  save({ categories: category(), ...cell({ reviewed: true, reviewReason: 'Old.' }) })
  // One interview with one turn, given by its id and words. The speaker isn't in it, so renaming
  // one leaves the mark alone.
  const turns = '[[["turn-1","At low “tide”."]]]'
  // Three parts in a fixed order: the turns, the coded passages with id, codes and quotation, and
  // the linked passages with turn and quotation. Any difference in order or spacing gives another
  // digest.
  const basis = `[${turns},[["low",["sea"],"low “tide”",null,null]],[["turn-1","low “tide”",null,null]]]`
  const digest = createHash('sha256').update(basis).digest('hex')
  expect(stored()).toEqual({
    summary: 'Waits.',
    evidenceIds: ['low'],
    reviewed: true,
    reviewedSource: `v3:${digest}`,
  })
})

// Ann's own cell has to keep its mark through both steps, grouping and archiving, because nothing
// it was computed from has changed.
test('what was reviewed stays so while its interview is grouped, and after the case is separated', () => {
  save({ categories: category(), ...cell({ reviewed: true }) })
  const group = { id: 'both', name: 'Both', transcriptIds: ['Ann', 'Zoe'] }
  save({ caseGroups: [group] })
  expect(stored()?.reviewed).toBe(true)
  // The other rows are spread in, since `save` would otherwise replace Ann's cell with nothing.
  save({
    cells: {
      ...read().cells,
      both: { category: { summary: 'Wait.', evidenceIds: [], reviewed: true } },
    },
  })
  save({ caseGroups: [{ ...group, archived: true }] })
  expect(stored()?.reviewed).toBe(true)
  expect(read().cells.both?.category?.reviewed).toBe(true)
  // A second coded passage of Ann's changes what her mark covers, which shows that the mark was
  // still being checked and not merely carried along.
  writeAnnotations(project, [extract, { ...extract, id: 'new' }])
  expect(stored()?.reviewed).toBe(false)
})

/**
 * Each change is tried on two marks: `isKept` is for the one `save` gives now, `isOldKept` for one
 * without a prefix. The old one took in the speaker but not the coded passages, so those two rows
 * have opposite results.
 */
const changes: [change: string, make: () => void, isKept: boolean, isOldKept: boolean][] = [
  [
    'another interview',
    () => saveTranscript(project, 'Zoe', makeDocument({ text: 'High.' })),
    true,
    true,
  ],
  [
    'the words of the interview',
    () => saveTranscript(project, 'Ann', makeDocument({ text: 'High.' })),
    false,
    false,
  ],
  [
    'the speaker',
    () => saveTranscript(project, 'Ann', makeDocument({ text: 'At low “tide”.', speaker: 'Ann' })),
    true,
    false,
  ],
  [
    'what is coded',
    () => writeAnnotations(project, [extract, { ...extract, id: 'new' }]),
    false,
    true,
  ],
  ['the linked passage', () => writeAnnotations(project, []), false, false],
]
for (const [change, make, isKept, isOldKept] of changes) {
  test(`a change of ${change} is noticed by the marks that took it in`, () => {
    save({ categories: category(), ...cell({ reviewed: true }) })
    const linked = '[["turn-1","low “tide”",null,null]]'
    // The basis of the old mark: turns with their speaker, then the linked passages, and nothing
    // about coding.
    const basis = `[[[["turn-1","At low “tide”.","Participant"]]],${linked}]`
    const reviewedSource = createHash('sha256').update(basis).digest('hex')
    // Read before the change is made, because afterwards the cell would come back with its mark
    // already taken away in some rows.
    const file = read()
    const old = { ...file.cells.Ann?.category, reviewedSource }
    make()
    expect(stored()?.reviewed).toBe(isKept)
    // Written past `save`, which would put a mark of its own in the place of the old one.
    writeJson(frameworkPath(project), { ...file, cells: { Ann: { category: old } } })
    expect(stored()?.reviewed).toBe(isOldKept)
  })
}

// The “v2” mark has the speaker in its basis, so the new name alone would undo it. The read
// request has to come first, while the mark still matches; the rename after it then leaves the
// review standing.
test('what was reviewed in an earlier version survives the next naming', async () => {
  save({ categories: category(), ...cell({ reviewed: true }) })
  const basis =
    '[[[["turn-1","At low “tide”.","Participant"]]],[["low",["sea"],"low “tide”",null,null]],[["turn-1","low “tide”",null,null]]]'
  const reviewedSource = `v2:${createHash('sha256').update(basis).digest('hex')}`
  const file = read()
  const cells = { Ann: { category: { ...file.cells.Ann?.category, reviewedSource } } }
  writeJson(frameworkPath(project), { ...file, cells })
  await requests.read(request, project)
  saveTranscript(project, 'Ann', makeDocument({ text: 'At low “tide”.', speaker: 'Ruth' }))
  expect(stored()?.reviewed).toBe(true)
})

// A mark can't be computed without the words of the interview, so giving one is refused while the
// file is locked. A mark given before is not taken for lost just because it can't be checked:
// saving something else meanwhile keeps it.
test('an interview that is locked for a moment takes no mark, and none is given meanwhile', () => {
  save({ categories: category(), ...cell({ evidenceIds: [] }) })
  const review = () => save(cell({ evidenceIds: [], reviewed: true }))
  whileLocked(transcriptAbsolutePath(project, 'Ann'), () => {
    expect(review).toThrow('An interview can’t be read at the moment.')
  })
  review()
  whileLocked(transcriptAbsolutePath(project, 'Ann'), () => save({ findings: 'They wait.' }))
  expect(stored()?.reviewed).toBe(true)
})

test('a mark lost on reading stays in the file until somebody saves', () => {
  save({ categories: category(), ...cell({ reviewed: true }) })
  saveTranscript(project, 'Ann', makeDocument({ text: 'At low “tide”. Ah.' }))
  // Compared as raw text, so a rewrite of the file on reading would be noticed.
  const before = readIfThere(frameworkPath(project))
  expect(stored()).toMatchObject({
    reviewed: false,
    reviewReason: 'Linked material changed. Review the summary in context.',
  })
  expect(readIfThere(frameworkPath(project))).toBe(before)
  // A page that still shows the mark reviews the cell again.
  save(cell({ reviewed: true }))
  // The mark is now taken from the longer interview, so it holds on the next read.
  expect(stored()).toMatchObject({ reviewed: true })
})

/**
 * The first two rows still send `reviewed: true`, and lose the mark because the cell differs from
 * the one that was reviewed. The others leave the cell alone and change the category it is charted
 * under.
 */
const unmarked: [rule: string, fields: object, reason: string][] = [
  ['another summary', cell({ reviewed: true, summary: 'Goes.' }), 'Summary or links changed.'],
  ['other evidence', cell({ reviewed: true, evidenceIds: [] }), 'Summary or links changed.'],
  [
    'another definition',
    { categories: category({ definition: 'New.' }) },
    'Review after framework change.',
  ],
  [
    'an empty rule in the place of none',
    { categories: category({ inclusion: '' }) },
    'Review after framework change.',
  ],
]
for (const [rule, fields, reviewReason] of unmarked) {
  test(`${rule} takes the mark of review away`, () => {
    save({ categories: category(), ...cell({ reviewed: true }) })
    save(fields)
    expect(stored()).toMatchObject({ reviewed: false, reviewReason })
  })
}

// Three conditions are tried in turn. A linked extract doesn't make up for a blank summary, the
// quotation must still occur in the interview, and the linked extract must still exist.
test('what is marked as reviewed has to hold', () => {
  const charted = { categories: category() }
  expect(() => save({ ...charted, ...cell({ reviewed: true, summary: ' ' }) })).toThrow(
    'Write a summary or explain why this category was not discussed before marking it reviewed.',
  )
  // Saved without the mark first, which is allowed, so that the link is in place before its
  // extract is changed and then removed.
  save({ ...charted, ...cell() })
  writeAnnotations(project, [{ ...extract, quote: 'high tide' }])
  expect(() => save(cell({ reviewed: true }))).toThrow('no longer matches the source')
  writeAnnotations(project, [])
  expect(() => save(cell({ reviewed: true }))).toThrow(
    'Review the missing source quotation before marking this cell reviewed.',
  )
})

const group = (fields: object) => ({
  caseGroups: [{ id: 'both', name: 'Both', transcriptIds: ['Ann', 'Zoe'], ...fields }],
})
const finding = (fields: object) => ({ findingsSections: [makeFrameworkFinding(fields)] })
/**
 * The key is the id of an interview, or “dataset” for notes that belong to none in particular.
 */
const journal = (key: string, fields: object = {}) => ({
  familiarisation: { [key]: { text: '', observations: [{ id: 'n', text: '', ...fields }] } },
})
/**
 * Counted from 0 with the end left out: in “At low “tide”.” characters 3, 4 and 5 are “low”. The
 * last row of the table keeps the range and changes the quotation, so the two no longer agree.
 */
const anchor = { segmentId: 'turn-1', quote: 'low', start: 3, end: 6 }
const OTHER_CASE = 'Choose evidence from an interview in this case.'

/**
 * Each row has one link that can't be made. “hers” is Zoe's, so neither a case of Ann alone nor
 * Ann's cell can take it; and once a case has claimed “low”, Ann's own cell can't link it either.
 */
const refused: [link: string, fields: object, refusal: string][] = [
  [
    'a code that is gone',
    { categories: category({ codeIds: ['gone'] }) },
    'A selected code is no longer available.',
  ],
  ['a case named as an interview', group({ id: 'Ann' }), 'Choose a new identity for this case.'],
  [
    'a case named as a row that is charted',
    group({ id: 'charted' }),
    'Choose a new identity for this case.',
  ],
  [
    'a case of a missing interview',
    group({ transcriptIds: ['gone'] }),
    'One of these interviews is no longer in this study.',
  ],
  [
    'a passage from elsewhere',
    group({ transcriptIds: ['Ann'], annotationIds: ['hers'] }),
    'Choose passages from sources in this case.',
  ],
  [
    'a comparison of no case',
    { comparisons: [makeFrameworkComparison({ caseIds: ['gone'] })] },
    'Choose a case available in this study.',
  ],
  [
    'a finding from no case',
    finding({ cellLinks: [{ caseId: 'gone', categoryId: 'category' }] }),
    'Choose a chart cell available in this study.',
  ],
  [
    'a finding without its quotation',
    finding({ evidenceIds: ['gone'] }),
    'A findings quotation is unavailable.',
  ],
  ['a row of no interview', { cells: { gone: {} } }, 'That interview is no longer in this study.'],
  ['evidence from another case', cell({ evidenceIds: ['hers'] }), OTHER_CASE],
  [
    'evidence that another case has taken',
    { ...group({ transcriptIds: ['Ann'], annotationIds: ['low'] }), ...cell() },
    OTHER_CASE,
  ],
  ['a journal of no interview', journal('gone'), 'That source is no longer in this study.'],
  [
    'a note on words of no interview',
    journal('dataset', anchor),
    'Attach the note to an interview.',
  ],
  ['a note on other words', journal('Ann', { ...anchor, quote: 'sea' }), 'That passage changed.'],
]
for (const [link, fields, refusal] of refused) {
  test(`${link} is refused, unless it was there before`, () => {
    const state = save({ categories: category() })
    // Puts in a row that belongs to no interview or case. It is there for the case that tries to
    // take “charted” as its id, and reaches the file directly because `save` refuses a new row of
    // that kind.
    const charted = { ...state, cells: { charted: {} } }
    writeJson(frameworkPath(project), charted)
    const before = readIfThere(frameworkPath(project))
    expect(() => save(fields)).toThrow(refusal)
    // A refused save must leave the file exactly as it was, with nothing half written.
    expect(readIfThere(frameworkPath(project))).toBe(before)
    // The same fields are now in the file already, so an unrelated save has to go through;
    // otherwise a link that broke later would block all further work.
    writeJson(frameworkPath(project), { ...charted, ...fields })
    // The two rows about a case's id are left out of this second half, and for them the refusal
    // alone is tested.
    if (!link.includes('named as')) expect(save({ findings: 'On.' }).findings).toBe('On.')
  })
}
