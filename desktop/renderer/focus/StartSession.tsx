import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { Toggles } from '../frame/controls/Toggles'
import type { FocusSession } from './focusHarvestRecord'
import { jarsFor, startSession } from './focusSession'
import { jarWord } from './harvestWords'
import { NO_JAR } from './RunningSession'
import styles from './SessionControls.module.css'
import { LENGTH_NAMES, minutesOf, type SessionLength } from './sessionLength'
import { changeHarvest } from './useFocusHarvest'

export interface StartSessionProps {
  length: SessionLength
  setLength: (length: SessionLength) => void
  /** What this screen has just seen come to its end. */
  completed: FocusSession | undefined
  /** No jar has ever been earned. */
  isFirst: boolean
  onStart: () => void
}

export function StartSession({
  length,
  setLength,
  completed,
  isFirst,
  onStart,
}: StartSessionProps) {
  const minutes = minutesOf(length)
  const jars = jarsFor(minutes)
  function start() {
    onStart()
    changeHarvest((record, now) => startSession(record, minutes, now))
  }
  return (
    <>
      {completed && <p className={styles.completed}>{completionInWords(completed)}</p>}
      <Toggles
        label="Session length"
        names={LENGTH_NAMES}
        value={length.choice}
        onChoose={(choice) => setLength({ ...length, choice })}
      />
      {length.choice === 'custom' && (
        <label className={styles.custom}>
          <input
            type="number"
            min={1}
            max={180}
            aria-label="Custom session length in minutes"
            className={fields.field}
            value={length.custom}
            onChange={({ target }) => setLength({ ...length, custom: target.value })}
          />
          minutes
        </label>
      )}
      <p className={styles.reward}>
        {jars > 0 ? `🍯 ${jarWord(jars)} = ${minutes} minutes` : NO_JAR}
      </p>
      <button type="button" className={buttons.primary} onClick={start}>
        Start harvesting
      </button>
      {isFirst && !completed && <p className={styles.reward}>The hive is quiet.</p>}
    </>
  )
}

const completionInWords = ({ jars, focusedMinutes }: FocusSession): string =>
  ['Harvest complete', jars > 0 && `🍯 +${jarWord(jars)}`, `${focusedMinutes} focused minutes`]
    .filter(Boolean)
    .join(' · ')
