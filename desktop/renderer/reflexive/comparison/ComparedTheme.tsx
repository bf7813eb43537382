/*
 * Draws one column of a comparison of two themes, leaving out what both have, and the field for a
 * theme's scope. The caller works out the shared codes and hands them in, with the theme's own
 * codes as children. The passages come from the stored annotations and are narrowed here, then go
 * to PassageList. In review the scope can be written, and passages open without playing.
 */
import type { ReactNode } from 'react'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { changeTheme } from '../../../shared/reflexive/themeChanges'
import { themeName } from '../../../shared/reflexive/themes'
import { ThemeDot } from '../../coding/ThemeDot'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useAnnotations } from '../../study/useStored'
import { GrowingField } from '../GrowingField'
import { usePassageServices } from '../passages/PassageServices'
import { themePassages } from '../themePassages'
import { useThemeDesk } from '../themes/ThemeDesk'
import styles from './ComparedTheme.module.css'
import { PassageList } from './PassageList'

interface ComparedThemeProps {
  theme: ReflexiveTheme
  /** Codes that the other theme has too. */
  shared: readonly string[]
  isReview: boolean
  /** Its own codes. */
  children: ReactNode
}

/** One of two themes: what it is about, and what only it has. */
export function ComparedTheme({ theme, shared, isReview, children }: ComparedThemeProps) {
  const { road } = useThemeDesk()
  const { hueOf } = usePassageServices()
  const annotations = useAnnotations(road.projectId).value ?? []
  // One shared code is enough to leave a passage out: with `shared` holding c1, a passage coded c1
  // and c2 is dropped, and one coded only c2 stays. Without shared codes, nothing is dropped.
  const passages = themePassages(theme, annotations).filter(
    ({ code_ids }) => !code_ids.some((id) => shared.includes(id)),
  )
  const none = shared.length > 0 ? 'All of its passages are shared.' : 'No passages yet.'
  return (
    <section aria-label={`Theme: ${themeName(theme)}`} className={styles.theme}>
      <h3 title={themeName(theme)}>
        <ThemeDot id={theme.id} hue={hueOf(theme.id)} />
        <span className={text.twoLines}>{themeName(theme)}</span>
      </h3>
      <p className={styles.concept}>
        {theme.concept.trim() || 'No central organising concept written yet.'}
      </p>
      {isReview && (
        <ScopeField theme={theme} name={`Scope and boundaries of ${themeName(theme)}`} />
      )}
      {children}
      {passages.length > 0 ? (
        <PassageList passages={passages} autoPlay={!isReview} />
      ) : (
        <p className={fields.hint}>{none}</p>
      )}
    </section>
  )
}

/** Where a theme ends. */
export function ScopeField({ theme, name }: { theme: ReflexiveTheme; name?: string }) {
  // What is typed goes to `road.edit` as a patch of `scope` alone. A theme without a scope gives
  // the field an empty string.
  const { road } = useThemeDesk()
  return (
    <GrowingField
      label="Scope and boundaries"
      aria-label={name}
      placeholder="What belongs here, and what belongs elsewhere?"
      value={theme.scope ?? ''}
      change={(scope) => road.edit((state) => changeTheme(state, theme.id, () => ({ scope })))}
    />
  )
}
