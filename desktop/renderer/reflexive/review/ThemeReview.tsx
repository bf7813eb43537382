import { type ReactNode, useRef } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { inUse } from '../../../shared/coding/codeCategories'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { changeTheme } from '../../../shared/reflexive/themeChanges'
import { THEME_STATUS_LABELS, themeName } from '../../../shared/reflexive/themes'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { TopControl } from '../../frame/controls/TopControl'
import pane from '../../studio/pane.module.css'
import { ReviewSections } from '../../studio/ReviewSections'
import { ScopeField } from '../comparison/ComparedTheme'
import { Decisions, useIsAskedWhy } from '../decisions/Decisions'
import { GrowingField } from '../GrowingField'
import { MenuButton } from '../MenuButton'
import { WorkingMemo } from '../themes/OpenTheme'
import { ThemeClaim } from '../themes/ThemeClaim'
import { useThemeDesk, useThemes } from '../themes/ThemeDesk'
import { MoreButton } from '../themes/ThemeMenu'
import { ThemeRelations } from '../themes/ThemeRelations'
import { STATUSES } from '../themes/ThemeStatus'
import { setStatus } from '../themes/themeActions'
import { Complications } from './Complications'
import styles from './ThemeReview.module.css'

const QUESTIONS = [
  'What makes this a pattern of shared meaning?',
  'How does it answer the research question?',
  'Is its organising concept coherent?',
  'What sets it apart from the other themes?',
  'What complicates it, and does that matter?',
  'Could it be several themes?',
  'Am I interpreting passages or paraphrasing them?',
  'Would I keep it without leaning on how often it appears?',
]

interface ThemeReviewProps {
  theme: ReflexiveTheme
  /** Leads to a passage among those of the theme. */
  onShow: (extract: Annotation) => void
}

/** One theme on the bench: what it claims, what strains it, and where it stands. */
export function ThemeReview({ theme, onShow }: ThemeReviewProps) {
  const { road } = useThemeDesk()
  const scroller = useRef<HTMLDivElement>(null)
  const isAsked = useIsAskedWhy(theme.id)
  const hasDecisions = isAsked || Boolean(theme.decisions?.length)
  return (
    <section aria-label="Theme review" className={pane.cards}>
      <header className={pane.head}>
        <ReviewSections scroller={scroller} watch={hasDecisions} />
      </header>
      <div ref={scroller} className={`${pane.scroller} ${styles.body}`}>
        <Section name="Claim">
          <div className={styles.claim}>
            <ThemeClaim theme={theme} size="panel" />
            <MoreButton theme={theme} />
          </div>
          <ThemeRelations theme={theme} />
          <ScopeField theme={theme} />
          <CompareButton theme={theme} />
        </Section>
        {hasDecisions && (
          <Section name="Reasons" title="Reasons for its changes">
            <Decisions theme={theme} />
          </Section>
        )}
        <Section name="Complicates" title="What complicates it">
          <Complications theme={theme} onShow={onShow} />
        </Section>
        <Section name="Test" title="Test your reading">
          <GrowingField
            label="Review notes"
            rows={2}
            placeholder="What makes the argument convincing? What complicates it?"
            value={theme.review ?? ''}
            change={(review) =>
              road.edit((state) => changeTheme(state, theme.id, () => ({ review })))
            }
          />
          <div>
            <p id="questions-to-test" className={fields.label}>
              Questions to test it with
            </p>
            <ul aria-labelledby="questions-to-test" className={styles.questions}>
              {QUESTIONS.map((question) => (
                <li key={question}>{question}</li>
              ))}
            </ul>
          </div>
        </Section>
        <Section name="Memo">
          <WorkingMemo
            theme={theme}
            placeholder="Keep your developing argument and decisions here."
            hint="Working memos and review notes stay out of exports."
          />
        </Section>
        <Section name="Verdict" title="Where it stands">
          <Verdict theme={theme} />
        </Section>
        <TopControl />
      </div>
    </section>
  )
}

/** Listed by its name above the pane. */
const Section = ({
  name,
  title,
  children,
}: {
  name: string
  title?: string
  children: ReactNode
}) => (
  <section data-review-section={name} className={styles.section}>
    {title && <h3>{title}</h3>}
    {children}
  </section>
)

function CompareButton({ theme: { id } }: { theme: ReflexiveTheme }) {
  const desk = useThemeDesk()
  const neighbours = inUse(useThemes()).filter((other) => other.id !== id)
  if (neighbours.length === 0) return null
  return (
    <div>
      <MenuButton
        className={buttons.button}
        label="Compare with"
        items={neighbours.map((other) => ({
          id: other.id,
          label: themeName(other),
          select: () => desk.set({ compared: [id, other.id] }),
        }))}
      >
        Compare with a neighbouring theme…
      </MenuButton>
    </div>
  )
}

function Verdict({ theme }: { theme: ReflexiveTheme }) {
  const desk = useThemeDesk()
  if (theme.archived) {
    return <p>An archived theme keeps its writing and evidence. Restore it from its ⋯ menu.</p>
  }
  const isNamed = theme.name.trim() !== ''
  return (
    <div className={styles.verdict}>
      <fieldset aria-label="Theme status" className={styles.statuses}>
        {STATUSES.map((status) => (
          <label key={status}>
            <input
              type="radio"
              name={`status of ${theme.id}`}
              checked={theme.status === status}
              disabled={status === 'included' && !isNamed}
              onChange={() => void setStatus(desk, theme.id, status)}
            />
            {THEME_STATUS_LABELS[status]}
          </label>
        ))}
      </fieldset>
      {theme.status === 'included' ? (
        <button type="button" className={buttons.primary} onClick={() => desk.go('findings')}>
          Write this theme
        </button>
      ) : (
        <p className={fields.hint}>
          {isNamed
            ? 'Include it in findings when the theme holds.'
            : 'Name the theme to include it in findings.'}
        </p>
      )}
    </div>
  )
}
