import { useRef } from 'react'
import { type Restoring, undoOrRedo } from '../studio/undoOrRedo'
import { useUndoKeys } from '../studio/useUndoKeys'
import type { useActions } from './useActions'

/** For screens that are stages of an analysis: the keys for undo and redo work there too. */
export function useHistoryKeys(
  projectId: string,
  { act, say }: Pick<ReturnType<typeof useActions>, 'act' | 'say'>,
): void {
  const steps = useRef<Promise<unknown>>(Promise.resolve())

  async function step(what: Restoring) {
    const done = await undoOrRedo(projectId, what)
    const word = what === 'undo' ? 'Undone' : 'Redone'
    say(done ? `${word}: ${done.label}` : `Nothing to ${what}.`)
  }
  /** Each press counts, also while the last one is at work. */
  const inTurn = (what: Restoring) => () => {
    steps.current = steps.current.then(() => act('history', () => step(what)))
  }
  useUndoKeys(inTurn('undo'), inTurn('redo'))
}
