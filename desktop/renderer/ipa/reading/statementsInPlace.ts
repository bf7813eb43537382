import type { Annotation } from '../../../shared/coding/annotations'
import { type PageStatement, pageStatements } from '../../../shared/ipa/pageStatements'
import { api } from '../../frame/api'
import { recordIn } from '../../study/recordIn'
import { changeOwnStatement, changeStatement } from '../statements'
import type { Page } from './Page'

/** The statements on a turn as they are now. */
export function statementsOf({ open }: Page, turnId: string): PageStatement[] {
  const turn = open.interview.getTurn(turnId)
  return turn ? pageStatements(turn, open.extracts[turnId] ?? []) : []
}

/**
 * Gives a statement another text, also once another interview is open. What can't be stored fails. While it is empty,
 * it stays as it was.
 */
export function rewriteStatement(
  { desk, open }: Page,
  turnId: string,
  { annotation }: PageStatement,
): ((now: string) => Promise<void>) | undefined {
  const turn = recordIn(open.words.segments, turnId)
  if (!turn) return undefined
  return async (now) => {
    if (!now.trim()) return
    await desk.inTurn(() =>
      annotation
        ? changeStatement(desk, open, turn, annotation.id, now)
        : changeOwnStatement(open, turn, now),
    )
  }
}

/** What else is saved with its words stays. Answers whether it was done, also when the interview is left at once. */
export async function removeStatement(
  { desk, open }: Page,
  turnId: string,
  { annotation }: PageStatement,
): Promise<boolean> {
  const turn = recordIn(open.words.segments, turnId)
  if (!turn) return false
  return desk.change(async () => {
    if (annotation) return changeStatement(desk, open, turn, annotation.id)
    await changeOwnStatement(open, turn, '')
    void desk.sayDone('Statement removed.')
  })
}

export const recolourStatement = ({ desk }: Page, { id }: Annotation, color: string) =>
  desk.change(() => api.annotations.update(desk.project.id, id, { color }))
