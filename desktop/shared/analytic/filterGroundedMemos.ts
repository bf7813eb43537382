import { finder } from '../plain/finder'
import type { GroundedMemoRow, MemoKind } from './groundedMemos'

export interface MemoFilter {
  search: string
  kind: 'all' | MemoKind
  /** Empty for any. */
  categoryId: string
  writing: 'all' | 'written' | 'blank'
  /** Archived memos are shown by themselves. */
  archived: boolean
}

export function filterGroundedMemos(
  memos: readonly GroundedMemoRow[],
  { search, kind, categoryId, writing, archived }: MemoFilter,
): GroundedMemoRow[] {
  const isFound = finder(search)
  const isWritten = (memo: GroundedMemoRow) => (memo.text + memo.question).trim() !== ''
  return memos.filter(
    (memo) =>
      memo.archived === archived &&
      (kind === 'all' || memo.kind === kind) &&
      (!categoryId || memo.categoryIds.includes(categoryId)) &&
      (writing === 'all' || isWritten(memo) === (writing === 'written')) &&
      isFound(memo.search),
  )
}
