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
  const isBusy = useDesk(desk, ({ isLinking, isRestoring }) => isLinking || isRestoring)

  /** Answers the moves that were made, in the order of those that change something, with the statements' keys as they are now. */
  async function move(
    transcriptId: string,
    moves: StatementMove[],
    isUndo = false,
  ): Promise<readonly StatementMove[]> {
    if (isBusy || moves.length === 0) return []
    setState(({ notice, last }) => ({ notice, last, error: '' }))
    try {
      const moved = await moveStatements(desk, transcriptId, moves)
      if (!moved) return []
      const isDone = !isUndo && moved.length > 0
      setState({
        error: '',
        notice: isUndo ? 'Move undone.' : describe(moved),
        last: isDone ? { transcriptId, moves: moved } : undefined,
      })
      return moved
    } catch (failure) {
      setState(({ notice, last }) => ({ notice, last, error: friendlyError(failure) }))
      return []
    }
  }

  const { last, notice, error } = state
  const undo = () => {
    const back = last?.moves.map(({ key, from, to }) => ({ key, from: to, to: from })) ?? []
    return move(last?.transcriptId ?? '', back, true)
  }
  return {
    isBusy,
    notice,
    error,
    move,
    /** None when there is nothing to take back. */
    undo: last && undo,
    /** Another thing was done: what is said of the last move is no longer true. */
    clear: (notice = '') => setState({ notice, error: '' }),
    fail: (error: string) => setState({ ...state, error }),
  }
}

export type StatementMoves = ReturnType<typeof useStatementMoves>
