/*
 * Sets two themes side by side and offers the ways to sort out their codes. The codes in both are
 * worked out once at the top and handed down, so that the shared part and the two columns divide
 * codes and passages by the same list. Each code opens a menu whose choices call the theme actions
 * with the desk. Leaving the comparison and combining the themes both clear `compared` on the
 * desk.
 */
import { useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { themeName } from '../../../shared/reflexive/themes'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import text from '../../frame/controls/text.module.css'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { useAnnotations } from '../../study/useStored'
import { MenuButton } from '../MenuButton'
import { CodeTag, useCodeName } from '../themes/CodeTag'
import { useThemeDesk } from '../themes/ThemeDesk'
import { combine, linkCodes, moveCode, takeOutCode } from '../themes/themeActions'
import { ComparedTheme } from './ComparedTheme'
import { PassageList } from './PassageList'
import styles from './ThemeComparison.module.css'

interface ThemeComparisonProps {
  pair: readonly [a: ReflexiveTheme, b: ReflexiveTheme]
  /** The themes are being reviewed: each can say where it ends, and passages open without being played. */
  isReview?: boolean
}

/** Two themes side by side: what they share, what each has alone, and the ways to settle whether they are one idea. */
export function ThemeComparison({ pair, isReview = false }: ThemeComparisonProps) {
  const desk = useThemeDesk()
  const annotations = useAnnotations(desk.road.projectId).value ?? []
  const [a, b] = pair
  // Keeps the order of the first theme's codes: with c1, c2, c3 in `a` and c3, c1 in `b`, this
  // gives c1, c3.
  const shared = a.codeIds.filter((id) => b.codeIds.includes(id))
  // With `compared` cleared, useComparedThemes has no pair to look up and returns undefined.
  const close = () => desk.set({ compared: undefined })
  const steady = useSteadyFocus<HTMLDivElement>()
  return (
    <div data-fills="" className={styles.comparison}>
      <header className={styles.head}>
        <h2>{isReview ? 'Where does each theme end?' : 'One idea, or two?'}</h2>
        <button type="button" className={buttons.quiet} onClick={close}>
          {isReview ? 'Back to review' : 'Back to themes'}
        </button>
      </header>
      <div className={styles.scroller} {...steady}>
        {shared.length > 0 && (
          <SharedCodes
            pair={pair}
            codeIds={shared}
            annotations={annotations}
            autoPlay={!isReview}
          />
        )}
        <div className={styles.columns}>
          <ComparedTheme theme={a} shared={shared} isReview={isReview}>
            <OwnCodes theme={a} other={b} />
          </ComparedTheme>
          <ComparedTheme theme={b} shared={shared} isReview={isReview}>
            <OwnCodes theme={b} other={a} />
          </ComparedTheme>
        </div>
      </div>
      <footer className={styles.foot}>
        {[pair, [b, a] as const].map(([into, from]) => (
          <button
            key={into.id}
            type="button"
            className={buttons.button}
            onClick={() => {
              // The comparison closes before combining starts and doesn't wait for it. The buttons
              // differ in direction: for the pair [a, b], the first one calls combine with b's id
              // and then a's, so b goes into a.
              close()
              void combine(desk, from.id, into.id)
            }}
          >
            <span className={text.twoLines}>Combine into “{themeName(into)}”</span>
          </button>
        ))}
      </footer>
    </div>
  )
}

interface SharedCodesProps extends Pick<ThemeComparisonProps, 'pair'> {
  codeIds: readonly string[]
  annotations: readonly Annotation[]
  autoPlay: boolean
}

function SharedCodes({ pair, codeIds, annotations, autoPlay }: SharedCodesProps) {
  const desk = useThemeDesk()
  // The counterpart of the filter in ComparedTheme: a passage with at least one shared code is
  // listed here, and the columns list those with none. So no passage stands in both places.
  const passages = useMemo(
    () => annotations.filter(({ code_ids }) => code_ids.some((id) => codeIds.includes(id))),
    [annotations, codeIds],
  )
  // Keeping a code in one theme means taking it out of the other. For the choice at place 0, the
  // flatMap skips the first theme and leaves the id of the second, which is what takeOutCode gets.
  const itemsFor = (codeId: string) =>
    pair.map((kept, place) => ({
      label: `Keep only in “${themeName(kept)}”`,
      select: () =>
        takeOutCode(
          desk,
          codeId,
          pair.flatMap(({ id }, at) => (at === place ? [] : [id])),
        ),
    }))
  return (
    <section aria-labelledby="in-both" className={styles.shared}>
      <h3 id="in-both">In both</h3>
      <div className={styles.codes}>
        {codeIds.map((id) => (
          <CodeChoice key={id} codeId={id} items={itemsFor(id)} />
        ))}
      </div>
      <Fold title="Read the passages they share">
        <PassageList passages={passages} autoPlay={autoPlay} />
      </Fold>
    </section>
  )
}

function OwnCodes({ theme, other }: { theme: ReflexiveTheme; other: ReflexiveTheme }) {
  const desk = useThemeDesk()
  // Each column calls this with the themes swapped, so the same test gives the codes that only its
  // own theme has.
  const own = theme.codeIds.filter((id) => !other.codeIds.includes(id))
  if (own.length === 0) return <p>No code of its own: every code here is in both.</p>
  const [name, otherName] = [themeName(theme), themeName(other)]
  const itemsFor = (codeId: string) => [
    {
      label: `Move to “${otherName}”`,
      // The actions take their arguments differently: moveCode wants the theme that the code
      // leaves before the one it goes to, linkCodes a list of codes, and takeOutCode a list of
      // themes.
      select: () => moveCode(desk, codeId, theme.id, other.id),
    },
    { label: `Also add to “${otherName}”`, select: () => linkCodes(desk, [codeId], other.id) },
    { label: `Take out of “${name}”`, select: () => takeOutCode(desk, codeId, [theme.id]) },
  ]
  return (
    <fieldset aria-label={`Codes only in ${name}`} className={styles.codes}>
      {own.map((id) => (
        <CodeChoice key={id} codeId={id} items={itemsFor(id)} />
      ))}
    </fieldset>
  )
}

interface CodeChoiceProps {
  codeId: string
  items: readonly { label: string; select: () => Promise<unknown> }[]
}

/** A code that opens what can be done about it. */
function CodeChoice({ codeId, items }: CodeChoiceProps) {
  const name = useCodeName(codeId)
  return (
    <MenuButton
      className={styles.code}
      label={`Code: ${name}`}
      items={items.map(({ label, select }) => ({
        id: label,
        label,
        // The menu doesn't wait for the action. Its promise is let go here, so an action has to
        // report its own failures.
        select: () => void select(),
      }))}
    >
      <CodeTag codeId={codeId} />
    </MenuButton>
  )
}
