import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { useFocusReturn } from '../frame/dialogs/useFocusReturn'
import styles from './FocusStrip.module.css'
import { HistoryButtons, type HistoryProps } from './HistoryButtons'
import { FoldedPhases, type PhasesProps } from './PhaseNavigation'
import { SaveStatus, type SaveStatusProps } from './SaveStatus'
import frame from './WorkspaceShell.module.css'

interface FocusStripProps extends PhasesProps, HistoryProps, SaveStatusProps {
  projectId: string
  /** Where one is, in words. */
  crumb: string
  phaseEnd?: ReactNode
  summary?: ReactNode
  /** The frame itself, and whether it is shown all the same. */
  frameId: string
  peek: boolean
  onPeek: () => void
}

/** What is left of a studio's frame while one reads. */
export function FocusStrip(props: FocusStripProps) {
  const { crumb, phaseEnd, summary, frameId, peek, onPeek } = props
  const strip = useRef<HTMLDivElement>(null)
  const toggle = useRef<HTMLButtonElement>(null)
  useFocusReturn(strip)
  // A frame that folds must not take the focus along. The header over a text has a short form that keeps it.
  useLayoutEffect(() => {
    const folded = document.activeElement?.closest('[inert]')
    if (!peek && folded && !folded.closest('[data-focus-header]')) {
      toggle.current?.focus({ preventScroll: true })
    }
  }, [peek])
  return (
    <div ref={strip} className={styles.strip}>
      <span className={styles.crumb} title={crumb}>
        {crumb}
      </span>
      <FoldedPhases {...props} />
      {phaseEnd && <span className={styles.phaseEnd}>{phaseEnd}</span>}
      <span className={styles.end}>
        {/* What could not be saved is never folded away. */}
        {props.status === 'error' && !peek && <SaveStatus {...props} />}
        <HistoryButtons {...props} />
        <span className={styles.summary}>{summary}</span>
        <button
          ref={toggle}
          type="button"
          aria-expanded={peek}
          aria-controls={frameId}
          className={frame.tool}
          onClick={onPeek}
        >
          {peek ? 'Hide controls' : 'Show controls'}
        </button>
      </span>
    </div>
  )
}
