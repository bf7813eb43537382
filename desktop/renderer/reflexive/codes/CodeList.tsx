/*
 * Draws the pane of a study's codes, with a search, a choice of view and, while themes are built,
 * ways to put codes into the open theme. Search, view and ticks live on the desk, so the header,
 * the rows and the bar for ticked codes read the same state. CodeList collects codes, archived
 * ids, themes and the target; Rows has listCodes group them and draws the rows in reach. Rows
 * works with deferred copies of search, themes and target, so that typing need not wait for a long
 * list.
 */
import { type ReactNode, useDeferredValue, useEffect, useMemo, useState } from 'react'
import { inUse } from '../../../shared/coding/codeCategories'
import type { Code } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import type { ReflexiveState } from '../../../shared/reflexive/reflexiveState'
import { canSplit } from '../../../shared/reflexive/themeChanges'
import { themeName } from '../../../shared/reflexive/themes'
import { useHolders } from '../../coding/categories/Holders'
import { Named } from '../../coding/ThemeDot'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { TopControl } from '../../frame/controls/TopControl'
import text from '../../frame/controls/text.module.css'
import { sayAloud } from '../../frame/sayAloud'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import pane from '../../studio/pane.module.css'
import { useKeysAfterChoice } from '../../studio/useKeysAfterChoice'
import { useDraft, useOutline } from '../../studio/useWorkspace'
import { useCodes } from '../../study/useStored'
import { usePassageServices } from '../passages/PassageServices'
import { type CodeView, useDesk, useThemeDesk } from '../themes/ThemeDesk'
import { NewThemeButton } from '../themes/ThemePane'
import { linkCodes, splitTicked } from '../themes/themeActions'
import styles from './CodeList.module.css'
import { CodeRow } from './CodeRow'
import { listCodes } from './listCodes'

/**
 * Keyed by CodeView, so a view that is added there without a name here does not compile. The order
 * of the keys is the order of the options.
 */
const VIEWS: Record<CodeView, string> = {
  all: 'Active codes',
  unassigned: 'Not yet in a theme',
  archived: 'Archived codes',
}

/**
 * Cuts the state down to what the list needs to know of a theme. One that inUse leaves out can be
 * neither a holder nor the target here.
 */
const themesInUse = ({ themes }: ReflexiveState) =>
  inUse(themes).map((theme) => ({ id: theme.id, name: themeName(theme), codeIds: theme.codeIds }))

/**
 * One shared array, as a fresh [] in each render would be a new dependency for the memo in Rows
 * and have the groups listed again.
 */
const NOTHING: readonly string[] = []

/** The theme that codes are added to: the one whose card is open. */
function useTarget(isBuilding: boolean) {
  const themes = useOutline(useThemeDesk().road.controller, themesInUse)
  // Outside building, or while the card is closed, no id is looked for. The target is then
  // undefined, and with it go the buttons that add codes to it.
  const targetId = useDesk(({ themeId, isOpen }) => (isBuilding && isOpen ? themeId : ''))
  return { themes, target: themes.find(({ id }) => id === targetId) }
}

/** The codes of the study. While themes are built, they are gathered from here. */
export function CodeList({ isBuilding = false }: { isBuilding?: boolean }) {
  const desk = useThemeDesk()
  const { road } = desk
  const { hueOf } = usePassageServices()
  const codes = useCodes(road.projectId).value ?? []
  const archivedIds = useDraft(road.controller, (state) => state.archivedCodeIds) ?? NOTHING
  const { themes, target } = useTarget(isBuilding)
  const search = useDesk((state) => state.codeSearch)
  const view = useDesk((state) => state.codeView)
  const steady = useSteadyFocus<HTMLElement>()
  const targetId = target?.id
  // Tells those who cannot see the header where codes go now. It depends on the id and not on the
  // target object, so a theme that merely gets another code is not announced again.
  useEffect(() => {
    if (targetId) sayAloud(`Adding to ${desk.nameOf(targetId)}`)
  }, [desk, targetId])
  // Counts the whole study, whatever the search and view: of 12 codes with 2 archived, it gives
  // 10.
  const inUseCount = codes.filter(({ id }) => !archivedIds.includes(id)).length

  return (
    <section aria-label="Study codes" className={pane.pane}>
      <header className={pane.head} {...steady}>
        <h2 className={styles.title}>
          Your codes {!isBuilding && <span className={text.quiet}>{inUseCount}</span>}
        </h2>
        {isBuilding && (
          <p className={`${text.small} ${styles.target}`}>
            {target ? (
              <>
                <span>Adding to </span>
                <Named id={target.id} hue={hueOf(target.id)}>
                  <strong>{target.name}</strong>
                </Named>
              </>
            ) : (
              'Open a theme to add codes to it.'
            )}
          </p>
        )}
        <input
          type="search"
          aria-label="Find a code"
          placeholder="Find a code"
          className={fields.field}
          value={search}
          onChange={({ target }) => desk.set({ codeSearch: target.value })}
        />
        <Select
          aria-label="Show codes"
          value={view}
          onChange={({ target }) => desk.set({ codeView: target.value as CodeView })}
        >
          {Object.entries(VIEWS).map(([view, name]) => (
            <option key={view} value={view}>
              {name}
            </option>
          ))}
        </Select>
      </header>
      <Rows {...{ codes, archivedIds, themes, target, isBuilding }} />
    </section>
  )
}

