/*
 * Gathers the comparisons, categories, relations and sampling text of a study into one list of
 * rows that can be searched. A builder for each kind collects the category and extract ids that
 * its memos lead to, repeats included. `groundedMemos` then removes the repeats, fills in
 * defaults, makes the key and joins the search text. The state is only read here; a changed memo
 * finds its way back through the row's key.
 */
import type { Annotation } from '../coding/annotations'
import type { Code } from '../coding/codes'
import { byId } from '../plain/byId'
import { whoSays } from '../speakers/whoSays'
import type { NamedInterview } from '../study/projectRecords'
import type { AnalyticState } from './analyticState'
import { comparisonItems, comparisonTitle, comparisonType } from './groundedComparisons'

/**
 * The names are also the prefixes of memo keys, so renaming one means changing the code that reads
 * keys. The labels go into the search text, which lets a search for "relationship" find that kind.
 */
export const MEMO_LABELS = {
  category: 'Category memo',
  comparison: 'Comparison memo',
  relationship: 'Relationship memo',
  sampling: 'Theoretical sampling',
} as const

export type MemoKind = keyof typeof MEMO_LABELS

/** A memo of the study, with the categories and extracts it leads to. */
export interface GroundedMemoRow {
  /** "category:", "comparison:" or "relationship:" and the item's id, or "sampling". */
  key: string
  kind: MemoKind
  id: string
  title: string
  text: string
  /** Only comparisons ask one. */
  question: string
  categoryIds: string[]
  evidenceIds: string[]
  archived: boolean
  /** Everything the search looks through. */
  search: string
}

/**
 * What the builders return. Key and search are worked out later for all kinds alike, and a kind
 * without a question or an archived state may leave those out.
 */
type Memo = Omit<GroundedMemoRow, 'key' | 'search' | 'question' | 'archived'> &
  Partial<Pick<GroundedMemoRow, 'question' | 'archived'>>

/** The memo library of a grounded theory study; other methods have none. */
export function groundedMemos(
  state: AnalyticState,
  annotations: readonly Annotation[],
  codes: readonly Pick<Code, 'id' | 'name'>[],
  interviews: readonly NamedInterview[],
): GroundedMemoRow[] {
  if (state.method !== 'grounded_theory') return []
  const extracts = byId(annotations)
  const memos = [
    ...comparisonMemos(state, extracts),
    ...categoryMemos(state),
    ...relationshipMemos(state),
    samplingMemo(state),
  ]
  // The lookups are built once here and shared by all rows, rather than once for each memo.
  const contextOf = searchedContext(state, extracts, codes, interviews)
  return memos.map((memo) => {
    const { kind, id, title, text, question = '', archived = false } = memo
    // A set keeps the order in which ids first came, so e1, e1, e2 becomes e1, e2.
    const categoryIds = [...new Set(memo.categoryIds)]
    const evidenceIds = [...new Set(memo.evidenceIds)]
    const own = [title, text, question, MEMO_LABELS[kind]]
    const search = [...own, ...contextOf(categoryIds, evidenceIds)].join(' ')
    // There is one sampling memo in a study, so its kind is key enough. Other keys are split at
    // their first colon, so a kind must not contain one.
    const key = kind === 'sampling' ? kind : `${kind}:${id}`
    return { key, kind, id, title, text, question, categoryIds, evidenceIds, archived, search }
  })
}

/**
 * A comparison leads to the categories on its sides, then to the one it is filed under.
 */
