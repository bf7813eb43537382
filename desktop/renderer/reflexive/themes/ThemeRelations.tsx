/*
 * Lists the parent of a theme and its links to other themes, each link with a button to change it
 * and, unless the caller keeps the lines, one to remove it. Names are looked up among the current
 * themes by id, so a renamed theme shows its new name here. Changes go through the theme actions,
 * and the focus is given a new place when the button that had it disappears.
 */
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { themeName } from '../../../shared/reflexive/themes'
import { controlsIn } from '../../frame/controlsIn'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { recordIn } from '../../study/recordIn'
import { placeOfTheme } from './showTheme'
import { useThemeDesk, useThemes } from './ThemeDesk'
import styles from './ThemeRelations.module.css'
import { relate, unrelate } from './themeActions'

interface ThemeRelationsProps {
  theme: ReflexiveTheme
  /** On the map, lines are taken away where they run. */
  keepsLines?: boolean
}

/** What a theme is part of, and how it relates to others in the researcher's words. */
export function ThemeRelations({ theme, keepsLines }: ThemeRelationsProps) {
  const desk = useThemeDesk()
  const themes = useThemes()
  const { id, parentId, relations = [] } = theme
  // The focus goes to the control that now has the same position, else to the last one, else to
  // the theme itself. With two links there are four buttons, 0 to 3: removing the second link from
  // button 3 leaves two, so the focus lands on button 1.
  const steady = useSteadyFocus<HTMLUListElement>((list, before) => {
    const controls = controlsIn(list)
    return controls[before] ?? controls.at(-1) ?? placeOfTheme(id)
  })
  // Links to themes that are archived or gone are left out of the list but not taken from the
  // theme, so a link shows again once its target is restored.
  const shown = relations.flatMap(({ targetId, label }) => {
    const target = recordIn(themes, targetId)
    return target && !target.archived ? [{ targetId, label, name: themeName(target) }] : []
  })
  // A parent is enough for the list to be drawn, even without links. Unlike a link, the parent is
  // shown when it is archived too.
  if (!parentId && shown.length === 0) return null
  return (
    <ul aria-label="How this theme relates to others" className={styles.relations} {...steady}>
      {parentId && <li>Part of “{themeName(recordIn(themes, parentId))}”</li>}
      {shown.map(({ targetId, label, name }) => (
        <li key={targetId}>
          <button
            type="button"
            aria-label={`${label}: change how this theme relates to “${name}”`}
            className={styles.label}
            onClick={() => void relate(desk, id, targetId)}
          >
            {label}
          </button>
          <span>“{name}”</span>
          {!keepsLines && (
            <button
              type="button"
              aria-label={`Remove the link ${label} to ${name}`}
              className={styles.remove}
              onClick={() => void unrelate(desk, id, targetId)}
            >
              ×
            </button>
          )}
        </li>
      ))}
    </ul>
  )
}
