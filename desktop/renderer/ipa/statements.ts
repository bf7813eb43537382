import type { Annotation } from '../../shared/coding/annotations'
import type { StatementSpan } from '../../shared/coding/statementSpan'
import { isStatement } from '../../shared/ipa/caseStatements'
import { ownStatement, replaceOwnStatement } from '../../shared/ipa/ownStatement'
import { isOnWholeTurn, isPureNote } from '../../shared/ipa/turnExtracts'
import { REPEATS_EXTRACTS, WITHOUT_NOTE } from '../../shared/notes/noteChanges'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { extractOf, statementSpan } from '../annotator/passage'
import { api } from '../frame/api'
import { transcriptSaves } from '../transcript/transcriptSaves'
import { latestExtracts } from './extractEdits'
import { passageOf } from './passageOf'
import type { StudioDesk } from './StudioDesk'
import type { OpenInterview } from './useInterview'

// How experiential statements are written: each is one piece of work for `StudioDesk.change`.

type Turn = TranscriptSegment

interface NewStatement {
  text: string
  /** By name; empty for none. */
  pet?: string
  /** What it is about; else all that was said. */
  words?: StatementSpan | undefined
}

/** Writes a statement on a turn, and answers its record. */
export async function createStatement(
  open: OpenInterview,
  turn: Turn,
  { text, pet = '', words }: NewStatement,
): Promise<Annotation> {
  await open.interview.storeTyped()
  const extracts = await latestExtracts(open, turn)
  const passage = { ...passageOf(open, turn, words), extracts }
  const statement = await api.annotations.add(open.source.projectId, {
    ...extractOf(passage),
    ...statementSpan(passage, words ? 'section' : 'whole'),
    note_kind: 'experiential',
    note_text: text.trim(),
    pet,
  })
  if (!words) await repeatInTurn(open, turn, { now: text })
  return statement
}

/** Adds a statement on all that was said in a turn, for a personal theme if one is named, and answers its record. */
export async function addStatement(
  desk: StudioDesk,
  open: OpenInterview,
  turn: Turn,
  text: string,
  pet = '',
): Promise<Annotation> {
  const statement = await createStatement(open, turn, { text, pet })
  void desk.sayDone('Experiential statement created')
  return statement
}

/** Without a text, the statement is removed; whatever else is saved with its words stays: themes, codes, marks, a memo. */
export async function changeStatement(
  desk: StudioDesk,
  open: OpenInterview,
  turn: Turn,
  id: string,
  text = '',
): Promise<void> {
  await open.interview.storeTyped()
  const { projectId } = open.source
  const statement = (await latestExtracts(open, turn)).find((extract) => extract.id === id)
  if (!statement) return
  if (text.trim()) await api.annotations.update(projectId, id, { note_text: text.trim() })
  else if (isPureNote(statement)) await api.annotations.remove(projectId, id)
  else await api.annotations.update(projectId, id, WITHOUT_NOTE)
  await repeatInTurn(open, turn, { before: statement.note_text })
  if (!text.trim()) void desk.sayDone('Statement removed')
}

/** Changes the statement that stands in the turn alone. */
export async function changeOwnStatement(
  open: OpenInterview,
  turn: Turn,
  text: string,
): Promise<void> {
  const { interview } = open
  const copies = (await latestExtracts(open, turn)).filter(isStatement)
  const replace = (field: string) =>
    replaceOwnStatement(
      field,
      copies.map(({ note_text }) => note_text),
      text,
    )
  if (!text.trim()) {
    await interview.storeTyped()
    return interview.store(turn.id, ({ experiential_statement = '' }) => ({
      fields: { experiential_statement: replace(experiential_statement) },
      step: 'Remove statement',
    }))
  }
  await interview.change(turn.id, 'experiential_statement', replace)
  // Whoever writes all that waits, before an undo or the end, must not leave this behind.
  await transcriptSaves.flush(interview.key)
}

/**
 * The turn's own field repeats one statement, the latest given or else the first on the whole turn. A statement that
 * stands in it alone stays as it is.
 */
async function repeatInTurn(
  open: OpenInterview,
  turn: Turn,
  { before = '', now }: { before?: string; now?: string },
): Promise<void> {
  const { interview } = open
  const statements = (await latestExtracts(open, turn)).filter(isStatement)
  const onWhole = statements.find((statement) => isOnWholeTurn(statement, turn))
  const repeated = now ?? (onWhole ?? statements[0])?.note_text ?? ''
  const copies = [...statements.map(({ note_text }) => note_text), before]
  await interview.change(
    turn.id,
    'experiential_statement',
    (field) => [ownStatement(field, copies), repeated.trim()].filter(Boolean).join('\n'),
    REPEATS_EXTRACTS,
  )
  await transcriptSaves.flush(interview.key)
}
