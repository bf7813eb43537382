import { type PointerEvent, useRef, useState } from 'react'
import { paragraphsOf } from '../../../shared/export/accountBlocks'
import { moveItem } from '../../../shared/plain/moveItem'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { isInFindings, themeName } from '../../../shared/reflexive/themes'
import { ThemeDot } from '../../coding/ThemeDot'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useDraft } from '../../studio/useWorkspace'
import { usePassageServices } from '../passages/PassageServices'
import { useThemeDesk, useThemes } from '../themes/ThemeDesk'
import { dragToPlace } from './dragToPlace'
import { findGaps, type Gap, orderFindings } from './orderFindings'
import { pressOnGrip } from './pressOnGrip'
import { reviewTheme } from './reviewTheme'
import styles from './YourFindings.module.css'

interface YourFindingsProps {
  findings: ReflexiveTheme[]
  /** None while the introduction is open. */
  currentId: string | undefined
  onOpen: (themeId: string) => void
  onIntroduction: () => void
}

/** The account from its introduction to its last theme, in an order that the researcher sets. */
export function YourFindings(props: YourFindingsProps) {
  const { findings, currentId, onOpen, onIntroduction } = props
  const { controller } = useThemeDesk().road
  const introduction = useDraft(controller, (draft) => draft.introduction)
  return (
    <nav aria-label="Your findings" className={styles.outline}>
      <h2>Your findings</h2>
      <button
        type="button"
        aria-current={currentId === undefined || undefined}
        className={styles.item}
        onClick={onIntroduction}
      >
        <span className={styles.name}>Introduction</span>
        <span className={`${text.small} ${text.twoLines}`}>
          {paragraphsOf(introduction)[0] ?? 'Set the scene for the account.'}
        </span>
      </button>
      <Findings findings={findings} currentId={currentId} onOpen={onOpen} />
      <LaterThemes />
    </nav>
  )
}

function Findings({ findings, currentId, onOpen }: Omit<YourFindingsProps, 'onIntroduction'>) {
  const desk = useThemeDesk()
  const list = useRef<HTMLOListElement>(null)
  const [dragged, setDragged] = useState<{ id: string; gap: Gap }>()

  function drag(press: PointerEvent, id: string) {
    const { current: surface } = list
    if (!surface) return
    dragToPlace(press, {
      surface,
      findPlaces: () => findGaps(surface),
      show: (gap) => setDragged(gap && { id, gap }),
      drop: ({ index }) => {
        const from = findings.findIndex((theme) => theme.id === id)
        const to = index > from ? index - 1 : index
        const moved = findings[from]
        if (!moved || to === from) return
        void orderFindings(desk, findings.toSpliced(from, 1).toSpliced(to, 0, moved), id)
      },
    })
  }
  return (
    <ol ref={list} className={styles.findings}>
      {findings.map((theme) => (
        <Finding
          key={theme.id}
          theme={theme}
          isCurrent={theme.id === currentId}
          isDragged={theme.id === dragged?.id}
          isFirst={theme === findings[0]}
          isLast={theme === findings.at(-1)}
          onOpen={() => onOpen(theme.id)}
          onGrip={(press) => drag(press, theme.id)}
          onMove={(step) => {
            const order = moveItem(findings, theme.id, step)
            if (order !== findings) void orderFindings(desk, order, theme.id)
          }}
        />
      ))}
      {dragged && <div className={styles.dropLine} style={{ top: dragged.gap.y }} />}
    </ol>
  )
}

interface FindingProps {
  theme: ReflexiveTheme
  isCurrent: boolean
  isDragged: boolean
  isFirst: boolean
  isLast: boolean
  onOpen: () => void
  onGrip: (press: PointerEvent) => void
  onMove: (step: -1 | 1) => void
}

function Finding(props: FindingProps) {
  const { theme, isCurrent, isDragged, isFirst, isLast, onOpen, onGrip, onMove } = props
  const { hueOf } = usePassageServices()
  const name = themeName(theme)
  return (
    <li data-finding={theme.id} data-dragged={isDragged || undefined} className={styles.finding}>
      <button
        type="button"
        data-grip=""
        aria-label={`Reorder ${name}. Drag it, or press Option with the up or down arrow.`}
        className={styles.grip}
        onPointerDown={onGrip}
        onKeyDown={(event) => pressOnGrip(event, onMove)}
      >
        ⋮⋮
      </button>
      <button
        type="button"
        data-finding-name=""
        aria-current={isCurrent || undefined}
        className={styles.item}
        onClick={onOpen}
        onKeyDown={(event) => pressOnGrip(event, onMove)}
      >
        <ThemeDot id={theme.id} hue={hueOf(theme.id)} />
        <span className={`${styles.name} ${text.twoLines}`}>{name}</span>
        {theme.concept.trim() && (
          <span dir="auto" className={`${text.small} ${text.twoLines}`}>
            {theme.concept}
          </span>
        )}
      </button>
      <span className={styles.moves}>
        <button
          type="button"
          aria-label={`Move ${name} earlier`}
          disabled={isFirst}
          onClick={() => onMove(-1)}
        >
          ↑
        </button>
        <button
          type="button"
          aria-label={`Move ${name} later`}
          disabled={isLast}
          onClick={() => onMove(1)}
        >
          ↓
        </button>
      </span>
    </li>
  )
}

/** Themes that could join the account. */
function LaterThemes() {
  const desk = useThemeDesk()
  const later = useThemes().filter((theme) => !theme.archived && !isInFindings(theme))
  if (later.length === 0) return null
  return (
    <section aria-label="Not yet in findings" className={styles.later}>
      <h3>Not yet in findings</h3>
      {later.map((theme) => (
        <button
          key={theme.id}
          type="button"
          className={styles.item}
          onClick={() => reviewTheme(desk, theme.id)}
        >
          <span className={text.twoLines}>{themeName(theme)}</span>
          <span className={text.small}>
            {theme.status === 'candidate' ? 'Candidate' : 'Developing'}
          </span>
        </button>
      ))}
      <p className={fields.hint}>Include a theme in Review themes to write it here.</p>
    </section>
  )
}
