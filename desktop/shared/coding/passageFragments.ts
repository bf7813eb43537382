import type { StatementSpan } from './statementSpan'

/** One mark on the words of a turn: a coded passage or a statement, unless it says that it is a note. */
export interface MarkRange extends StatementSpan {
  id: string
  kind?: string
  codeIds?: readonly string[]
}

export interface FragmentOptions {
  /** The words just chosen. */
  pending?: StatementSpan
  search?: readonly (StatementSpan & { current: boolean })[]
  /** Only this code counts. */
  filter?: string
  /** The id of the mark being looked at. */
  inspected?: string
}

/** A stretch of text over which the same marks lie, so that it can be painted once. */
export interface PassageFragment extends StatementSpan {
  assignmentIds: string[]
  codeIds: string[]
  noteIds: string[]
  pending: boolean
  search: boolean
  currentSearch: boolean
  inspected: boolean
}

/** The whole text in fragments, without gaps. Marks that don't fit the text are ignored. */
export function annotationFragments(
  length: number,
  ranges: readonly MarkRange[],
  options: FragmentOptions = {},
): PassageFragment[] {
  const { pending, search = [] } = options
  const valid = ranges.filter(
    ({ start, end }) =>
      Number.isInteger(start) &&
      Number.isInteger(end) &&
      0 <= start &&
      start < end &&
      end <= length,
  )
  const edges = [...valid, ...search, ...(pending ? [pending] : [])]
  const cuts = [0, length, ...edges.flatMap(({ start, end }) => [start, end])]
  const points = [...new Set(cuts)].filter((at) => at >= 0 && at <= length).sort((a, b) => a - b)
  return points
    .slice(1)
    .map((end, index) => fragmentOf({ start: points[index] as number, end }, valid, options))
}

function fragmentOf(
  fragment: StatementSpan,
  ranges: readonly MarkRange[],
  { pending, search = [], filter, inspected }: FragmentOptions,
): PassageFragment {
  const covers = ({ start, end }: StatementSpan) => start <= fragment.start && end >= fragment.end
  const covering = ranges.filter(covers)
  const assignments = covering.filter(({ kind }) => kind !== 'note')
  const codeIds = assignments.flatMap(({ codeIds = [] }) => codeIds)
  const hits = search.filter(covers)
  return {
    ...fragment,
    assignmentIds: assignments.map(({ id }) => id).sort(),
    codeIds: [...new Set(codeIds)].filter((id) => !filter || id === filter).sort(),
    noteIds: covering.filter(({ kind }) => kind === 'note').map(({ id }) => id),
    pending: !!pending && covers(pending),
    search: hits.length > 0,
    currentSearch: hits.some(({ current }) => current),
    inspected: covering.some(({ id }) => id === inspected),
  }
}
