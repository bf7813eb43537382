/*
 * Shows what is in hand on the desk as a panel for the thematic map. MapSelection reads the code
 * id and theme id from the shared desk state, looks up their records, and hands Selection a
 * heading part together with the passages that belong to it. The theme part works on the same desk
 * state: ticking a code changes the ticked ids, and these in turn decide whether the split button
 * can be used. No choice is held in local state here, so one made elsewhere on the desk shows up
 * without being passed in.
 */
import type { ReactNode } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { canSplit } from '../../../shared/reflexive/themeChanges'
import { extractsWith } from '../../coding/extractsWith'
import { useAskedCode } from '../../coding/useAskedCode'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { recordIn } from '../../study/recordIn'
import { useAnnotations, useCodes } from '../../study/useStored'
import { CodeDetail } from '../codes/CodeDetail'
import { Decisions } from '../decisions/Decisions'
import { JudgedPassage } from '../passages/JudgedPassage'
import { useAudition } from '../passages/PassageServices'
import { themePassages } from '../themePassages'
import { CodeDot, useCodeName } from '../themes/CodeTag'
import { LinkedCodes } from '../themes/LinkedCodes'
import { WorkingMemo } from '../themes/OpenTheme'
import { TensionNote } from '../themes/TensionNote'
import { ThemeClaim } from '../themes/ThemeClaim'
import { useDesk, useThemeDesk, useThemes } from '../themes/ThemeDesk'
import { MoreButton } from '../themes/ThemeMenu'
import { NewThemeButton } from '../themes/ThemePane'
import { ThemeRelations } from '../themes/ThemeRelations'
import { statusWord, ThemeStatus } from '../themes/ThemeStatus'
import { splitTicked } from '../themes/themeActions'
import styles from './MapSelection.module.css'

/** What is chosen on the map: the code in hand, else the theme. */
export function MapSelection() {
  const { projectId } = useThemeDesk().road
  // Until the annotations have a value, an empty list takes their place, so extractsWith and
  // themePassages get an array from the first render on.
  const annotations = useAnnotations(projectId).value ?? []
  const codes = useCodes(projectId).value
  const themes = useThemes()
  const codeId = useDesk((state) => state.codeId)
  const themeId = useDesk((state) => state.themeId)
  const code = recordIn(codes, codeId)
  const theme = recordIn(themes, themeId)
  // The code comes before the theme: when both ids lead to a record, the code is shown. A code id
  // without a record doesn't leave the panel empty but falls through to the theme.
  if (code) {
    // The key makes React build the chosen part anew when the id changes, so component state below
    // it isn't carried over from one code to the next. The theme's key does the same.
    return (
      <Selection passages={extractsWith(annotations, codeId)}>
        <ChosenCode key={codeId} code={code} />
      </Selection>
    )
  }
  return (
    <Selection passages={theme ? themePassages(theme, annotations) : []}>
      {theme ? <ChosenTheme key={themeId} theme={theme} /> : <NothingChosen />}
    </Selection>
  )
}

interface SelectionProps {
  passages: readonly Annotation[]
  children: ReactNode
}

/**
 * The hint is decided by the full list of passages, not by the rows that the hook returns.
 */
function Selection({ passages, children }: SelectionProps) {
  const { rows, end } = useRowsInReach(passages)
  // The message is drawn with the status role, so that assistive technology can announce it
  // without a move of focus.
  const { message } = useAudition()
  return (
    <section aria-label="Map selection" className={styles.selection}>
      {children}
      <section aria-label="Map passages">
        <h3>Passages</h3>
        {rows.map((extract) => (
          <JudgedPassage key={extract.id} extract={extract} opens="Show in transcript" compact />
        ))}
        {end}
        {passages.length === 0 && (
          <p className={fields.hint}>Select a code or a theme to read its passages here.</p>
        )}
        {message && (
          <p role="status" className={text.small}>
            {message}
          </p>
        )}
      </section>
    </section>
  )
}

/**
 * The fold is asked to be open while the asked code is this one. CodeDetail gets no props, so the
 * code passed in here settles the heading and the fold but not what the detail shows.
 */
const ChosenCode = ({ code: { id, name } }: { code: Code }) => (
  <>
    <header>
      <p className={text.small}>Code</p>
      <h2 className={styles.name}>
        <CodeDot codeId={id} /> {name}
      </h2>
    </header>
    <Fold title="Edit and organise code" open={useAskedCode() === id} data-edit-code={id}>
      <CodeDetail />
    </Fold>
  </>
)

/**
 * A theme without a name has its fold open: a name of two spaces trims to an empty string, which
 * gives true, while "Care" gives false.
 */
const ChosenTheme = ({ theme }: { theme: ReflexiveTheme }) => (
  <>
    <header>
      <p className={text.small}>Theme · {statusWord(theme)}</p>
      <ThemeClaim theme={theme} size="panel" />
    </header>
    <ThemeRelations theme={theme} keepsLines />
    <TensionNote theme={theme} />
    <Decisions theme={theme} />
    <Fold title="More for this theme" open={!theme.name.trim()}>
      <ThemeDetail theme={theme} />
    </Fold>
  </>
)

const NothingChosen = () => (
  <>
    <header>
      <p className={text.small}>Theme</p>
      <h2>Choose a theme or code</h2>
    </header>
    <Fold title="More for this theme">
      <div className={styles.detail}>
        <h3>Develop a pattern of meaning</h3>
        <p>
          Choose codes that share something, or start with an empty theme and let its concept
          develop.
        </p>
        <NewThemeButton />
      </div>
    </Fold>
  </>
)

/** What a theme is made of, and what else can be done with it. */
function ThemeDetail({ theme }: { theme: ReflexiveTheme }) {
  const desk = useThemeDesk()
  // The ticks live on the desk because two places need them: the checkboxes change them, and
  // canSplit weighs them against this theme. The split itself is handed the whole desk rather than
  // the ids; void marks its result as deliberately not awaited.
  const ticked = useDesk((state) => state.ticked)
  return (
    <div className={styles.detail}>
      {!theme.archived && <ThemeStatus theme={theme} />}
      <h3>Codes</h3>
      <LinkedCodes theme={theme} tools={(codeId) => <TickCode codeId={codeId} />}>
        Drag a code into this theme on the map, or use a code’s menu.
      </LinkedCodes>
      {theme.codeIds.length > 0 && (
        <>
          <button
            type="button"
            className={buttons.button}
            disabled={!canSplit(theme, ticked)}
            onClick={() => void splitTicked(desk)}
          >
            Split into a new theme
          </button>
          <p className={fields.hint}>Tick the codes that belong together elsewhere.</p>
        </>
      )}
      <WorkingMemo theme={theme} hint="Working memos remain outside findings exports." />
      <div className={styles.ways}>
        <button type="button" className={buttons.button} onClick={() => desk.go('review')}>
          Review meaning and boundaries
        </button>
        <MoreButton theme={theme} />
      </div>
    </div>
  )
}

function TickCode({ codeId }: { codeId: string }) {
  // The box is controlled: a click passes just the code id to the desk, and the tick changes once
  // the id has entered or left the ticked list.
  const desk = useThemeDesk()
  const isTicked = useDesk(({ ticked }) => ticked.includes(codeId))
  return (
    <input
      type="checkbox"
      aria-label={`Select code: ${useCodeName(codeId, 'missing code')}`}
      checked={isTicked}
      onChange={() => desk.tick(codeId)}
    />
  )
}
