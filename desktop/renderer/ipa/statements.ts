import { isStatement } from '../../shared/ipa/caseStatements'
import { ownStatement } from '../../shared/ipa/ownStatement'
import { isOnWholeTurn, isPureNote } from '../../shared/ipa/turnExtracts'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { extractOf, statementSpan } from '../annotator/passage'
import { api } from '../frame/api'
import { transcriptSaves } from '../transcript/transcriptSaves'
import { latestExtracts, wholeTurn } from './extractEdits'
import type { StudioDesk } from './StudioDesk'
import type { OpenInterview } from './useInterview'

// How experiential statements are written: each is one piece of work for `StudioDesk.change`.

type Turn = TranscriptSegment

/** Adds a statement on all that was said in a turn, for a personal theme if one is named. */
export async function addStatement(
  desk: StudioDesk,
  open: OpenInterview,
  turn: Turn,
  text: string,
  pet = '',
): Promise<void> {
  await storeNotes(open)
  const passage = { ...wholeTurn(open, turn), extracts: await latestExtracts(open, turn) }
  await api.annotations.add(open.source.projectId, {
    ...extractOf(passage),
    ...statementSpan(passage, 'whole'),
    note_kind: 'experiential',
    note_text: text.trim(),
    pet,
  })
  await repeatInTurn(open, turn, { now: text })
  void desk.sayDone('Experiential statement created')
}

/** Without a text, the statement is removed; whatever else is saved with its words stays: themes, codes, marks, a memo. */
export async function changeStatement(
  desk: StudioDesk,
  open: OpenInterview,
  turn: Turn,
  id: string,
  text = '',
): Promise<void> {
  await storeNotes(open)
  const { projectId } = open.source
  const statement = (await latestExtracts(open, turn)).find((extract) => extract.id === id)
  if (!statement) return
  if (text.trim()) await api.annotations.update(projectId, id, { note_text: text.trim() })
  else if (isPureNote(statement)) await api.annotations.remove(projectId, id)
  else await api.annotations.update(projectId, id, { note_kind: 'none', note_text: '' })
  await repeatInTurn(open, turn, { before: statement.note_text })
  if (!text.trim()) void desk.sayDone('Statement removed')
}

/** Changes the statement that stands in the turn alone. */
export const changeOwnStatement = (
  { interview }: OpenInterview,
  turn: Turn,
  before: string,
  text: string,
): Promise<void> =>
  interview.change(turn.id, 'experiential_statement', (field) =>
    [ownStatement(field, [before]), text.trim()].filter(Boolean).join('\n'),
  )

/** What waits is a step of its own: else it would be undone with the statement, or half of the statement with it. */
async function storeNotes({ interview }: OpenInterview): Promise<void> {
  if (await transcriptSaves.flush(interview.key)) return
  throw transcriptSaves.getError(interview.key)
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
  await interview.change(turn.id, 'experiential_statement', (field) =>
    [ownStatement(field, copies), repeated.trim()].filter(Boolean).join('\n'),
  )
  await transcriptSaves.flush(interview.key)
}
