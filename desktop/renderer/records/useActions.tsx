import { useRef, useState } from 'react'
import { Failure } from '../frame/controls/Failure'
import { friendlyError } from '../frame/errorWords'
import { UndoNotice } from './UndoNotice'
import styles from './useActions.module.css'

/**
 * The changes that the controls of a screen make. A control that is pressed while its own request is on the way does
 * nothing: it would leave a step in the history that changes nothing, and that is the one which gets undone.
 */
export function useActions(projectId: string) {
  const running = useRef(new Set<string>())
  const [error, setError] = useState('')
  const [last, setLast] = useState<{ text: string; count: number; isUndoable: boolean }>()

  /**
   * Answers whether it was done. `control` is any name that no other control has; `done` tells of the change, with a way
   * to undo it.
   */
  async function act(
    control: string,
    request: () => Promise<unknown>,
    done?: string,
  ): Promise<boolean> {
    if (running.current.has(control)) return false
    running.current.add(control)
    setError('')
    try {
      await request()
      if (done) tell(done)
      return true
    } catch (failure) {
      setError(friendlyError(failure))
      return false
    } finally {
      running.current.delete(control)
    }
  }

  const tell = (text: string, isUndoable = true) =>
    setLast((now) => ({ text, count: (now?.count ?? 0) + 1, isUndoable }))

  return {
    act,
    /** Says why something can't be done, before anything is asked. */
    refuse: setError,
    /** For a change that was made elsewhere, and can be undone here. */
    tell: (text: string) => tell(text),
    /** For what there is no way back from here. */
    say: (text: string) => tell(text, false),
    /** What came of it, for the top of the screen. */
    told: (
      <div className={styles.told}>
        <Failure error={error} />
        {last?.text && (
          <UndoNotice
            // Each has its whole time.
            key={last.count}
            projectId={projectId}
            text={last.text}
            isUndoable={last.isUndoable}
            onDone={() => setLast({ ...last, text: '' })}
          />
        )}
      </div>
    ),
  }
}
