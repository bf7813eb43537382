import styles from './ArchivedBox.module.css'
import type { ArchiveSwitch } from './useArchived'

interface ArchivedBoxProps {
  label: string
  list: ArchiveSwitch
}

/** Turns a list over to what is archived, where anything is. */
export const ArchivedBox = ({ label, list }: ArchivedBoxProps) =>
  list.hasArchived && (
    <label className={styles.box}>
      <input
        type="checkbox"
        checked={list.showsArchived}
        onChange={({ target }) => list.showArchived(target.checked)}
      />
      {label}
    </label>
  )
