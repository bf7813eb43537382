/*
 * Draws one theme as a card that is either a short summary or the open theme with its claim,
 * status and menu. Which of the two it is comes from the desk, where a single theme id and one
 * open flag are kept, so at most one theme is open at a time. The header button changes that
 * state, and pointer and focus report the card to the desk so that related things can light up.
 */
import { memo, useId } from 'react'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { themeName } from '../../../shared/reflexive/themes'
import { ThemeDot } from '../../coding/ThemeDot'
import { Icon } from '../../frame/controls/Icon'
import text from '../../frame/controls/text.module.css'
import { useAnnotations } from '../../study/useStored'
import { usePassageServices } from '../passages/PassageServices'
import { Voices } from '../passages/Speaker'
import { themeVoices } from '../themePassages'
import { CodeTag } from './CodeTag'
import { OpenTheme } from './OpenTheme'
import styles from './ThemeCard.module.css'
import { ThemeClaim } from './ThemeClaim'
import { useDesk, useThemeDesk, useThemeName } from './ThemeDesk'
import { MoreButton } from './ThemeMenu'
import { StatusWord, ThemeStatus } from './ThemeStatus'
import { useCodeDrop } from './useCodeDrop'

/** Codes that a closed card names. */
const NAMED_CODES = 3

/** One theme: what it claims in a few lines and, while it is open, all that it is made of. */
export const ThemeCard = memo(function ThemeCard({ theme }: { theme: ReflexiveTheme }) {
  const { id, codeIds, archived } = theme
  const desk = useThemeDesk()
  const { hueOf } = usePassageServices()
  // These three selectors return plain booleans, so a change in the desk draws this card again
  // only when its own answer flips, not whenever another card is opened or pointed at.
  const isOpen = useDesk(({ themeId, isOpen }) => isOpen && themeId === id)
  const isNew = useDesk(({ justMade }) => justMade === id)
  const isRelated = useDesk(({ pointedCode }) => codeIds.includes(pointedCode))
  const drop = useCodeDrop(theme)
  // Ties the button to the content it opens. The button names this id only while the card is open,
  // since the closed card has no element that carries it.
  const contentId = useId()
  // Trimmed, so that a name of nothing but spaces is announced as an unnamed theme.
  const name = theme.name.trim()
  // React's focus and blur events bubble, so controls inside the card trigger these two as well.
  // Moving from one control to the next clears the pointed theme and then sets it again.
  const point = () => desk.set({ pointedTheme: id })
  const leave = () => desk.set({ pointedTheme: '' })

  return (
    <article
      data-theme-card={id}
      data-open={isOpen || undefined}
      data-new={isNew || undefined}
      data-related={isRelated || undefined}
      className={styles.card}
      onPointerEnter={point}
      onPointerLeave={leave}
      onFocus={point}
      onBlur={leave}
      {...drop}
    >
      <header className={styles.head}>
        <button
          type="button"
          aria-expanded={isOpen}
          aria-controls={isOpen ? contentId : undefined}
          aria-label={isOpen ? `Close ${name || 'unnamed theme'}` : undefined}
          className={styles.toggle}
          onClick={() => (isOpen ? desk.set({ isOpen: false }) : desk.select(id))}
        >
          <Icon name="chevronRight" />
          <ThemeDot id={id} hue={hueOf(id)} />
          {!isOpen && <span className={`${styles.name} ${text.twoLines}`}>{themeName(theme)}</span>}
        </button>
        {isOpen && <ThemeClaim theme={theme} />}
        {isOpen && !archived ? <ThemeStatus theme={theme} /> : <StatusWord theme={theme} />}
        {isOpen && <MoreButton theme={theme} />}
      </header>
      {isOpen ? (
        <div id={contentId} className={styles.content}>
          <OpenTheme theme={theme} />
        </div>
      ) : (
        <Summary theme={theme} />
      )}
    </article>
  )
})

/** What one looks for while one goes through the cards. */
function Summary({ theme }: { theme: ReflexiveTheme }) {
  // Each line is left out when it has nothing to say, so a new theme without concept, parent,
  // codes or voices has an empty summary. The parent's name is asked for even without a parent,
  // because a hook can't be called conditionally.
  const { concept, parentId, codeIds } = theme
  const { road } = useThemeDesk()
  const parent = useThemeName(parentId)
  const voices = themeVoices(theme, useAnnotations(road.projectId).value ?? [])
  // With five codes, three are named and “and 2 more” follows. With three codes this is 0 and with
  // one it is -2, and neither adds the ending.
  const others = codeIds.length - NAMED_CODES
  return (
    <div className={styles.summary}>
      {concept.trim() && <p className={`${styles.concept} ${text.twoLines}`}>{concept}</p>}
      {parentId && <p className={text.small}>Part of “{parent}”</p>}
      {codeIds.length > 0 && (
        <p className={styles.codes}>
          {codeIds.slice(0, NAMED_CODES).map((codeId) => (
            <CodeTag key={codeId} codeId={codeId} />
          ))}
          {others > 0 && <span>and {others} more</span>}
        </p>
      )}
      {voices.length > 0 && <Voices interviewIds={voices} />}
    </div>
  )
}
