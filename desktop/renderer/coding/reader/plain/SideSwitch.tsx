import type { ReaderProps } from '../ReaderProps'
import { useReader } from '../useReader'
import styles from './SideSwitch.module.css'

/** From the codes of an interview to its journal, and the framework above both. */
export function SideSwitch({ pane, host }: Omit<ReaderProps, 'material'>) {
  const isJournalOpen = useReader(pane, (state) => state.isJournalOpen)
  const isFrameworkOpen = useReader(pane, (state) => state.isFrameworkOpen)
  const show = (isJournalOpen: boolean, isFrameworkOpen = false) => {
    pane.set({ isJournalOpen, isFrameworkOpen })
    // Beside the journal nothing says that only the passages of one code are listed.
    if (isJournalOpen) pane.set({ filter: '' })
  }
  return (
    <fieldset aria-label="Coding side panel" className={styles.switch}>
      <button type="button" aria-pressed={!isJournalOpen} onClick={() => show(false)}>
        Passages and codes
      </button>
      <button type="button" aria-pressed={isJournalOpen} onClick={() => show(true)}>
        Reading journal
      </button>
      {host.framework && (
        <button
          type="button"
          aria-pressed={isFrameworkOpen}
          onClick={() => show(false, !isFrameworkOpen)}
        >
          Framework
        </button>
      )}
    </fieldset>
  )
}
