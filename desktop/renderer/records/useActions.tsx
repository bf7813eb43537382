import { useRef, useState } from 'react'
import { Failure } from '../frame/controls/Failure'
import { UndoNotice } from '../frame/controls/UndoNotice'
import { friendlyError } from '../frame/errorWords'
import styles from './useActions.module.css'

/** What was done, and the label under which the history keeps it, or its beginning. */
export interface Done {
  text: string
  change: string
}

/**
 * The changes that the controls of a screen make. A control that is pressed while its own request is on the way does
 * nothing: it would leave a step in the history that changes nothing, and that is the one which gets undone.
 */
export function useActions(projectId: string) {
  const running = useRef(new Set<string>())
  const [error, setError] = useState('')
  const [last, setLast] = useState<Done & { count: number }>()

  /** Answers whether it was done. `control` is any name that no other control has. */
  async function act(
    control: string,
    request: () => Promise<unknown>,
    done?: Done,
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

  const tell = (done: Done) => setLast((now) => ({ ...done, count: (now?.count ?? 0) + 1 }))

  return {
    act,
    /** For a change that was made elsewhere, and can be undone here. */
    tell,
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
            change={last.change}
            onUndone={() => undefined}
            onDone={() => setLast({ ...last, text: '' })}
          />
        )}
      </div>
    ),
  }
}
