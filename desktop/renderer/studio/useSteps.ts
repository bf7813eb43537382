import { useCallback, useRef } from 'react'
import { finishBeforeClosing } from '../frame/saving/lastWrites'
import { type Restoring, undoOrRedo } from './undoOrRedo'
import type { useStudioFailure } from './useStudioFailure'
import type { useStudioNotice } from './useStudioNotice'

/** Stands before the reason why words can't be saved. */
const HELD_UP = 'This has to wait until your latest words are saved.'

/** Lets a studio take one step after the other, undo and redo among them. Each clears away what the last one told. */
export function useSteps(
  projectId: string,
  { fail, setFailed, setHeldUp }: ReturnType<typeof useStudioFailure>,
  { tell, tellDone }: ReturnType<typeof useStudioNotice>,
) {
  const running = useRef<Promise<boolean>>(undefined)

  /** Quick hands take the next step before the last one is stored. Answers whether it was; else the studio says why not. */
  const take = useCallback(
    (work: () => Promise<void>): Promise<boolean> => {
      if (!running.current) {
        setFailed('')
        setHeldUp(undefined)
        tell(undefined)
      }
      const step = work()
        .then(
          () => true,
          (failure) => {
            fail(failure, HELD_UP)
            return false
          },
        )
        .finally(() => {
          if (running.current === step) running.current = undefined
        })
      running.current = step
      return finishBeforeClosing(step)
    },
    [fail, setFailed, setHeldUp, tell],
  )

  const restore = useCallback(
    async (what: Restoring, stepId?: string) => {
      if (running.current) return
      await take(async () => {
        const step = await undoOrRedo(projectId, what, { stepId })
        if (!step) {
          const changed = `Something else has changed since: nothing to ${what}.`
          return tell({ text: stepId ? changed : 'No change to restore.' })
        }
        const { label } = step
        const [word, opposite] =
          what === 'undo' ? (['Undone', 'redo'] as const) : (['Redone', 'undo'] as const)
        await tellDone(`${word}: ${label}`, { what: opposite, label, isPassing: true })
      })
    },
    [take, projectId, tell, tellDone],
  )
  /** Each press counts, also while the last one is at work. After a failure, they would reach something else. */
  const restoreInTurn = useCallback(
    async (what: Restoring) => {
      while (running.current) if (!(await running.current)) return
      await restore(what)
    },
    [restore],
  )
  return { take, restore, restoreInTurn }
}
