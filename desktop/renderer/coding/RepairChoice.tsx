import { type RefObject, useLayoutEffect, useRef } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { Notice } from '../frame/controls/Notice'
import styles from './CaseEvidence.module.css'
import type { SourceRepair, SourceRepairChoice } from './useSourceRepair'

interface RepairChoiceProps {
  annotation: Annotation
  repair: SourceRepair
}

/** Asks whether the chosen words are the ones to lead to, and tells what came of it: in view wherever one reads. */
export function RepairChoice({ annotation, repair }: RepairChoiceProps) {
  const { choice, relinked } = repair
  if (choice) return <Question annotation={annotation} repair={repair} choice={choice} />
  return relinked && <Done />
}

function Done() {
  const foot = useRef<HTMLDivElement>(null)
  useFocusThatWasLost(foot)
  return (
    <div ref={foot} tabIndex={-1} className={styles.foot}>
      <Notice tone="ok">Source link updated. Your analysis is unchanged.</Notice>
    </div>
  )
}

function Question({
  annotation,
  repair: { repair, letGo, isRepairing, error },
  choice,
}: RepairChoiceProps & { choice: SourceRepairChoice }) {
  const confirm = useRef<HTMLButtonElement>(null)
  useFocusThatWasLost(confirm)
  return (
    <section aria-label="Repair source link" className={styles.foot}>
      <blockquote className={styles.chosen}>“{choice.quote}”</blockquote>
      <Failure error={error} />
      <div className={styles.buttons}>
        <button type="button" className={buttons.quiet} onClick={letGo}>
          Keep existing link
        </button>
        <button
          ref={confirm}
          type="button"
          className={buttons.primary}
          disabled={isRepairing}
          onClick={() => repair(annotation, choice)}
        >
          Use this passage
        </button>
      </div>
    </section>
  )
}

/** Takes over from a button that did its work and went. Whoever chooses words goes on in the text. */
function useFocusThatWasLost(heir: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    if (document.activeElement === document.body) heir.current?.focus()
  }, [heir])
}
