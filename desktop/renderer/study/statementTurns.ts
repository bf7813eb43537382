import type { StatementTurn } from '../../shared/ipa/countStatements'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { api } from '../frame/api'

interface Known {
  updatedAt: string
  turns: Promise<StatementTurn[]>
}

/** By interview. */
const known = new Map<string, Known>()

/** An undo changes interviews without another time of change. */
export const forgetStatementTurns = (): void => known.clear()

/** The turns of an interview, or none when no statement stands in them. It is read once, until it changes. */
export function readStatementTurns(interview: TranscriptMeta): Promise<StatementTurn[]> {
  const { id, updated_at: updatedAt } = interview
  const before = known.get(id)
  if (before?.updatedAt === updatedAt) return before.turns
  const turns = readTurns(interview)
  known.set(id, { updatedAt, turns })
  turns.catch(() => known.delete(id))
  return turns
}

async function readTurns({ project_id, id }: TranscriptMeta): Promise<StatementTurn[]> {
  const { segments } = await api.transcript.load(project_id, id)
  if (!segments.some((turn) => turn.experiential_statement?.trim())) return []
  return segments.map(({ id, line_number, text, experiential_statement = '' }) => ({
    id,
    line_number,
    text,
    experiential_statement,
  }))
}
