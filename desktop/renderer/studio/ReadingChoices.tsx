import { ChoiceRow } from '../frame/controls/ChoiceRow'
import {
  LISTEN_MODES,
  LISTEN_NAMES,
  LISTEN_WORDS,
  type ListenPreferences,
  listenMode,
  NO_RECORDING,
  withListenMode,
} from './listenModes'
import { MenuHint } from './ViewMenu'

interface ReadingChoiceProps<Preferences> {
  preferences: Preferences
  /** By which a screen finds the row. */
  choice?: string
  onChange: (preferences: Preferences) => void
}

const EARLIER = { resting: 'Resting', shown: 'Shown' }

/** Whether marks from before rest while an interview is read. */
export const EarlierChoice = <Preferences extends { quietReading: boolean }>({
  preferences,
  choice,
  onChange,
}: ReadingChoiceProps<Preferences>) => (
  <ChoiceRow
    label="Earlier"
    choice={choice}
    keys={['resting', 'shown'] as const}
    value={preferences.quietReading ? 'resting' : 'shown'}
    name={(earlier) => EARLIER[earlier]}
    onChoose={(earlier) => onChange({ ...preferences, quietReading: earlier === 'resting' })}
  />
)

/** What the page does while the recording plays. */
export function ListenChoice<Preferences extends ListenPreferences>({
  preferences,
  choice,
  hasSound,
  onChange,
}: ReadingChoiceProps<Preferences> & { hasSound: boolean }) {
  const mode = listenMode(preferences)
  return (
    <>
      <ChoiceRow
        label="Listen"
        choice={choice}
        keys={LISTEN_MODES}
        value={mode}
        name={(each) => LISTEN_NAMES[each]}
        disabled={!hasSound}
        onChoose={(each) => onChange(withListenMode(preferences, each))}
      />
      <MenuHint>{hasSound ? LISTEN_WORDS[mode] : NO_RECORDING}</MenuHint>
    </>
  )
}
