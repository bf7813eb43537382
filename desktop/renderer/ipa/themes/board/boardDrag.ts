import type { ExpectedLinks } from '../../../../shared/ipa/caseArrangements'
import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../../shared/ipa/ipaThemes'
import { isRecord, parseRecord } from '../../../frame/pageStorage'

// What is dragged on the board of personal themes: statements, with the themes that they were seen in, or a theme.

export const BOARD_DRAG = 'application/x-kelpwick-theme-board'

export type BoardDrag =
  { keys: readonly string[]; expected: ExpectedLinks; theme?: undefined } | { theme: string }

/** Where something is dragged from and to. */
interface BoardPlace {
  project: string
  /** The interview. */
  case: string
}

export const printBoardDrag = (place: BoardPlace, drag: BoardDrag): string =>
  JSON.stringify({ ...place, ...drag })

/** What is dropped, if it was dragged from the same board and still is on it. */
export function readBoardDrag(
  text: string,
  place: BoardPlace,
  statements: readonly Pick<CaseStatement, 'key'>[],
  pets: readonly Pick<PersonalTheme, 'id'>[],
): BoardDrag | undefined {
  const drag = parseRecord(text)
  if (drag.project !== place.project || drag.case !== place.case) return undefined
  const { theme, keys, expected = {} } = drag
  if (typeof theme === 'string') return pets.some(({ id }) => id === theme) ? { theme } : undefined
  const known = new Set(statements.map(({ key }) => key))
  const areKnown = Array.isArray(keys) && keys.length > 0 && keys.every((key) => known.has(key))
  if (!areKnown || !isRecord(expected)) return undefined
  const isExpected = (key: string) => typeof expected[key] === 'string'
  const links = expected as ExpectedLinks
  return drag.expected === undefined || keys.every(isExpected)
    ? { keys, expected: links }
    : undefined
}
