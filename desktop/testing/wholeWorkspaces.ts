/*
 * Holds sample values in which each field is present, though some are empty: workspaces of three
 * kinds, an extract, a code and two themes. They are linked by id, and in a few places by name, so
 * a changed id or name has to be followed through the values that mention it. Small pieces such as
 * `evidenceIds`, `familiarisation` and `layout` go into several workspaces, and a change to one
 * reaches them all. `wholeAnalytic` joins the fields common to its methods with the parts of the
 * one asked for.
 */
import type { AnalyticMethod, AnalyticState } from '../shared/analytic/analyticState'
import { type Annotation, EMPTY_FLAGS } from '../shared/coding/annotations'
import type { Code } from '../shared/coding/codes'
import type { FrameworkState } from '../shared/framework/frameworkState'
import type { GroupTheme, PersonalTheme } from '../shared/ipa/ipaThemes'
import {
  EMPTY_REFLEXIVE_ORIENTATION,
  type ReflexiveState,
} from '../shared/reflexive/reflexiveState'

/** With every field that there is, so that a new one doesn't compile before it is tried too. */
export type Whole<Value> = Value extends object
  ? { [Field in keyof Value]-?: Whole<Value[Field]> }
  : Value

/** What the workspaces point at: interviews, an extract of each, and a code. */
export const ANN = { id: 'Ann', extract: 'of-ann' }
export const ZOE = { id: 'Zoe', extract: 'of-zoe' }
/**
 * The code's id, in small letters. Its name is "Sea", and the two aren't interchangeable: extracts
 * and themes hold the id, while the turn in the whole study holds the name.
 */
export const SEA = 'sea'

/**
 * Where "low" stands in "At low tide.": counted from 0, with the end left out, so 3 to 6. The
 * whole extract repeats these values under other field names.
 */
const anchor = { segmentId: 'turn-1', quote: 'low', start: 3, end: 6 }
const journal = { text: 'Read aloud.', observations: [{ id: 'note', text: 'Quiet.', ...anchor }] }
/**
 * Both interviews share one journal object, so a test that changed one in place would change the
 * other.
 */
const familiarisation = { [ANN.id]: journal, [ZOE.id]: journal }
const layout = { spacing: 10, positions: { category: { x: 1, y: 2 } } }
const evidenceIds = [ANN.extract, ZOE.extract]
/**
 * Follows the order of `evidenceIds`: Ann's extract first, then Zoe's.
 */
const quotationPositions = { [ANN.extract]: 0, [ZOE.extract]: 1 }

/**
 * Cites both extracts, as fits a case made of both interviews. Cells for a single interview
 * replace `evidenceIds` with that person's extract, so none cites somebody outside its case.
 */
const cell = {
  summary: 'Waits.',
  evidenceIds,
  reviewed: false,
  reviewedSource: 'v2:',
  notes: 'Ask again.',
  reviewReason: 'Linked material changed.',
}
/**
 * Serves as the earlier category itself and as the base of "category", which names it as its
 * predecessor. Its own list of predecessors stays empty, since the chain begins here.
 */
const frameworkCategory = {
  ...{ id: 'earlier', name: 'Waiting', definition: 'Any', comparison: '', codeIds: [SEA] },
  ...{
    archived: false,
    parentId: '',
    inclusion: '',
    exclusion: '',
    memo: '',
    priorCategoryIds: [],
  },
}

/**
 * Cells are keyed by case and then by category, and a case is either an interview or a group:
 * `cells.both.earlier` is the cell of the group "both" in the category "earlier". The links of the
 * finding go to the two interviews' cells in "category", and its comparison is "pair", so these
 * have to exist here under the same ids.
 */
export const wholeFramework: Whole<FrameworkState> = {
  version: 1,
  revision: 'empty',
  categories: [
    frameworkCategory,
    { ...frameworkCategory, id: 'category', name: 'Tide', priorCategoryIds: ['earlier'] },
  ],
  cells: {
    [ANN.id]: { category: { ...cell, evidenceIds: [ANN.extract] } },
    [ZOE.id]: { category: { ...cell, evidenceIds: [ZOE.extract] } },
    both: { earlier: cell, category: cell },
    alone: { category: { ...cell, evidenceIds: [ANN.extract] } },
  },
  caseGroups: [
    {
      id: 'both',
      name: 'Both',
      transcriptIds: [ANN.id, ZOE.id],
      annotationIds: evidenceIds,
      archived: true,
    },
    {
      id: 'alone',
      name: 'Alone',
      transcriptIds: [ANN.id],
      annotationIds: [ANN.extract],
      archived: true,
    },
  ],
  familiarisation,
  findings: 'They wait.',
  comparisons: [
    {
      id: 'pair',
      title: 'Pair',
      memo: '',
      caseIds: [ANN.id, ZOE.id],
      categoryIds: ['category'],
    },
  ],
  findingsSections: [
    {
      ...{ id: 'finding', title: 'Waiting', text: '', limitations: '', evidenceIds },
      ...{ categoryIds: ['category'], comparisonIds: ['pair'] },
      cellLinks: [
        { caseId: ANN.id, categoryId: 'category' },
        { caseId: ZOE.id, categoryId: 'category' },
      ],
    },
  ],
  layout,
}

