/*
 * Draws the open menu for the speaker of one line: a list of the known speakers, which gives way
 * to a small form for a new name. Every way out goes through `onChoose`, `onRenameEverywhere` or
 * `onClose`, and the parent takes the menu away; it doesn't close itself. Keys and focus are
 * handled on the panel around both views, so the list and the form share the same rules for
 * leaving.
 */
import {
  type FocusEvent,
  type KeyboardEvent,
  type RefObject,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { sameName } from '../../shared/plain/sameName'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { Icon } from '../frame/controls/Icon'
import { useTopLayer } from '../frame/dialogs/useTopLayer'
import { pressKeyAmong } from '../frame/menus/pressMenuKey'
import { useOutsidePress } from '../frame/menus/useOutsidePress'
import styles from './SpeakerMenu.module.css'
import { speakerTint } from './speakerTint'

interface SpeakerMenuProps {
  id: string
  trigger: RefObject<HTMLElement | null>
  line: number
  speaker: string
  speakers: readonly string[]
  /**
   * Gets a label from the list or a trimmed new name. It is also called for the speaker already
   * checked; `SpeakerChoice` leaves that one out.
   */
  onChoose: (name: string) => void
  /** Absent while the line has no speaker. */
  onRenameEverywhere?: () => void
  /**
   * With true the focus goes back to the trigger. It is left out when the focus has already gone
   * elsewhere.
   */
  onClose: (returnFocus?: boolean) => void
}

/** The speakers of an interview to choose from for one line, and a way to somebody new. */
export function SpeakerMenu(props: SpeakerMenuProps) {
  const { id, trigger, line, speaker, speakers, onChoose, onRenameEverywhere, onClose } = props
  const [isNaming, setNaming] = useState(false)
  const panel = useRef<HTMLDivElement>(null)
  const headingId = useId()
  useTopLayer(true, panel, trigger)
  useOutsidePress(true, panel, trigger, onClose)
  // biome-ignore lint/correctness/useExhaustiveDependencies: again when the form takes the list's place.
  useLayoutEffect(() => {
    // Just one of the two is drawn at a time. The menu itself takes the focus, not its first
    // entry, so the arrow keys work from the start without an entry being picked out.
    panel.current
      ?.querySelector<HTMLElement>('[role="menu"], input')
      ?.focus({ preventScroll: true })
  }, [isNaming])

  function pressKey(event: KeyboardEvent<HTMLElement>) {
    const { key } = event
    // In the form, letters, arrows and Tab belong to the field and its button; Escape alone still
    // closes.
    if (isNaming && key !== 'Escape') return
    if (key === 'Escape' || key === 'Tab') {
      // Without this, Tab would move on from the trigger as soon as `onClose` had put the focus
      // there.
      event.preventDefault()
      // Keeps the key from listeners further out, such as those on the document.
      event.stopPropagation()
      onClose(true)
    } else {
      // Collected anew at each key, since the entries change with the speakers and with whether
      // there is a rename.
      pressKeyAmong([...event.currentTarget.querySelectorAll<HTMLElement>('button')], event)
    }
  }

  // Counts the trigger as inside. Otherwise pressing it would close the menu through the blur, and
  // the click that follows would open it again.
  const leave = ({ relatedTarget }: FocusEvent) => {
    const isInside = [panel, trigger].some(({ current }) => current?.contains(relatedTarget))
    // There is no `relatedTarget` when the window loses the focus or the focused element is taken
    // away, as when the form replaces the list. The menu stays open then.
    if (relatedTarget && !isInside) onClose()
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
    <div
      ref={panel}
      id={id}
      role="group"
      aria-labelledby={headingId}
      className={styles.panel}
      onKeyDown={pressKey}
      onBlur={leave}
    >
      <p id={headingId} className={styles.heading}>
        Who says line {line}?
      </p>
      {isNaming ? (
        <NewSpeaker
          labelledBy={headingId}
          onChoose={(name) => onChoose(speakers.find((label) => sameName(label, name)) ?? name)}
        />
      ) : (
        <div role="menu" aria-labelledby={headingId} tabIndex={-1} className={styles.list}>
          {speakers.map((label) => (
            <button
              key={label}
              type="button"
              role="menuitemradio"
              aria-checked={label === speaker}
              tabIndex={-1}
              onClick={() => onChoose(label)}
            >
              <span className={styles.dot} style={{ background: speakerTint(label, speakers) }} />
              <span className={styles.name}>{label}</span>
              {label === speaker && <Icon name="check" size={14} />}
            </button>
          ))}
          {speakers.length > 0 && <hr />}
          <button type="button" role="menuitem" tabIndex={-1} onClick={() => setNaming(true)}>
            Someone else…
          </button>
          {onRenameEverywhere && (
            <button type="button" role="menuitem" tabIndex={-1} onClick={onRenameEverywhere}>
              Rename {speaker} everywhere
            </button>
          )}
        </div>
      )}
    </div>
  )
}

interface NewSpeakerProps {
  labelledBy: string
  onChoose: (name: string) => void
}

/**
 * Asks for a name that isn't in the list. The caller compares it with the existing labels, so
 * "interviewer" can still end as "Interviewer".
 */
function NewSpeaker({ labelledBy, onChoose }: NewSpeakerProps) {
  const [typed, setTyped] = useState('')
  // Trimmed for use while `typed` keeps the blanks; trimming the field itself would make it
  // impossible to type a space between two words.
  const name = typed.trim()
  return (
    <form
      className={styles.form}
      onSubmit={(event) => {
        // Stops the browser from submitting the form and loading the page anew.
        event.preventDefault()
        if (name) onChoose(name)
      }}
    >
      <input
        className={fields.field}
        aria-labelledby={labelledBy}
        placeholder="Their name"
        autoComplete="off"
        spellCheck={false}
        value={typed}
        onChange={(event) => setTyped(event.target.value)}
      />
      <button type="submit" className={buttons.button} disabled={!name}>
        Done
      </button>
    </form>
  )
}