type Theme = ReturnType<typeof themesInUse>[number]

/**
 * What can be done with all codes that are ticked. It lies over the end of the list, which has room for it there: no row
 * moves away under the pointer.
 */
function TickedCodes({ target }: { target: Theme | undefined }) {
  const desk = useThemeDesk()
  const ticked = useDesk((state) => state.ticked)
  const themeId = useDesk((state) => state.themeId)
  // Splitting concerns the theme in hand even when its card is closed, so it can be offered while
  // there is no target. For an archived theme it is not offered.
  const canBeSplit = useDraft(desk.road.controller, ({ themes }) => {
    const theme = themes.find(({ id }) => id === themeId)
    return !theme?.archived && canSplit(theme, ticked)
  })
  // The empty room stays when nothing is ticked. Without it, the first tick would add the element
  // and change the layout around the rows.
  if (ticked.length === 0) return <div className={styles.room} />
  return (
    <div className={styles.room}>
      <div className={styles.ticked}>
        <span>{countOf(ticked.length, 'code')} ticked</span>
        {target && (
          <button
            type="button"
            className={buttons.button}
            onClick={() => void linkCodes(desk, ticked, target.id)}
          >
            <span className={text.oneLine}>Add to “{target.name}”</span>
          </button>
        )}
        <NewThemeButton>New theme from these</NewThemeButton>
        {canBeSplit && (
          <button type="button" className={buttons.button} onClick={() => void splitTicked(desk)}>
            Split into a new theme
          </button>
        )}
        <button type="button" className={buttons.quiet} onClick={() => desk.set({ ticked: [] })}>
          Clear
        </button>
      </div>
    </div>
  )
}

interface RowsProps {
  codes: readonly Code[]
  archivedIds: readonly string[]
  themes: readonly Theme[]
  /**
   * Undefined while no theme is open to be added to.
   */
  target: Theme | undefined
  isBuilding: boolean
}

/** Follows what is typed, here or in the name of a theme, as soon as that has been painted. */
function Rows({ codes, archivedIds, isBuilding, ...props }: RowsProps) {
  // The field in the header shows the typed text at once, while the rows may be drawn once more
  // with the old text before they follow.
  const search = useDeferredValue(useDesk((state) => state.codeSearch))
  const view = useDesk((state) => state.codeView)
  const target = useDeferredValue(props.target)
  const holders = useHolders(useDeferredValue(props.themes))
  // One id for the whole list, so opening the passages of one code closes those of another.
  const [openId, open] = useState('')
  // The open row is left out of the dependencies, since it has no bearing on which codes are
  // listed or how they are grouped.
  const groups = useMemo(
    () => listCodes(codes, { archivedIds, holders, view, search, isBuilding }),
    [codes, archivedIds, holders, view, search, isBuilding],
  )
  const { rows, end } = useRowsInReach(groups)
  // A code that gets its first theme can go out of reach, to the others further down.
  const steady = useSteadyFocus<HTMLUListElement>('next')
  // Whether there are ticks at all, and not which, as only the step between none and some matters
  // to the keys.
  const hasTicked = useDesk(({ ticked }) => ticked.length > 0)
  const scroller = useKeysAfterChoice<HTMLDivElement>(hasTicked)
  // A set, as each row that is drawn asks whether the target has its code. Without a target it is
  // empty.
  const linked = useMemo(() => new Set(target?.codeIds), [target])
  // Rows are of two kinds: a string is the heading of a group, anything else is a code. The text
  // of a heading is also its key, so no two groups may have the same one.
  const draw = (row: (typeof rows)[number]): ReactNode =>
    typeof row === 'string' ? (
      <li key={row} className={styles.group}>
        <h3>{row}</h3>
      </li>
    ) : (
      <CodeRow
        key={row.id}
        code={row}
        holders={holders[row.id]}
        isBuilding={isBuilding}
        target={target?.name}
        targetId={target?.id}
        isLinked={linked.has(row.id)}
        isOpen={row.id === openId}
        onOpen={open}
      />
    )
  // The bar gets the target as it is now, not the deferred one of the rows, so that its button
  // names and fills the same theme as the header.
  return (
    <div ref={scroller} className={`${pane.scroller} ${isBuilding ? styles.gathered : ''}`}>
      {isBuilding && <TickedCodes target={props.target} />}
      <ul {...steady}>{rows.map(draw)}</ul>
      {end}
      {groups.length === 0 && (
        <p className={fields.hint}>
          {codes.length > 0
            ? 'No codes match this view.'
            : 'Code passages in your sources. Your codes collect here across the study.'}
        </p>
      )}
      <TopControl />
    </div>
  )
}
