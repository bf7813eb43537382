/*
 * Draws the theme map of a single interview. CaseMap shows the read state until the interview is
 * there; OpenMap then wraps it as content with one case and no group themes, passes that through
 * useThemeMap, and builds the graph from what comes back together with the map's view state. The
 * focus found in that graph feeds the canvas, the toolbar and the detail panel, so the three agree
 * on what is open.
 */
import { useMemo } from 'react'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import text from '../../frame/controls/text.module.css'
import { ReadState } from '../../study/ReadState'
import type { StudioDesk } from '../StudioDesk'
import { useCaseWork } from '../themes/useCaseWork'
import { type OpenInterview, useInterview } from '../useInterview'
import { showOverview } from './branches'
import { CaseDetails } from './CaseDetails'
import { caseGraph } from './caseGraph'
import { casePlaces } from './casePlaces'
import { LevelButtons } from './LevelButtons'
import type { MapCase } from './MapContent'
import styles from './MapPanel.module.css'
import { revealedStatementFocus } from './revealedStatementFocus'
import { MOST_UNFOLDED, ThemeCanvas, tooManyToUnfold } from './ThemeCanvas'
import { type ThemeMap, useIsBlocked, useMap } from './ThemeMap'
import { startPetOf } from './themesOnMap'
import { useThemeMap } from './useThemeMap'

interface CaseMapProps {
  desk: StudioDesk
  /** The interview. */
  caseId: string
}

/** The personal themes of one interview with their statements, on a map. */
export function CaseMap({ desk, caseId }: CaseMapProps) {
  const { open, error, reload } = useInterview(desk.project, caseId)
  if (open) return <OpenMap desk={desk} open={open} />
  return <ReadState of={[{ error, reload }]} waiting="Opening the map…" />
}

/**
 * Kept outside the component so that useCaseWork is given the same function on each render.
 */
const NOTHING = () => undefined

function OpenMap({ desk, open }: { desk: StudioDesk; open: OpenInterview }) {
  const { meta, words } = open
  const { participant, statements, pets } = useCaseWork(desk, open, NOTHING)
  // Memoised so that useThemeMap gets a new object only when the interview or its work has
  // changed. An interview without an audio file has an empty audio id.
  const latest = useMemo(() => {
    const audioId = meta.audio_file_id ?? ''
    const only: MapCase = { id: meta.id, participant, words, audioId, statements, pets }
    return { cases: [only], pets, gets: [] }
  }, [meta, words, participant, statements, pets])
  const parts = useThemeMap(desk, latest, meta.id)
  const { map, content, unfolded } = parts
  // The case is taken from the content that useThemeMap returns, not from latest. It may be
  // undefined, which is why the hooks below read it with optional chaining.
  const [of] = content.cases
  const showsAll = useMap(map, (state) => state.showsAll)
  const branch = useMap(map, (state) => state.branch)
  const collapsed = useMap(map, (state) => state.collapsed)
  const opened = useMap(map, (state) => state.opened)
  // A revealed statement goes before the open theme when the canvas is told what to focus on.
  const shownId = useMap(map, (state) => state.revealed)

  const count = of?.statements.length ?? 0
  // Exactly MOST_UNFOLDED statements are still drawn together. With one more, allStatements is
  // turned off and the caption gives the reason, although showsAll itself stays on.
  const isTooMuch = showsAll && count > MOST_UNFOLDED
  const graph = useMemo(
    () =>
      caseGraph({
        ...{ title: participant, participantId: meta.id },
        ...{ pets: content.pets, statements: of?.statements ?? [] },
        allStatements: showsAll && !isTooMuch,
        ...{ focused: branch, revealedKeys: unfolded.map(({ key }) => key), collapsed, opened },
      }),
    [participant, meta.id, content, of, showsAll, isTooMuch, branch, unfolded, collapsed, opened],
  )
  // A theme may be gone since it was opened.
  const focus = graph.nodes.some(({ id }) => id === branch) ? branch : ''
  const hanging = graph.nodes.filter(({ parent }) => parent === focus).map(({ id }) => id)
  // The focus and its direct children: a theme with three child nodes gives four ids, the theme
  // first. Without a focus the list is empty, whatever hangs from the root.
  const focusIds = focus ? [focus, ...hanging] : []
  // This return has to stand after the hooks, since React needs them to run in the same order on
  // each render.
  if (!of) return null
  return (
    <ThemeCanvas
      {...parts}
      graph={graph}
      label="Case connection map"
      title={participant}
      colourMode="category"
      contextBand
      canvasContext={<Context map={map} of={of} />}
      viewKey={`case:${desk.project.id}:${meta.id}`}
      {...casePlaces(desk.project.id, meta.id, showsAll, focus)}
      focusIds={shownId ? revealedStatementFocus(graph, shownId) : focusIds}
      focusKey={shownId || focus}
      caption={
        isTooMuch
          ? tooManyToUnfold(count)
          : 'Drag a statement onto a personal theme to add it; drag anything else to arrange your view.'
      }
      toolbar={
        <LevelButtons
          map={map}
          hints={{
            themes: 'Show personal themes. Choose a theme to unfold its statements.',
            all: 'Show personal themes and their experiential statements together',
          }}
          value={showsAll || focus ? 'all' : 'themes'}
          choose={(level) => {
            // Either level also returns to the overview. The toggle reads as all while a theme is
            // in focus, even with showsAll off, so setting the flag alone could leave it
            // unchanged.
            map.set({ showsAll: level === 'all' })
            showOverview(map)
          }}
          isInside={focus !== ''}
        />
      }
      detail={<CaseDetails {...parts} of={of} branch={focus} />}
    />
  )
}

/**
 * The totals count the whole interview, not just what is unfolded on the map. The button is
 * disabled while the map is blocked.
 */
function Context({ map, of }: { map: ThemeMap; of: MapCase }) {
  const blocked = useIsBlocked(map)
  const [themes, statements] = [of.pets.length, of.statements.length]
  return (
    <fieldset aria-label="Participant map context" className={styles.context}>
      <span
        role="note"
        aria-label={`${countOf(themes, 'personal theme')} and ${countOf(statements, 'experiential statement')}`}
        title="All personal themes and statements for this interview"
        className={text.quiet}
      >
        {countOf(themes, 'personal theme')} · {countOf(statements, 'statement')}
      </span>
      <button
        type="button"
        data-main-action=""
        aria-label={`New personal theme for ${of.participant}`}
        disabled={blocked}
        className={buttons.button}
        onClick={() => startPetOf(map, of)}
      >
        <Icon name="plus" size={14} />
        New personal theme
      </button>
    </fieldset>
  )
}
