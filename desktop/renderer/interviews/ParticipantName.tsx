/*
 * Shows an interview's name with a rename button, or an edit field in its place while `renaming`
 * is true. The flag belongs to the parent, which can therefore open the field from elsewhere too.
 */
import { Icon } from '../frame/controls/Icon'
import { InlineEdit } from '../frame/controls/InlineEdit'
import styles from './ParticipantRow.module.css'

interface ParticipantNameProps {
  name: string
  current: boolean
  renaming: boolean
  setRenaming: (renaming: boolean) => void
  onRename: (name: string) => void
}

export function ParticipantName(props: ParticipantNameProps) {
  const { name, current, renaming, setRenaming, onRename } = props
  if (renaming) {
    return (
      <div className={styles.line}>
        <InlineEdit
          autoFocus
          className={styles.edit}
          label="Interview name"
          value={name}
          onSave={(typed) => {
            // The field closes before the name is handed on, so it does not wait for the storing
            // and does not open again by itself if that fails.
            setRenaming(false)
            onRename(typed)
          }}
          onCancel={() => setRenaming(false)}
        />
      </div>
    )
  }
  return (
    <div className={styles.line}>
      <strong className={styles.name}>{name}</strong>
      {current && <span className={styles.current}>• Current</span>}
      <button
        type="button"
        title="Rename"
        aria-label={`Rename ${name}`}
        className={styles.quiet}
        onClick={() => setRenaming(true)}
      >
        <Icon name="pencil" size={13} />
      </button>
    </div>
  )
}
