import type { Annotation } from './annotations'
import type { PassageFragment } from './passageFragments'

type Coded = Pick<Annotation, 'id' | 'code_ids'>

/** A code on a passage. Each is told apart from the same code elsewhere. */
const codePairKey = (extractId: string, codeId: string): string => `${extractId}:${codeId}`

/** What was coded when a reading began. */
export const codesAtEntry = (coded: readonly Coded[]): ReadonlySet<string> =>
  new Set(coded.flatMap(({ id, code_ids }) => code_ids.map((codeId) => codePairKey(id, codeId))))

/** Whether a code was put on a passage since. */
export type IsFresh = (extractId: string, codeId: string) => boolean

export const freshSince =
  (entry: ReadonlySet<string> | undefined): IsFresh =>
  (extractId, codeId) =>
    entry !== undefined && !entry.has(codePairKey(extractId, codeId))

/** Whether anything is left that a quiet reading hides. */
export const earlierCodesRest = (
  coded: readonly Coded[],
  entry: ReadonlySet<string> | undefined,
): boolean => [...codesAtEntry(coded)].some((pair) => entry?.has(pair))

/** The codes that words show and that are fresh on one of their passages. */
export const freshCodesOn = (
  { assignmentIds, codeIds }: Pick<PassageFragment, 'assignmentIds' | 'codeIds'>,
  passages: readonly Coded[],
  isFresh: IsFresh,
): string[] =>
  codeIds.filter((codeId) =>
    passages.some(
      ({ id, code_ids }) =>
        assignmentIds.includes(id) && code_ids.includes(codeId) && isFresh(id, codeId),
    ),
  )
