import type { StatementMove } from '../../../../shared/ipa/caseArrangements'
import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../../shared/ipa/ipaThemes'
import { countOf } from '../../../../shared/plain/countOf'
import { isRecord, parseRecord } from '../../../frame/pageStorage'

// Statements that are dragged onto a personal theme of a map, with the themes that they were seen in.

export const MAP_STATEMENT_MIME = 'application/x-kelpwick-map-statements'

export interface MapStatementDrag {
  project: string
  /** The interview. */
  transcript: string
  statements: readonly Pick<StatementMove, 'key' | 'from'>[]
}

type Statements = readonly Pick<CaseStatement, 'key' | 'pet'>[]

export const statementDrag = (
  project: string,
  transcript: string,
  statements: Statements,
  keys: readonly string[],
): MapStatementDrag => ({
  project,
  transcript,
  statements: keys.flatMap((key) => {
    const statement = statements.find((one) => one.key === key)
    return statement ? [{ key, from: statement.pet }] : []
  }),
})

/** What is dropped, if it comes from the same interview and every statement still is where it was seen. */
export function readStatementDrag(
  raw: string,
  project: string,
  transcript: string,
  statements: Statements,
): MapStatementDrag | undefined {
  const drag = parseRecord(raw)
  if (drag.project !== project || drag.transcript !== transcript) return undefined
  const dragged: unknown[] = Array.isArray(drag.statements) ? drag.statements : []
  const petOf = new Map(statements.map(({ key, pet }) => [key, pet]))
  const moved = dragged.flatMap((one) => {
    if (!isRecord(one) || typeof one.key !== 'string' || typeof one.from !== 'string') return []
    return petOf.get(one.key) === one.from ? [{ key: one.key, from: one.from }] : []
  })
  const keys = new Set(moved.map(({ key }) => key))
  const isWhole = keys.size > 0 && keys.size === dragged.length
  return isWhole ? { project, transcript, statements: moved } : undefined
}

/** The moves that bring what was dragged into a theme; none into that of another interview. */
export const movesInto = (
  { transcript, statements }: MapStatementDrag,
  { name, transcript_id }: Pick<PersonalTheme, 'name' | 'transcript_id'>,
): StatementMove[] =>
  transcript_id && transcript_id !== transcript
    ? []
    : statements.flatMap(({ key, from }) => (from === name ? [] : [{ key, from, to: name }]))

/** Told after a move into a theme of a map. */
export function movedIntoTheme(moved: readonly StatementMove[]): string {
  const [first] = moved
  const verb = moved.every(({ from }) => from) ? 'moved' : 'added'
  const theme = first ? `“${first.to}”` : 'the personal theme'
  return `${countOf(moved.length, 'statement')} ${verb} to ${theme}.`
}