/**
 * The relation leads to "other", which is made only in `wholeReflexive`, so this theme isn't
 * complete by itself. Commentary, notes and positions are keyed by the extracts in `evidenceIds`.
 */
const theme: Whole<ReflexiveState['themes'][number]> = {
  ...{ id: 'theme', name: 'Tide', concept: '', memo: '', writing: 'It turns.', status: 'included' },
  ...{ codeIds: [SEA], evidenceIds, scope: '', review: '', summary: '', literature: '' },
  ...{ archived: false, parentId: '', linkedEvidenceIds: evidenceIds, quotationPositions },
  commentary: { [ANN.extract]: 'Hers.', [ZOE.extract]: 'Hers too.' },
  relations: [{ targetId: 'other', label: 'follows' }],
  evidenceNotes: { [ANN.extract]: 'Keep?', [ZOE.extract]: 'Keep.' },
  decisions: [
    { id: 'decision', at: '2026-01-01', text: 'Too wide.', kind: 'rename', subject: 'Sea' },
  ],
}

/**
 * The second theme is a copy that becomes a child of the first. It drops the relations, because
 * the copied one would lead from "other" to itself. The archived code is the same one that both
 * themes still hold.
 */
export const wholeReflexive: Whole<ReflexiveState> = {
  version: 1,
  revision: 'empty',
  introduction: 'Tides turn.',
  themes: [theme, { ...theme, id: 'other', name: 'Ebb', parentId: 'theme', relations: [] }],
  layout,
  orientation: { ...EMPTY_REFLEXIVE_ORIENTATION, relevance: 'Whole' },
  familiarisation,
  archivedCodeIds: [SEA],
}

/**
 * Types one field of the state, made whole, so that the pieces below are checked where they are
 * written. `[number]` after it takes a single element of a list.
 */
type Part<Name extends keyof AnalyticState> = Whole<AnalyticState>[Name]

/**
 * The predecessor in a pair, as in the framework: the list below adds "category", which names
 * "earlier" as prior. Grounded theory and content analysis both use that list.
 */
const category: Part<'categories'>[number] = {
  ...{
    id: 'earlier',
    name: 'Waiting',
    definition: '',
    inclusion: '',
    exclusion: '',
    properties: '',
  },
  ...{ dimensions: '', memo: '', writing: '', codeIds: [SEA], evidenceIds, archived: false },
  ...{ parentId: '', priorCategoryIds: [] },
}
const categories = [
  category,
  { ...category, id: 'category', name: 'Tide', priorCategoryIds: ['earlier'] },
]

/**
 * The id also makes the name and the episode's id: "hers" gets the episode "hers-leaving". The
 * findings and comparisons of the narrative part spell out or build such ids, so the pattern can't
 * change here alone. Only "hers" has a prior account, which is "shared".
 */
const account = (
  id: string,
  transcriptIds: string[],
  evidence: string[],
): Part<'accounts'>[number] => ({
  ...{ id, name: id, context: '', voice: '', interpretation: '', transcriptIds, archived: false },
  episodes: [
    { id: `${id}-leaving`, name: 'Leaving', when: '', interpretation: '', evidenceIds: evidence },
  ],
  priorAccountIds: id === 'hers' ? ['shared'] : [],
})

/**
 * Each side has an id and a kind that tells where the id belongs: an incident on the left is an
 * extract, and the right side is a category. Grounded theory adds a second one, "hers", with Ann's
 * extract on the left.
 */
const comparison: Part<'comparisons'>[number] = {
  ...{
    id: 'pair',
    leftId: ZOE.extract,
    leftKind: 'incident',
    rightId: 'category',
    rightKind: 'category',
  },
  ...{ categoryId: 'category', memo: '', question: '', title: '', archived: false },
  transcriptIds: [ANN.id, ZOE.id],
}

/**
 * All links are empty here. Each method overrides the lists for which it has something to point
 * at, so a finding doesn't name records of another method.
 */
const finding: Part<'findingsSections'>[number] = {
  ...{
    id: 'finding',
    title: 'Tide',
    text: 'It turns.',
    limitations: '',
    evidenceIds,
    quotationPositions,
  },
  ...{ comparisonIds: [], accountIds: [], episodeIds: [], categoryIds: [], relationIds: [] },
}

/**
 * Has to be spread first in a method's parts, or it would empty what the method fills. It has no
 * `findingsSections`, so each method must bring its own for `wholeAnalytic` to compile.
 */
const nothing = {
  categories: [],
  comparisons: [],
  relations: [],
  accounts: [],
  units: {},
  narrativeComparisons: [],
}

