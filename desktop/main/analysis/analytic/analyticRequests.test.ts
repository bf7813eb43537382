/*
 * Runs the analytic requests against studies in a temporary data folder and checks which drafts
 * are taken, which are refused and how long a review mark holds. Each test first calls `study` or
 * `contentStudy`, which sets the shared `project` with the interviews Ann and Zoe and three
 * extracts. Drafts then go through `save` or `review`, which read the stored state again at every
 * call, so the revision they send is the current one. The last test changes the codebook and
 * follows the effect into the categories.
 */
import { createHash } from 'node:crypto'
import { rmSync, writeFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import type {
  AnalyticMethod,
  AnalyticState,
  ContentUnitDecision,
  NarrativeAccountRecord,
} from '../../../shared/analytic/analyticState'
import {
  changeContentCategory,
  contentUnitStatus,
  EMPTY_CONTENT_UNIT,
} from '../../../shared/analytic/contentUnits'
import { newGroundedFinding } from '../../../shared/analytic/findingsSections'
import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import { addInterview } from '../../../testing/addInterview'
import {
  makeAccount,
  makeAccountComparison,
  makeAnalyticCategory,
  makeAnalyticState,
  makeEpisode,
  makeGroundedComparison,
} from '../../../testing/makeAnalyticState'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { whileLocked } from '../../../testing/whileLocked'
import { analyticPath } from '../../../testing/workspacePaths'
import { projectRequests } from '../../projects/projectRequests'
import type { RequestContext } from '../../requests/handlers'
import { nextChanges, undo } from '../../store/history'
import { deleteTranscript } from '../../store/interviews'
import { readIfThere, writeJson } from '../../store/jsonFiles'
import { createProject } from '../../store/projects'
import { saveTranscript, transcriptAbsolutePath } from '../../store/transcriptDocuments'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { listAnnotations, removeAnnotation, writeAnnotations } from '../coding/annotations'
import { addCode, listCodes, removeCode } from '../coding/codes'
import { codebookRequests } from '../records/codebookRequests'
import { analyticRequests as requests } from './analyticRequests'
import { readAnalytic } from './analyticWorkspace'

temporaryDataFolder()

const request = {} as RequestContext
const words = makeDocument({ text: 'At low tide.' }, { text: 'Then high tide.' })

let project: ChangingStudy
function study(method_type: AnalyticMethod): void {
  project = withoutUndo(createProject({ title: 'Tides', method_type }).id)
  for (const interview of ['Ann', 'Zoe']) addInterview(project, interview, words)
  // In "At low tide." the word "low" starts at 3. The extract 'lost' has the same place but quotes
  // "ebb", which the turn doesn't contain, so it stands for a passage that no longer matches.
  const passage = { transcript_id: 'Ann', segment_id: 'turn-1', quote: 'low', quote_start: 3 }
  writeAnnotations(project, [
    makeAnnotation({ ...passage, id: 'low' }),
    makeAnnotation({ ...passage, id: 'lost', quote: 'ebb' }),
    makeAnnotation({ id: 'high', transcript_id: 'Zoe', segment_id: 'turn-2', quote: 'high' }),
  ])
}

const read = () => readAnalytic(project)
/**
 * Fields given here replace whole parts of the stored state. One given as undefined also replaces
 * what was stored, which the test on findings sections relies on.
 */
const save = (fields: Partial<AnalyticState>, label = 'Edit') => {
  const state = read()
  return requests.save(
    request,
    project,
    state.revision,
    { ...state, ...fields },
    label,
  ) as AnalyticState
}

test('a study without a workspace starts with an empty one of its method', () => {
  study('narrative')
  const empty = makeAnalyticState({ method: 'narrative' })
  expect(read()).toEqual(empty)
  // Reading makes up the empty workspace without writing it; the file comes with the first save.
  expect(readIfThere(analyticPath(project))).toBeNull()
  expect(() => save({ method: 'grounded_theory' })).toThrow('The method is fixed for this study.')
  const { revision } = save({})
  expect(read()).toEqual({ ...empty, revision })

  const other = JSON.stringify(makeAnalyticState({ method: 'grounded_theory' }))
  // Written straight to the file, as `save` refuses another method. The failed read has to leave
  // the text as it was.
  writeFileSync(analyticPath(project), other)
  expect(read).toThrow('The saved analysis method does not match this study.')
  expect(readIfThere(analyticPath(project))).toBe(other)
})

test('sections and comparisons go only when a draft says so', () => {
  study('grounded_theory')
  save({ findingsSections: [newGroundedFinding('a')] })
  // Undefined is a draft that says nothing of sections, and is refused so that stored ones aren't
  // lost by accident. The empty list below says outright that they should go.
  expect(() => save({ findingsSections: undefined })).toThrow(
    'This study includes findings sections.',
  )
  expect(save({ findingsSections: [] }).findingsSections).toEqual([])
})

test('links that were stored may stay, and new ones lead somewhere', () => {
  study('grounded_theory')
  const sea = addCode(project, { name: 'Sea' }).id
  const linked = makeAnalyticCategory('shore', { codeIds: [sea], evidenceIds: ['low'] })
  save({ categories: [linked] })
  removeCode(project, sea)
  removeAnnotation(project, 'low')
  // Code and extract are both gone by now, but 'shore' was stored with these links, so a change of
  // its memo still goes through.
  save({ categories: [{ ...linked, memo: 'Still here.' }] })

  const gone = 'Choose an available source passage from this account.'
  const compared = makeGroundedComparison({ leftId: 'high', rightId: 'shore' })
  const withCategory = { ...compared, rightKind: 'category' as const }
  // Each row is tried against the same stored category 'shore'. The links it may keep are refused
  // for 'cliff', which is new and would be making them for the first time. The texts are parts of
  // the messages, since `toThrow` looks for a substring.
  const refused: [Partial<AnalyticState>, string][] = [
    [
      { categories: [makeAnalyticCategory('cliff', { codeIds: [sea] })] },
      'A selected code is no longer available.',
    ],
    [{ categories: [makeAnalyticCategory('cliff', { evidenceIds: ['low'] })] }, gone],
    [
      { categories: [makeAnalyticCategory('cliff', { evidenceIds: ['lost'] })] },
      'no longer matches the source',
    ],
    [{ comparisons: [{ ...compared, rightId: 'low' }] }, gone],
    [
      { comparisons: [{ ...compared, rightId: 'lost', transcriptIds: ['Bea'] }] },
      'Choose an interview in this study.',
    ],
    [{ comparisons: [withCategory] }, gone],
    [
      { comparisons: [withCategory], categories: [{ ...linked, archived: true }] },
      'Restore this category before',
    ],
    [{ findingsSections: [{ ...newGroundedFinding('a'), evidenceIds: ['low'] }] }, gone],
  ]
  for (const [fields, refusal] of refused) expect(() => save(fields)).toThrow(refusal)
})

/**
 * The usual episode rests on 'low', a passage of Ann, so an account of Zoe alone has to replace
 * its episodes, as 'two' does further down.
 */
const account = (id: string, fields: Partial<NarrativeAccountRecord> = {}) =>
  makeAccount(id, { episodes: [makeEpisode({ evidenceIds: ['low'] })], ...fields })

test('an account tells of its own interviews', () => {
  study('narrative')
  const outside = 'This episode still links to an interview outside the account.'
  const refused: [Partial<NarrativeAccountRecord>, string][] = [
    [{ transcriptIds: ['Bea'] }, 'Choose an interview in this study.'],
    [{ transcriptIds: ['Zoe'] }, 'Choose an available source passage from this account.'],
  ]
  for (const [fields, refusal] of refused) {
    expect(() => save({ accounts: [account('one', fields)] })).toThrow(refusal)
  }
  save({ accounts: [account('one')] })
  // The same draft as in the second row above, but now the link to 'low' is stored with the
  // account. The refusal therefore speaks of the episode left outside and not of an unavailable
  // passage.
  expect(() => save({ accounts: [account('one', { transcriptIds: ['Zoe'] })] })).toThrow(outside)
})

test('a comparison of accounts is checked when it is made and when it is restored', () => {
  study('narrative')
  const compared = makeAccountComparison()
  const two = account('two', { transcriptIds: ['Zoe'], episodes: [] })
  const accounts = [account('one'), two]
  const archivedAccounts = [account('one'), { ...two, archived: true }]
  const restore = 'Restore the account before starting or restoring a comparison with it.'
  expect(() => save({ accounts: archivedAccounts, narrativeComparisons: [compared] })).toThrow(
    restore,
  )
  save({ accounts, narrativeComparisons: [compared] })
  // The comparison is stored and unchanged, so one of its accounts may be archived under it.
  save({ accounts: archivedAccounts })
  save({ narrativeComparisons: [{ ...compared, archived: true }] })
  // Archived by the save before, the comparison now counts as restored, and the check on its
  // accounts runs again.
  expect(() => save({ narrativeComparisons: [compared] })).toThrow(restore)
  // The next draft restores the account 'two' as well, which leaves its deleted interview as the
  // one thing in the way.
  deleteTranscript('Zoe')
  expect(() => save({ accounts, narrativeComparisons: [compared] })).toThrow(
    'Restore the missing interview before comparing this account.',
  )
})

const rules = { definition: 'Water.', inclusion: 'Wet.', exclusion: 'Dry.' }
const orientation = { approach: '', unit: 'A passage', context: '' }
/**
 * Replaces all units by one decision on 'low', in the category 'sea' unless the fields say
 * otherwise.
 */
const decide = (fields: Partial<ContentUnitDecision>) => ({
  units: { low: { ...EMPTY_CONTENT_UNIT, categoryIds: ['sea'], ...fields } },
})
/**
 * The decision is spread last, so units given in `parts` would be lost. `unitId` names the unit to
 * review and can differ from the one in the draft.
 */
const review = (
  fields: Partial<ContentUnitDecision>,
  parts: Partial<AnalyticState> = {},
  unitId = 'low',
) => {
  const state = { ...read(), ...parts, ...decide(fields) }
  return requests.reviewUnit(request, project, state.revision, state, unitId) as AnalyticState
}
const status = (state = read()) => contentUnitStatus(state.units.low)

function contentStudy(): void {
  study('content_analysis')
  save({
    orientation,
    categories: [
      makeAnalyticCategory('sea', rules),
      makeAnalyticCategory('old', { archived: true }),
    ],
  })
}

test('only its review marks a unit as reviewed, and only when it is ready', async () => {
  contentStudy()
  // Tried twice, so that the claim meets a unit that isn't stored yet and then one that is. A
  // plain save turns neither into a reviewed one.
  for (const _time of ['first', 'again']) {
    expect(status(save(decide({ reviewed: true })))).toBe('In progress')
  }
  // Each row spoils one condition of a unit that is otherwise ready. The last sets the unit aside
  // while `decide` still puts it in 'sea'.
  const refused: [Partial<ContentUnitDecision>, Partial<AnalyticState>, string][] = [
    [{}, { orientation: { ...orientation, unit: ' ' } }, 'Describe your coding unit before'],
    [{ categoryIds: [] }, {}, 'Assign a category or set this unit aside'],
    [{ categoryIds: ['old'] }, {}, 'Replace or remove archived category assignments'],
    [{ excluded: true }, {}, 'An excluded unit cannot also be assigned to categories.'],
  ]
  for (const [fields, parts, refusal] of refused) {
    expect(() => review({ reviewed: true, ...fields }, parts)).toThrow(refusal)
  }
  // Every plain object inherits 'constructor', so a lookup that doesn't ask for an own key would
  // find a unit by that name.
  for (const unitId of ['gone', 'constructor']) {
    expect(() => review({}, {}, unitId)).toThrow('Choose a content unit in this study.')
  }
  expect(() => save({ units: { gone: EMPTY_CONTENT_UNIT } })).toThrow(
    'That content unit is no longer',
  )

  expect(status(review({ reviewed: true }))).toBe('Reviewed')
  expect(await requests.read(request, project)).toEqual(read())
  // No label is passed to `reviewUnit`: the name in the history follows from whether the decision
  // is marked as reviewed.
  expect(nextChanges(project).undo).toBe('Mark content unit reviewed')
  expect(status(save({ findings: 'More.' }))).toBe('Reviewed')
  const { signature } = read().units.low as ContentUnitDecision
  // Reopened with its signature kept, the unit asks for another look; without one, as in the loop
  // above, it was in progress.
  expect(status(review({ reviewed: false, signature }))).toBe('Needs another look')
  expect(nextChanges(project).undo).toBe('Reopen content unit')
})

/**
 * Each change touches something a review rests on. They are functions because they need the study
 * that the test sets up first. The decision is changed with its mark and signature left in, so the
 * changed summary alone has to undo the review.
 */
const changes: [what: string, change: () => void][] = [
  ['the interview', () => saveTranscript(project, 'Ann', makeDocument({ text: 'At low tide!' }))],
  [
    'the extract',
    () =>
      writeAnnotations(
        project,
        listAnnotations(project).map((one) => ({ ...one, quote: 'At low', quote_start: 0 })),
      ),
  ],
  [
    'the decision',
    () =>
      save({ units: { low: { ...(read().units.low as ContentUnitDecision), summary: 'Ebb.' } } }),
  ],
  [
    'a rule of its category',
    () => save({ categories: [makeAnalyticCategory('sea', { ...rules, exclusion: '' })] }),
  ],
  [
    'the name of its category',
    () => save({ categories: [makeAnalyticCategory('sea', { ...rules, name: 'Ocean' })] }),
  ],
  ['the orientation', () => save({ orientation: { ...orientation, context: 'Coast.' } })],
]
test.each(changes)('a reviewed unit needs another look after a change of %s', (_what, change) => {
  contentStudy()
  review({ reviewed: true })
  change()
  expect(status()).toBe('Needs another look')
})

const writings: [what: string, write: (text: string) => Partial<AnalyticState>][] = [
  ['the coding unit', (text) => ({ orientation: { ...orientation, unit: `A passage${text}` } })],
  [
    'the definition of its category',
    (text) =>
      changeContentCategory(read(), 'sea', () => ({ definition: `${rules.definition}${text}` })),
  ],
]
test.each(writings)(
  'a reviewed unit rests on the words of %s, not on its blanks',
  (_what, write) => {
    contentStudy()
    review({ reviewed: true })
    // Each text is put after the original words, not after the text before it. "A passage \n"
    // still says "A passage" and keeps the mark, "A passage or" loses it, and the empty text
    // brings the original words and the mark back. So the signature has to outlast the save in
    // which it didn't fit.
    const typed = [' ', ' \n', ' or', '', '  ']
    expect(typed.map((text) => status(save(write(text))))).toEqual([
      'Reviewed',
      'Reviewed',
      'Needs another look',
      'Reviewed',
      'Reviewed',
    ])
    expect(status()).toBe('Reviewed')
  },
)

test('an interview that is locked for a moment takes no mark, and none is given meanwhile', () => {
  contentStudy()
  review({ reviewed: true })
  // A locked file isn't a missing one: the mark stays and an unrelated save goes through. A new
  // review throws, as it can't read the interview it would be based on.
  whileLocked(transcriptAbsolutePath(project, 'Ann'), () => {
    expect(status()).toBe('Reviewed')
    save({ sampling: 'Whom next?' })
    expect(() => review({ reviewed: true })).toThrow()
  })
  expect(status()).toBe('Reviewed')
  // Nothing is saved after the removal, so the status has to be worked out again on reading.
  rmSync(transcriptAbsolutePath(project, 'Ann'))
  expect(status()).toBe('Needs another look')
})

test('what was reviewed stays so when somebody is named, and when others are corrected', () => {
  contentStudy()
  review({ reviewed: true })
  // Turn 1 keeps its words and gets a speaker, while turn 2 gets other words. 'low' lies in turn
  // 1, so neither change touches the words it was reviewed on.
  const [first = {}] = words.segments
  const named = makeDocument({ ...first, speaker: 'Ruth' }, { text: 'Then high tide, yes.' })
  saveTranscript(project, 'Ann', named)
  expect(status()).toBe('Reviewed')
})

const earlier: [version: string, prefix: string, names: string[][]][] = [
  ['an earlier version', 'v2:', [['sea']]],
  ['the first version', '', []],
]
test.each(earlier)(
  'what was reviewed in %s survives the next naming',
  async (_which, prefix, names) => {
    contentStudy()
    // The older signatures cover all turns with their speakers, so naming somebody would break
    // them if they weren't renewed before.
    const turns = words.segments.map(({ id, speaker, text }) => [id, speaker, text])
    const sea = ['sea', 'Water.', 'Wet.', 'Dry.', null]
    // The digest is taken over this exact JSON, so order and nulls count. Spreading `names` adds
    // one last element, ['sea'], for the earlier version and nothing for the first.
    const basis = [turns, 'turn-1', 'low', 3, null, '', false, [sea], orientation, ...names]
    const digest = createHash('sha256').update(JSON.stringify(basis)).digest('hex')
    const older = { ...read(), ...decide({ reviewed: true, signature: prefix + digest }) }
    const { units } = older
    // Put straight into the file, so that the older signature arrives there as it is. 'high' gets
    // the signature made for 'low', which doesn't fit its own passage and mustn't be renewed as if
    // it did.
    writeJson(analyticPath(project), { ...older, units: { ...units, high: { ...units.low } } })

    projectRequests.get(request, project)
    // The signatures are renewed some time after the project is opened, so the file is polled
    // until a new one shows up.
    await expect.poll(() => readIfThere(analyticPath(project))).toContain('"v3:')
    // Renewing signatures isn't an edit, so the revision stays the same.
    expect(read().revision).toBe(older.revision)
    expect(contentUnitStatus(read().units.high)).toBe('Needs another look')
    saveTranscript(project, 'Ann', makeDocument({ text: 'At low tide.', speaker: 'Ruth' }))
    expect(status()).toBe('Reviewed')
  },
)

test('codes are merged and removed together with their place in the categories', () => {
  study('grounded_theory')
  const [sea, tide, ebb] = ['Sea', 'Tide', 'Ebb'].map((name) => addCode(project, { name })) as [
    Code,
    Code,
    Code,
  ]
  const extracts: Annotation[] = [makeAnnotation({ code_ids: [sea.id] })]
  writeAnnotations(project, extracts)
  const before = save({
    categories: [makeAnalyticCategory('shore', { codeIds: [sea.id, ebb.id, tide.id] })],
  })
  const codeIds = () => read().categories[0]?.codeIds
  const merge = (into: string) => codebookRequests.merge(request, project, sea.id, into)
  const remove = (code: Code) => codebookRequests.remove(request, project, code.id)
  for (const into of [sea.id, 'gone'])
    expect(() => merge(into)).toThrow('Choose existing, different codes.')
  expect(() => remove(sea)).toThrow(
    'This code is applied to passages. Merge it into another code instead of deleting it.',
  )
  // The refused calls have left both the workspace and the history alone: the newest step to undo
  // is still the save.
  expect([read(), nextChanges(project).undo]).toEqual([before, 'Edit'])

  merge(tide.id)
  // With sea turned into tide, [sea, ebb, tide] would be [tide, ebb, tide]. The second tide is
  // dropped, so tide stands where sea was.
  expect([codeIds(), listAnnotations(project)[0]?.code_ids]).toEqual([[tide.id, ebb.id], [tide.id]])
  // Unlike sea, ebb is applied to no passage, so it can be removed, and its link in the category
  // goes with it.
  remove(ebb)
  expect([codeIds(), listCodes(project)]).toEqual([[tide.id], [tide]])
  // Each request is one step in the history, so two undos bring back the links and the extracts,
  // with the revision they had before.
  expect(undo(project)?.label).toBe('Remove code and category links')
  expect(undo(project)?.label).toBe('Merge codes and category links')
  expect([read(), listAnnotations(project)]).toEqual([before, extracts])
})
