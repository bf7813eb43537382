import buttons from '../../frame/controls/buttons.module.css'
import { Toggles } from '../../frame/controls/Toggles'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { showOverview } from './branches'
import styles from './MapPanel.module.css'
import { type ThemeMap, useIsBlocked } from './ThemeMap'

const LEVELS = { themes: 'Themes', all: 'Themes and statements' }
type Level = keyof typeof LEVELS

interface LevelButtonsProps {
  map: ThemeMap
  hints: Readonly<Record<Level, string>>
  value: Level
  choose: (level: Level) => void
  /** Something is open, and there is a way back to all. */
  isInside: boolean
}

/** How much the map shows. */
export function LevelButtons({ map, isInside, choose, ...levels }: LevelButtonsProps) {
  const blocked = useIsBlocked(map)
  // The way back to all goes with its own press.
  const steady = useSteadyFocus<HTMLFieldSetElement>()
  return (
    <fieldset {...steady} disabled={blocked} className={styles.levels}>
      <Toggles label="Map content" names={LEVELS} {...levels} onChoose={choose} />
      {isInside && (
        <button type="button" className={buttons.quiet} onClick={() => showOverview(map)}>
          All themes
        </button>
      )}
    </fieldset>
  )
}
