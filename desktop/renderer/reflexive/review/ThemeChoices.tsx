import { useEffect } from 'react'
import { countOf } from '../../../shared/plain/countOf'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { themeName } from '../../../shared/reflexive/themes'
import { ThemeDot } from '../../coding/ThemeDot'
import text from '../../frame/controls/text.module.css'
import pane from '../../studio/pane.module.css'
import { usePassageServices } from '../passages/PassageServices'
import { ArchiveSwitch } from '../themes/ArchiveSwitch'
import { scrollToTheme } from '../themes/showTheme'
import { useDesk, useShowsArchived, useThemeDesk, useThemes } from '../themes/ThemeDesk'
import { statusWord } from '../themes/ThemeStatus'
import { useCodeDrop } from '../themes/useCodeDrop'
import styles from './ThemeChoices.module.css'

/** The themes to choose from, one of them in hand. */
export function ThemeChoices() {
  const themeId = useDesk((state) => state.themeId)
  const showsArchived = useShowsArchived()
  const listed = useThemes().filter(
    ({ id, archived = false }) => archived === showsArchived || id === themeId,
  )
  useEffect(() => {
    if (themeId) scrollToTheme('choice', themeId)
  }, [themeId])
  return (
    <section aria-labelledby="themes-to-review" className={pane.pane}>
      <header className={`${pane.head} ${styles.head}`}>
        <h2 id="themes-to-review">
          Your themes <span className={text.quiet}>{listed.length}</span>
        </h2>
      </header>
      <div className={`${pane.scroller} ${styles.choices}`}>
        {listed.map((theme) => (
          <ThemeChoice key={theme.id} theme={theme} isChosen={theme.id === themeId} />
        ))}
        <ArchiveSwitch />
      </div>
    </section>
  )
}

function ThemeChoice({ theme, isChosen }: { theme: ReflexiveTheme; isChosen: boolean }) {
  const desk = useThemeDesk()
  const { hueOf } = usePassageServices()
  const drop = useCodeDrop(theme, { tellsOddDrops: true })
  const facts = [
    theme.parentId && 'Subtheme',
    countOf(theme.codeIds.length, 'code'),
    statusWord(theme),
  ]
  return (
    <button
      type="button"
      data-theme-choice={theme.id}
      title={themeName(theme)}
      aria-pressed={isChosen}
      className={styles.choice}
      onClick={() => desk.select(theme.id)}
      {...drop}
    >
      <ThemeDot id={theme.id} hue={hueOf(theme.id)} />
      <strong className={text.twoLines}>{themeName(theme)}</strong>
      <small>{facts.filter(Boolean).join(' · ')}</small>
    </button>
  )
}
