/*
 * Draws the controls for time, room and contrast and keeps no state of its own: what is pressed or
 * checked follows from `value`. Each control hands a whole choice to `change`, and shows it only
 * once the parent passes the new look back.
 */
import { Switch } from '../controls/Switch'
import text from '../controls/text.module.css'
import styles from './AppearanceChoices.module.css'
import { type Appearance, type AppearanceChoice, ROOM_NAMES, WHEN_NAMES, WHENS } from './appearance'
import { Mini } from './Mini'
import { ROOMS } from './palettes'

/** What the chosen time means, for the sentence under it. */
function whenHint({ when, room }: Pick<AppearanceChoice, 'when' | 'room'>): string {
  // One sentence for each member of `WHENS`: a new member needs its own here, or the lookup below
  // has nothing to return.
  const hints = {
    day: `${ROOM_NAMES[room]} by day, whatever the hour.`,
    night: `${ROOM_NAMES[room]} at night, whatever the hour.`,
    'follow-day':
      'By day from 5:00 and at night from 21:00, with the study covers. It changes at a quiet moment, never mid-sentence.',
    'follow-system':
      'By day or at night as macOS is set, changing when it does, at a quiet moment.',
  }
  return hints[when]
}

interface AppearanceChoicesProps {
  /**
   * The resolved look, not the bare choice: its `theme` decides which of a room's two miniatures
   * is marked as in force.
   */
  value: Appearance
  change: (choice: AppearanceChoice) => void
}

export function AppearanceChoices({ value, change }: AppearanceChoicesProps) {
  const { when, room, contrast, theme } = value
  // Names the three chosen fields one by one, so that the derived `theme` and `palette` are not
  // handed on. `part` comes last and wins: with day, standard and standard in force, `{ room:
  // 'tide' }` gives day, tide and standard.
  const choose = (part: Partial<AppearanceChoice>) => change({ when, room, contrast, ...part })
  return (
    <div className={styles.choices}>
      <fieldset>
        <legend>When</legend>
        <div className={styles.whens}>
          {WHENS.map((one) => (
            <button
              key={one}
              type="button"
              aria-pressed={one === when}
              className={styles.when}
              onClick={() => choose({ when: one })}
            >
              {WHEN_NAMES[one]}
            </button>
          ))}
        </div>
        <p aria-live="polite" className={styles.hint}>
          {whenHint(value)}
        </p>
      </fieldset>
      <fieldset>
        <legend>Room</legend>
        <div className={styles.rooms}>
          {ROOMS.map((one) => (
            <button
              key={one}
              type="button"
              data-room-choice={one}
              aria-pressed={one === room}
              className={styles.room}
              onClick={() => choose({ room: one })}
            >
              <Mini room={one} theme="light" now={one === room && theme === 'light'} />
              <Mini room={one} theme="dark" now={one === room && theme === 'dark'} />
              <span aria-hidden="true" className={styles.name}>
                {ROOM_NAMES[one]}
                <small>by day · at night</small>
              </span>
              <span className={text.forSpeech}>{ROOM_NAMES[one]}, by day and at night</span>
            </button>
          ))}
        </div>
      </fieldset>
      <Switch
        label="Clearer edges"
        hint="Stronger borders and fainter text lifted, for tired eyes or bright rooms."
        checked={contrast === 'higher'}
        change={(isOn) => choose({ contrast: isOn ? 'higher' : 'standard' })}
      />
    </div>
  )
}
