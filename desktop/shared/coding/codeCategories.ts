import { sameName } from '../plain/sameName'

/** What codes are gathered in, whatever the method. */
export interface CodeCategory {
  id: string
  name: string
  codeIds: string[]
  archived?: boolean
  /** The category it sits within; empty for none. */
  parentId?: string
  /** The categories it was revised from. */
  priorCategoryIds?: string[]
}

/** What isn't archived. */
export const inUse = <Item extends { archived?: boolean }>(items: readonly Item[]): Item[] =>
  items.filter(({ archived }) => !archived)

/** Archived items leave their names to others, and so do those that a new one is to replace. */
export const isNameTaken = (
  items: readonly Pick<CodeCategory, 'id' | 'name' | 'archived'>[],
  name: string,
  replaced: readonly string[] = [],
): boolean =>
  inUse(items).some((other) => !replaced.includes(other.id) && sameName(other.name, name))

/** Each once, those that were there before first. */
export const joinIds = (ids: readonly string[], added: readonly string[]): string[] => [
  ...new Set([...ids, ...added]),
]

/** Where a category can sit: in one that stands on its own, or where it sits now, whatever became of that. */
export const possibleParents = <Category extends CodeCategory>(
  categories: readonly Category[],
  { id, parentId }: CodeCategory,
): Category[] =>
  categories.filter(
    (other) => other.id !== id && (other.id === parentId || (!other.archived && !other.parentId)),
  )
