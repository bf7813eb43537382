import buttons from '../../frame/controls/buttons.module.css'
import { useKeptSwitch } from '../../frame/useKept'
import type { OpenInterview } from '../useInterview'
import styles from './FirstHint.module.css'

/** Tells how one begins, until something is annotated or it is understood. */
export function FirstHint({ open }: { open: OpenInterview }) {
  const [isSeen, setSeen] = useKeptSwitch('kw-annotation-hint-seen', false)
  if (isSeen || open.annotations.length > 0) return null
  return (
    <p data-first-hint="" className={styles.hint}>
      <span>
        Select words in the transcript to open the annotation menu. Click a blank notes cell to
        write about the whole turn.
      </span>
      <button type="button" className={buttons.quiet} onClick={() => setSeen(true)}>
        Got it
      </button>
    </p>
  )
}