/** Each method fills other parts of the workspace that they share. */
const PARTS = {
  grounded_theory: {
    ...nothing,
    categories,
    comparisons: [comparison, { ...comparison, id: 'hers', leftId: ANN.extract }],
    relations: [{ id: 'relation', fromId: 'earlier', toId: 'category', label: 'before', memo: '' }],
    findingsSections: [
      {
        ...finding,
        ...{
          categoryIds: ['category'],
          relationIds: ['relation'],
          comparisonIds: ['pair', 'hers'],
        },
      },
    ],
  },
  content_analysis: {
    ...nothing,
    categories,
    units: Object.fromEntries(
      evidenceIds.map((id) => [
        id,
        {
          categoryIds: ['category'],
          summary: '',
          excluded: false,
          reviewed: false,
          signature: '',
          fallen: false,
        },
      ]),
    ),
    findingsSections: [{ ...finding, categoryIds: ['category'] }],
  },
  narrative: {
    ...nothing,
    accounts: [
      account('shared', [ANN.id, ZOE.id], evidenceIds),
      account('zoes', [ZOE.id], [ZOE.extract]),
      account('hers', [ANN.id], [ANN.extract]),
    ],
    narrativeComparisons: [
      ['shared', 'zoes'],
      ['zoes', 'hers'],
    ].map(([leftAccountId = '', rightAccountId = '']) => ({
      ...{ id: `with-${rightAccountId}`, leftAccountId, rightAccountId, title: '', memo: '' },
      ...{ question: '', archived: false, episodeIds: [`${rightAccountId}-leaving`] },
    })),
    findingsSections: [
      {
        ...finding,
        accountIds: ['shared', 'hers'],
        episodeIds: ['shared-leaving', 'hers-leaving'],
        comparisonIds: ['with-zoes', 'with-hers'],
      },
    ],
  },
} satisfies Record<AnalyticMethod, Partial<Whole<AnalyticState>>>

/**
 * The return type checks the sum: a field that is neither here nor in the parts of each method
 * doesn't compile. The outer object is new at each call, but the nested pieces are shared between
 * calls and shouldn't be changed in place.
 */
export const wholeAnalytic = (method: AnalyticMethod): Whole<AnalyticState> => ({
  ...{ version: 1, revision: 'empty', method, familiarisation, layout },
  orientation: { approach: 'Close', unit: 'A turn', context: 'Coast' },
  ...{ sampling: 'Ask a third.', findings: 'They wait.' },
  ...PARTS[method],
})

/**
 * Left out of the whole records, because `makeWholeStudy` adds the ids and the stamps when it
 * writes them.
 */
type Kept = 'id' | 'created_at' | 'updated_at'

/**
 * Linked in two ways: `code_ids` holds the code's id, while `pet` and `get` hold the names of the
 * personal and the group theme below. `project_id` is empty until a study exists to fill it.
 */
export const wholeExtract: Whole<Omit<Annotation, Kept>> = {
  ...{ project_id: '', transcript_id: ANN.id, transcript_title: 'Ann' },
  ...{ source: 'transcripts/Ann.json', participant_pseudonym: 'Ida' },
  ...{ segment_id: 'turn-1', line_number: 1, timestamp: '00:00' },
  ...{ speaker: 'Zoe', quote: 'low', quote_start: 3, quote_end: 6, code_ids: [SEA], pet: 'Tide' },
  ...{ get: 'Tides', theme: 'Sea', memo: 'Keep.', note_kind: 'experiential', note_text: 'Waits.' },
  ...{ color: '#f2d382', in_quote_bank: true, strength: 3, flags: EMPTY_FLAGS },
}

/**
 * The example quote is the word that the extract marks, and `previous_names` is filled so that a
 * renamed code is covered too.
 */
export const wholeCode: Whole<Omit<Code, Kept>> = {
  ...{
    name: 'Sea',
    short_definition: 'Tides',
    detailed_definition: 'All',
    inclusion_criteria: 'Ebb',
  },
  ...{ exclusion_criteria: 'Rain', example_quote: 'low', linked_theme: '', color: '#5f7457' },
  ...{ previous_names: ['Water'], memo: 'Too wide?' },
}

/**
 * Its name "Tide" is repeated in the extract's `pet` and in the group theme's `pet_names`, so a
 * new name has to go to all three. `get` is empty, so the tie to the group theme is held only on
 * that side.
 */
export const wholePersonalTheme: Whole<Omit<PersonalTheme, Kept>> = {
  ...{ name: 'Tide', transcript_id: ANN.id, participant_pseudonym: '', memo: 'Hers.', get: '' },
  ...{ summary: 'It turns.', color: '#5f7457' },
}

/**
 * The subtheme finds its personal theme by the name "Tide" and not by the id "pet" that
 * `makeWholeStudy` gives it.
 */
export const wholeGroupTheme: Whole<Omit<GroupTheme, Kept>> = {
  ...{ name: 'Tides', memo: 'All.', convergence_notes: 'Both.', divergence_notes: 'One.' },
  subthemes: [{ id: 'subtheme', name: 'Ebb', divergent: true, pet_names: ['Tide'] }],
  color: '#5f7457',
}
