/*
 * Turns chosen statements into a personal theme of one case, either from a group in a saved
 * arrangement or from a selection made directly. Both ways read the case, find the statements and
 * compare their present themes with those the page showed, and only then open a change. Inside it
 * the theme is added if needed, the statements are linked to it and the audit trail is written.
 * Because the checks come first, a refusal leaves no half-made theme behind.
 */
import type { ExpectedLinks } from '../../../shared/ipa/caseArrangements'
import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { textOf } from '../../../shared/plain/textOf'
import { auditLog } from '../../store/auditTrail'
import { change } from '../../store/change'
import { isRecord } from '../../store/jsonFiles'
import { findByName } from '../../store/newName'
import type { ChangingStudy } from '../../store/writeRecords'
import { auditAdded } from '../coding/annotations'
import { readArrangements } from './caseArrangements'
import { addPet, listIpa } from './ipaThemes'
import { CASE_FILES, type Case, findStatement, linkStatements, readCase } from './linkStatements'

/**
 * A group may be adopted again: a theme of this name in the same case is filled further instead of
 * being made twice.
 */
export function makePetFromGroup(
  projectId: string,
  arrangementId: string,
  groupId: string,
  expected: ExpectedLinks,
): PersonalTheme {
  const arrangement = readArrangements(projectId).find(({ id }) => id === arrangementId)
  const group = arrangement?.groups.find(({ id }) => id === groupId)
  // Covers an arrangement or group that is gone as well as a group with no statements, as all
  // three leave nothing to link.
  if (!arrangement || !group?.statement_keys.length) {
    throw new Error('Choose a group containing statements.')
  }
  const name = group.name.trim()
  if (!name) throw new Error('Give this group a name before making it a case theme.')
  const source = readCase(projectId, arrangement.transcript_id)
  const statements = findStatements(source, group.statement_keys, {
    expected,
    gone: 'Some statements have changed or been removed. Review this group before using it.',
    changed: 'A theme link has changed. Review the current links and try again.',
  })
  const known = findByName(listIpa(projectId).pets, name)
  // A theme that names no interview or another one is refused too, because filling it would tie
  // this case's statements to a theme outside the case.
  if (known && known.transcript_id !== source.interview.id) {
    throw new Error('That theme name is already used in another case. Choose a different name.')
  }
  const label = 'Make a case theme from an exploratory group'
  return change(projectId, label, CASE_FILES, (study) => {
    const pet = known ?? addCasePet(study, source, name)
    fillPet(study, source, pet, statements)
    const count = `(${statements.length} statements).`
    auditLog(projectId, `Exploratory group adopted as case theme: "${pet.name}" ${count}`)
    return pet
  })
}

/**
 * Unlike the adoption of a group, this needs an unused name. The keys of the expected links are
 * themselves the selection, so an empty object is valid and makes a theme without statements.
 */
export function createPetFromStatements(
  projectId: string,
  transcriptId: string,
  wantedName: unknown,
  expected: unknown,
): PersonalTheme {
  const name = textOf(wantedName).trim()
  if (!name) throw new Error('Give the new personal theme a name.')
  if (!isLinks(expected)) throw new Error('Choose the statements for this personal theme again.')
  const source = readCase(projectId, transcriptId)
  const statements = findStatements(source, Object.keys(expected), {
    expected,
    gone: 'A statement has changed or been removed. Cancel and review the current statements.',
    changed:
      'A theme link has changed. Cancel and review the current links before creating this personal theme.',
  })
  // Searched among the themes of all interviews, so a name used in another case is refused as
  // well.
  if (findByName(listIpa(projectId).pets, name)) {
    throw new Error(
      `A personal theme named “${name}” already exists. Choose another name, or move the statements to that theme.`,
    )
  }
  const label = statements.length
    ? 'Build a personal theme from selected statements'
    : 'Create a personal theme'
  return change(projectId, label, CASE_FILES, (study) => {
    const pet = addCasePet(study, source, name)
    fillPet(study, source, pet, statements)
    const count = `(${statements.length} statements).`
    auditLog(projectId, `PET built from selected experiential statements: "${name}" ${count}`)
    return pet
  })
}

/**
 * Proves the shape of what the page sent, as it arrives untyped. An empty key or a theme that
 * isn't text fails the whole selection.
 */
const isLinks = (links: unknown): links is ExpectedLinks =>
  isRecord(links) &&
  Object.entries(links).every(([key, pet]) => key !== '' && typeof pet === 'string')

interface Expectations {
  expected: ExpectedLinks
  /** What is said when a statement is gone, and when its theme is another than the page showed. */
  gone: string
  changed: string
}

/**
 * Finds all statements before comparing any, so a missing one is reported ahead of a changed link.
 * If the page showed statement s1 under "Loss" and it now stands under "Hope", the whole request
 * is refused. A key missing from the expected links gives undefined, which matches no theme name,
 * and is refused likewise.
 */
function findStatements(
  source: Case,
  keys: readonly string[],
  { expected, gone, changed }: Expectations,
): CaseStatement[] {
  const statements = keys.map((key) => findStatement(source, key, gone))
  if (statements.some(({ key, pet }) => expected[key] !== pet)) throw new Error(changed)
  return statements
}

const addCasePet = (projectId: ChangingStudy, { interview, document }: Case, name: string) =>
  addPet(projectId, {
    name,
    transcript_id: interview.id,
    participant_pseudonym: document.participant_pseudonym,
  })

/**
 * Links all statements to the theme in one call. Only extracts that this call created are logged
 * as added; those that existed already merely change their theme.
 */
function fillPet(
  projectId: ChangingStudy,
  source: Case,
  { name }: PersonalTheme,
  statements: readonly CaseStatement[],
): void {
  const links = statements.map((statement) => ({ statement, pet: name }))
  for (const { extract, isNew } of linkStatements(projectId, source, links)) {
    if (isNew) auditAdded(projectId, extract)
  }
}
