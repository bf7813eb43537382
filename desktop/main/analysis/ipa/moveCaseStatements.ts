/*
 * Moves statements of one interview from theme to theme as a single undoable change. The moves are
 * checked in full against the current statements and themes before anything is changed, so one
 * stale move refuses them all. What is left goes to linkStatements inside change(), which covers
 * the files in CASE_FILES, and the answers carry the new keys of statements that became extracts.
 */
import type { StatementMove } from '../../../shared/ipa/caseArrangements'
import { auditLog } from '../../store/auditTrail'
import { change } from '../../store/change'
import { auditAdded, listAnnotations } from '../coding/annotations'
import { fits, isText, listOf } from '../studio/recordChecks'
import { assertCase } from './caseArrangements'
import { listIpa } from './ipaThemes'
import { CASE_FILES, findStatement, linkStatements, readCase } from './linkStatements'

/** Moves statements between the personal themes of one interview. Answers the keys that they have now. */
export function moveCaseStatements(
  projectId: string,
  transcriptId: string,
  moves: unknown,
): StatementMove[] {
  assertCase(projectId, transcriptId)
  if (!areMoves(moves)) throw new Error('Choose the statements to move.')
  const source = readCase(projectId, transcriptId)
  const isOwnPet = ownPets(projectId, transcriptId)
  const links = moves.flatMap(({ key, from, to }) => {
    const gone = 'A statement is no longer available. Reload this case.'
    const statement = findStatement(source, key, gone)
    // The page says where it saw the statement; another value here means the link changed since
    // then.
    if (statement.pet !== from) {
      throw new Error('A theme link has changed. Review the current links before moving again.')
    }
    if (to && !isOwnPet(to)) throw new Error('Choose a theme from this interview.')
    // Moves that go nowhere are still checked, but then left out, so they cause no audit line.
    return from === to ? [] : [{ statement, pet: to }]
  })
  if (links.length === 0) return []
  const label = 'Move experiential statements between case themes'
  return change(projectId, label, CASE_FILES, (study) =>
    linkStatements(study, source, links).map(({ extract, isNew }, index) => {
      if (isNew) auditAdded(projectId, extract)
      // linkStatements answers in the order of the links, so the index finds the statement as it
      // was before the move.
      const from = links[index]?.statement.pet ?? ''
      const [left, entered] = [from, extract.pet].map((pet) => pet || 'Not yet in a theme')
      auditLog(projectId, `Experiential statement moved from "${left}" to "${entered}".`)
      return { key: extract.id, from, to: extract.pet }
    }),
  )
}

const isMoves = listOf(fits<StatementMove>({ key: isText, from: isText, to: isText }))

/**
 * A repeated key is refused, since two moves of one statement would both be checked against the
 * same starting theme.
 */
const areMoves = (moves: unknown): moves is StatementMove[] =>
  isMoves(moves) && moves.length > 0 && new Set(moves.map(({ key }) => key)).size === moves.length

/** A theme without an interview belongs to the one whose extracts alone name it. */
function ownPets(projectId: string, transcriptId: string): (name: string) => boolean {
  const annotations = listAnnotations(projectId)
  const { pets } = listIpa(projectId)
  return (name) => {
    const pet = pets.find((one) => one.name === name)
    // An unknown theme gives undefined here, which equals no interview id.
    if (!pet || pet.transcript_id) return pet?.transcript_id === transcriptId
    const uses = annotations.filter((one) => one.pet === name)
    // The length check matters because every() is true for an empty list, and an unused theme
    // would then belong to any interview.
    return uses.length > 0 && uses.every((one) => one.transcript_id === transcriptId)
  }
}
