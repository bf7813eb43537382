import type { KeyboardEvent } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { isUndoKey } from '../frame/isUndoKey'
import styles from './SpeakerName.module.css'
import { isGenericSpeaker } from './speakerLabels'
import { shownSpeaker } from './speakerWords'

interface SpeakerNameProps {
  label: string
  /** What has been typed; nothing while the field is as it was. */
  draft: string | undefined
  onDraft: (text?: string) => void
  /** Offered to be taken as they are. */
  quickNames: readonly string[]
  onName: (name: string) => void
}

/** Where a speaker gets a name, on every turn at once. */
export function SpeakerName({ label, draft, onDraft, quickNames, onName }: SpeakerNameProps) {
  const before = isGenericSpeaker(label) ? '' : label
  const text = draft ?? before
  const name = text.trim()

  function pressKey(event: KeyboardEvent) {
    if (event.key === 'Enter') onName(text)
    else if (event.key === 'Escape' && draft !== undefined) onDraft()
    // The browser's own undo ends where another field was written in since.
    else if (isUndoKey(event) && !event.shiftKey && text !== before) onDraft()
    else return
    event.preventDefault()
    event.stopPropagation()
  }

  return (
    <div className={styles.name}>
      <div className={styles.entry}>
        <input
          className={`${fields.field} ${styles.field}`}
          aria-label={`Name ${shownSpeaker(label)}`}
          placeholder="Name them"
          autoComplete="off"
          spellCheck={false}
          data-names={label}
          data-resting={text === before || undefined}
          value={text}
          onChange={(event) => onDraft(event.target.value)}
          onKeyDown={pressKey}
        />
        {name !== '' && name !== label && (
          <button type="button" className={styles.done} onClick={() => onName(text)}>
            Name them
          </button>
        )}
      </div>
      {quickNames.length > 0 && (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
        <div
          role="group"
          aria-label={`Quick names for ${shownSpeaker(label)}`}
          className={styles.quick}
        >
          {quickNames.map((quick) => (
            <button
              key={quick}
              type="button"
              className={buttons.quiet}
              onClick={() => onName(quick)}
            >
              {quick}
            </button>
          ))}
        </div>
      )}
    </div>
  )
}
