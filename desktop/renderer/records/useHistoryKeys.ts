import { useState } from 'react'
import { InTurn } from '../frame/saving/InTurn'
import { type Restoring, undoOrRedo } from '../studio/undoOrRedo'
import { useUndoKeys } from '../studio/useUndoKeys'
import type { useActions } from './useActions'

/** For screens that are stages of an analysis: the keys for undo and redo work there too. */
export function useHistoryKeys(
  projectId: string,
  { act, say }: Pick<ReturnType<typeof useActions>, 'act' | 'say'>,
): void {
  const [steps] = useState(() => new InTurn())

  async function step(what: Restoring) {
    const done = await undoOrRedo(projectId, what)
    const word = what === 'undo' ? 'Undone' : 'Redone'
    say(done ? `${word}: ${done.label}` : `Nothing to ${what}.`)
  }
  /** Each press counts, also while the last one is at work. */
  const inTurn = (what: Restoring) => () => void steps.run(() => act('history', () => step(what)))
  useUndoKeys(inTurn('undo'), inTurn('redo'))
}
