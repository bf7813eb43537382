import { Icon } from '../frame/controls/Icon'
import { InlineEdit } from '../frame/controls/InlineEdit'
import styles from './ParticipantRow.module.css'

interface NamedParticipant {
  name: string
  current: boolean
  renaming: boolean
  setRenaming: (renaming: boolean) => void
  onRename: (name: string) => void
}

/** What a participant's row shows as the name and beside it. */
export function participantName(participant: NamedParticipant) {
  const { name, current, renaming, setRenaming, onRename } = participant
  if (renaming) {
    return {
      name: (
        <InlineEdit
          autoFocus
          label="Interview name"
          value={name}
          onSave={(typed) => {
            setRenaming(false)
            onRename(typed)
          }}
          onCancel={() => setRenaming(false)}
        />
      ),
    }
  }
  return {
    name,
    beside: (
      <>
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
      </>
    ),
  }
}
