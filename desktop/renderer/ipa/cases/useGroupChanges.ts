import { useState } from 'react'
import { friendlyError } from '../../frame/errorWords'
import { stored } from '../../study/stored'
import { useNextChanges } from '../../study/useStored'
import { runHistory } from '../runHistory'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { whileLinking } from '../themes/linking/changeLinks'

interface Done {
  /** What was done last. */
  notice: string
  /** Why the last change could not be made. */
  error: string
  /** The step that the notice tells of. */
  undoes?: string
  isUndoing?: boolean
}

const NOTHING: Done = { notice: '', error: '' }

/**
 * Changes group themes from one screen, one change after the other, and offers to take the last one back. `undone` is
 * what it says then.
 */
export function useGroupChanges(desk: StudioDesk, undone = '') {
  const { id } = desk.project
  const [done, setDone] = useState(NOTHING)
  const isRestoring = useDesk(desk, (state) => state.isRestoring)
  const isLinking = useDesk(desk, (state) => state.isLinking)
  const next = useNextChanges(id).value
  const { notice, error, undoes, isUndoing } = done
  // An undo from elsewhere may take back this one.
  if (isRestoring && undoes && !isUndoing) setDone(NOTHING)

  /** Answers nothing when the change was refused, which is then said. */
  async function change<Reply>(
    send: (projectId: string) => Promise<Reply>,
    describe: (reply: Reply) => string,
  ): Promise<Reply | undefined> {
    if (isRestoring) return undefined
    setDone((now) => ({ ...now, error: '' }))
    try {
      const made = await whileLinking(desk, () =>
        desk.inTurn(async () => {
          const reply = await send(id)
          return { reply, next: await stored.nextChanges.latest(id) }
        }),
      )
      setDone({ notice: describe(made.reply), error: '', undoes: made.next.undoId })
      return made.reply
    } catch (failure) {
      setDone((now) => ({ ...now, error: friendlyError(failure) }))
      return undefined
    }
  }

  async function undo() {
    setDone({ ...done, isUndoing: true })
    const isUndone = await runHistory(desk, 'undo', undoes)
    setDone(isUndone ? { notice: undone, error: '' } : done)
  }
  return {
    isBusy: isLinking || isRestoring,
    isRestoring,
    notice,
    error,
    change,
    /** None when something else was changed since. */
    undo: undoes !== undefined && (isUndoing || next?.undoId === undoes) ? undo : undefined,
    forget: () => setDone(NOTHING),
  }
}

export type GroupChanges = ReturnType<typeof useGroupChanges>
