import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { HistoryNextLabels } from '../../shared/study/projectHistory'
import { api } from '../frame/api'
import tones from '../frame/controls/Notice.module.css'
import { useGoesWhenLeft } from '../frame/controls/useGoesWhenLeft'
import { giveFocusBack } from '../frame/dialogs/returnFocus'
import { friendlyError } from '../frame/errorWords'
import { hasFocusWithin } from '../frame/keepBusyFocus'
import { CHANGED_SINCE, undoOrRedo } from '../studio/undoOrRedo'
import styles from './UndoNotice.module.css'

/** Milliseconds that the notice stays once nobody holds it. */
const SHOWN_FOR = 9000

interface UndoNoticeProps {
  projectId: string
  text: string
  isUndoable?: boolean
  onDone: () => void
}

/** Tells of the latest change, and takes it back while nothing has been done since. */
export function UndoNotice(props: UndoNoticeProps) {
  const { projectId, text, isUndoable = true, onDone } = props
  const [problem, setProblem] = useState('')
  const notice = useRef<HTMLDivElement>(null)
  const dismiss = useRef<HTMLButtonElement>(null)
  const undoing = useRef(false)
  const change = useRef<Promise<HistoryNextLabels>>(undefined)
  const cameFrom = useRef<Element>(null)
  const holding = useGoesWhenLeft(SHOWN_FOR, onDone)

  useLayoutEffect(() => {
    const shown = notice.current
    return () => {
      if (hasFocusWithin(shown)) giveFocusBack(cameFrom.current)
    }
  }, [])

  useEffect(() => {
    change.current = api.history.next(projectId)
    // Why it can't be read is told once somebody asks for it.
    change.current.catch(() => undefined)
  }, [projectId])

  /** The button that could not help goes, and must not take the focus with it. */
  function refuse(reason: string) {
    if (notice.current?.contains(document.activeElement)) dismiss.current?.focus()
    setProblem(reason)
  }

  async function undo() {
    // A second press would be told that something has changed since.
    if (undoing.current) return
    undoing.current = true
    try {
      const stepId = (await change.current)?.undoId
      if (stepId && (await undoOrRedo(projectId, 'undo', { stepId }))) onDone()
      else refuse(CHANGED_SINCE)
    } catch (failure) {
      refuse(friendlyError(failure))
    }
  }

  return (
    <div
      ref={notice}
      role="status"
      className={`${tones.ok} ${styles.notice}`}
      {...holding}
      onFocusCapture={({ currentTarget, relatedTarget }) => {
        if (!currentTarget.contains(relatedTarget)) cameFrom.current = relatedTarget
      }}
    >
      <span className={styles.text}>{problem || text}</span>
      {isUndoable && !problem && (
        <button type="button" className={styles.undo} onClick={undo}>
          Undo
        </button>
      )}
      <button
        ref={dismiss}
        type="button"
        className={styles.dismiss}
        aria-label="Dismiss this message"
        onClick={onDone}
      >
        ×
      </button>
    </div>
  )
}
