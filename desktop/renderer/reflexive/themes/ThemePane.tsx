/*
 * Lists the themes as cards, with a search field and a button that makes a new one. What is
 * searched for, which theme is in hand and whether archived themes are shown live in the desk. The
 * pane filters the themes by these and passes the rest to the list, which draws the cards or says
 * why there are none.
 */
import { type ComponentProps, useEffect, useState } from 'react'
import { finder } from '../../../shared/plain/finder'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import buttons from '../../frame/controls/buttons.module.css'
import { EmptyState } from '../../frame/controls/EmptyState'
import fields from '../../frame/controls/fields.module.css'
import { TopControl } from '../../frame/controls/TopControl'
import { firstClick } from '../../frame/firstClick'
import pane from '../../studio/pane.module.css'
import { ArchiveSwitch } from './ArchiveSwitch'
import { scrollToTheme } from './showTheme'
import { ThemeCard } from './ThemeCard'
import { useDesk, useShowsArchived, useThemeDesk, useThemes } from './ThemeDesk'
import styles from './ThemePane.module.css'
import { createTheme } from './themeActions'

/** The themes as cards, one of them open. */
export function ThemePane() {
  const desk = useThemeDesk()
  const themes = useThemes()
  const themeId = useDesk((state) => state.themeId)
  const search = useDesk((state) => state.search)
  const showsArchived = useShowsArchived()
  // Brings the card into view when another theme is taken in hand, and once at the start if there
  // is one. It depends on the id alone, so writing in a card doesn't make the list jump.
  useEffect(() => {
    if (themeId) scrollToTheme('card', themeId)
  }, [themeId])

  // A theme has to match the search and the archive switch: with the switch on, archived themes
  // are listed instead of the others, not next to them. Themes without the archived field count as
  // false, because undefined would equal neither side of the switch and the theme would vanish
  // from both views.
  const isFound = finder(search)
  // The one in hand stays while it is written in, whatever its name and its place become.
  const shown = themes.filter(
    ({ id, name, concept, archived = false }) =>
      id === themeId || (archived === showsArchived && isFound(name, concept)),
  )
  return (
    <section aria-label="Candidate themes" className={pane.cards}>
      <header className={pane.head}>
        <div className={pane.title}>
          <h2>Your themes</h2>
          <NewThemeButton className={buttons.primary} codeIds={NO_CODES} />
        </div>
        {themes.length > 0 && (
          <div className={fields.row}>
            <input
              type="search"
              aria-label="Find a theme"
              placeholder="Find a theme"
              className={fields.field}
              value={search}
              onChange={({ target }) => desk.set({ search: target.value })}
            />
            <ArchiveSwitch />
          </div>
        )}
      </header>
      <Cards themes={shown} />
    </section>
  )
}

/**
 * An explicit empty list makes the pane's button begin with no codes, even while some are ticked.
 * Leaving codeIds out means the ticked ones.
 */
const NO_CODES: readonly string[] = []

interface NewThemeProps extends ComponentProps<'button'> {
  /** What it begins with, instead of the ticked codes. */
  codeIds?: readonly string[]
}

/**
 * The props of the caller are spread after type and class but before onClick. A class passed in
 * therefore replaces the usual one, while a click handler passed in would be overridden.
 */
export function NewThemeButton({ codeIds, children = 'New theme', ...button }: NewThemeProps) {
  const desk = useThemeDesk()
  return (
    <button
      type="button"
      className={buttons.button}
      {...button}
      onClick={firstClick(() => void createTheme(desk, codeIds))}
    >
      {children}
    </button>
  )
}

function Cards({ themes }: { themes: readonly ReflexiveTheme[] }) {
  // Cards that are there from the start don't come in one after the other.
  const [isReady, setReady] = useState(false)
  // Marks the list as ready one animation frame after it was first put in place, so the first
  // cards are drawn without the mark and later ones arrive with it. The frame is cancelled if the
  // list goes away before that.
  useEffect(() => {
    const frame = requestAnimationFrame(() => setReady(true))
    return () => cancelAnimationFrame(frame)
  }, [])
  // Tells an empty search result from a list with nothing in it. The text isn't trimmed, so a
  // single space already counts as searching.
  const isSearching = useDesk((state) => state.search !== '')
  return (
    <div data-ready={isReady || undefined} className={`${pane.scroller} ${styles.cards}`}>
      {themes.map((theme) => (
        <ThemeCard key={theme.id} theme={theme} />
      ))}
      {themes.length === 0 &&
        (isSearching ? (
          <p className={fields.hint}>No themes match this view.</p>
        ) : (
          <EmptyState title="Develop a pattern of meaning">
            Choose codes that share something, or start with an empty theme and let its concept
            develop.
          </EmptyState>
        ))}
      <TopControl />
    </div>
  )
}