function comparisonMemos(state: AnalyticState, extracts: ReadonlyMap<string, Annotation>): Memo[] {
  const categories = byId(state.categories)
  const material = {
    category: (id: string) => categories.get(id),
    extract: (id: string) => extracts.get(id),
  }
  return state.comparisons.map((comparison) => {
    const sides = comparisonItems(comparison)
    const compared = sides.filter(({ kind }) => kind === 'category').map(({ id }) => id)
    // An empty category id is filtered out. A category side stands for the extracts it holds, or
    // for none once the category is gone; an extract side gives its own id even when that extract
    // no longer exists.
    return {
      kind: 'comparison',
      id: comparison.id,
      title: comparisonTitle(comparison, material),
      text: comparison.memo,
      question: comparison.question,
      categoryIds: [...compared, comparison.categoryId].filter(Boolean),
      evidenceIds: sides.flatMap(({ kind, id }) =>
        kind === 'category' ? (categories.get(id)?.evidenceIds ?? []) : [id],
      ),
      archived: comparison.archived === true,
    }
  })
}

const GONE = 'Unavailable category'

const categoryMemos = (state: AnalyticState): Memo[] =>
  state.categories.map(({ id, name, memo, evidenceIds, archived }) => ({
    kind: 'category',
    id,
    title: name,
    text: memo,
    categoryIds: [id],
    evidenceIds,
    archived: archived === true,
  }))

/**
 * Both ends stay in `categoryIds` even if a category is gone; the missing one gets a substitute
 * name in the title and adds no extracts.
 */
function relationshipMemos(state: AnalyticState): Memo[] {
  const categories = byId(state.categories)
  return state.relations.map(({ id, fromId, toId, label, memo }) => {
    const [from, to] = [categories.get(fromId), categories.get(toId)]
    return {
      kind: 'relationship',
      id,
      title: [from?.name ?? GONE, label, to?.name ?? GONE].join(' / '),
      text: memo,
      categoryIds: [fromId, toId],
      evidenceIds: [...(from?.evidenceIds ?? []), ...(to?.evidenceIds ?? [])],
    }
  })
}

/**
 * Present even while its text is empty, so the library of a grounded theory study has at least
 * this row.
 */
const samplingMemo = (state: AnalyticState): Memo => ({
  kind: 'sampling',
  id: 'sampling',
  title: MEMO_LABELS.sampling,
  text: state.sampling,
  categoryIds: [],
  evidenceIds: [],
})

/** A memo is also found by the categories, passages and codes that it leads to. */
function searchedContext(
  state: AnalyticState,
  extracts: ReadonlyMap<string, Annotation>,
  codes: readonly Pick<Code, 'id' | 'name'>[],
  interviews: readonly NamedInterview[],
) {
  // These maps are kept by the returned function, which is then called with the ids of one memo at
  // a time.
  const known = byId(interviews)
  const categories = byId(state.categories)
  const codeNames = new Map(codes.map((code) => [code.id, code.name]))
  // A code id without a known code adds an empty text, not "undefined", to what is searched.
  const namesOf = (codeIds: string[]) => codeIds.map((id) => codeNames.get(id) ?? '')
  return (categoryIds: string[], evidenceIds: string[]) => [
    ...categoryIds.flatMap((id) => {
      const category = categories.get(id)
      // `flatMap` also takes a single value, so a missing category leaves only an extra space in
      // the joined text.
      if (!category) return ''
      const { name, definition, properties, dimensions, codeIds } = category
      return [name, definition, properties, dimensions, ...namesOf(codeIds)]
    }),
    ...evidenceIds.flatMap((id) => {
      const extract = extracts.get(id)
      if (!extract) return ''
      const { quote, transcript_id, transcript_title, code_ids } = extract
      const who = whoSays(extract, known.get(transcript_id))
      return [quote, transcript_title, who, ...namesOf(code_ids)]
    }),
  ]
}

/** The comparison's type for a comparison memo, otherwise the kind of memo. */
export function memoContextLabel(
  memo: Pick<GroundedMemoRow, 'kind' | 'id'>,
  state: Pick<AnalyticState, 'comparisons'>,
): string {
  // This is false for other kinds and undefined when the comparison is not found; both fall back
  // to the label of the kind.
  const comparison =
    memo.kind === 'comparison' && state.comparisons.find(({ id }) => id === memo.id)
  return comparison ? comparisonType(comparison) : MEMO_LABELS[memo.kind]
}
