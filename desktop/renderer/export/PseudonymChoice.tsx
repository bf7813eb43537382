import { useExportAnonymised } from './exportPreferences'
import styles from './PseudonymChoice.module.css'

interface PseudonymChoiceProps {
  projectId: string
  /** What goes through the list of names here. */
  title: string
}

/** The study's one switch for pseudonyms in files, beside a button that writes one. */
export function PseudonymChoice({ projectId, title }: PseudonymChoiceProps) {
  const [anonymised, choose] = useExportAnonymised(projectId)
  return (
    <label className={styles.choice} title={title}>
      <input
        type="checkbox"
        checked={anonymised}
        onChange={({ target }) => choose(target.checked)}
      />
      Use pseudonyms
    </label>
  )
}
