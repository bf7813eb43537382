import { useState } from 'react'
import type { StatementMove } from '../../../../shared/ipa/caseArrangements'
import { friendlyError } from '../../../frame/errorWords'
import { type StudioDesk, useDesk } from '../../StudioDesk'
import { moveStatements } from './changeLinks'

interface Moved {
  transcriptId: string
  moves: readonly StatementMove[]
}

interface MovesState {
  /** What was done last, or why it could not be. */
  notice: string
  error: string
  /** The last move, which can be taken back from where it was made. */
  last?: Moved
}

const NOTHING: MovesState = { notice: '', error: '' }

/** Moves statements between the personal themes of an interview, for one screen. `describe` says what was done. */
export function useStatementMoves(
  desk: StudioDesk,
  describe: (moved: readonly StatementMove[]) => string,
) {
  const [state, setState] = useState(NOTHING)
  const isRestoring = useDesk(desk, (now) => now.isRestoring)
  // An undo from elsewhere may have taken back what it tells of.
  if (isRestoring && state.notice) setState(NOTHING)

  const fail = (failure: unknown) => setState((now) => ({ ...now, error: friendlyError(failure) }))

  /** Answers the moves that were made, in the order of those that change something, with the statements' keys as they are now. */
  async function move(
    transcriptId: string,
    moves: StatementMove[],
    isUndo = false,
  ): Promise<readonly StatementMove[]> {
    if (isRestoring || moves.length === 0) return []
    setState((now) => ({ ...now, error: '' }))
    try {
      const moved = await moveStatements(desk, transcriptId, moves)
      const isDone = !isUndo && moved.length > 0
      setState({
        error: '',
        notice: isUndo ? 'Move undone.' : describe(moved),
        last: isDone ? { transcriptId, moves: moved } : undefined,
      })
      return moved
    } catch (failure) {
      fail(failure)
      return []
    }
  }

  const { last, notice, error } = state
  const undo = () => {
    const back = last?.moves.map(({ key, from, to }) => ({ key, from: to, to: from })) ?? []
    return move(last?.transcriptId ?? '', back, true)
  }
  return {
    notice,
    error,
    move,
    /** None when there is nothing to take back. */
    undo: last && undo,
    last,
    /** Says what else was done. */
    tell: (notice: string) => setState((now) => ({ ...now, notice })),
    /** The same for what can't be taken back here, nor what was moved before it. */
    begin: (notice = '') => setState({ notice, error: '' }),
    fail,
    /** Forgets why something could not be done, once it is about something else. */
    calm: () => setState((now) => (now.error ? { ...now, error: '' } : now)),
  }
}

export type StatementMoves = ReturnType<typeof useStatementMoves>
