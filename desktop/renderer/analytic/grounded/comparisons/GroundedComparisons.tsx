/*
 * Holds the state of the comparison stage and shows the library beside either the open comparison
 * or the picker for a new one. Which of the two appears follows from whether `chosen` matches a
 * record in the draft, so there is no separate mode to keep in step. Beginning a comparison adds a
 * record and chooses it; beginning anew empties the choice and the picked items. The chosen id is
 * reported to the parent, so the stage can open at the same place again.
 */
import { useEffect, useRef, useState } from 'react'
import {
  type AnalyticState,
  EMPTY_ANALYTIC,
  type GroundedComparisonRecord,
} from '../../../../shared/analytic/analyticState'
import type { ComparisonSide } from '../../../../shared/analytic/groundedComparisons'
import type { TranscriptMeta } from '../../../../shared/study/projectRecords'
import type { DrawPassage } from '../../../coding/usePassages'
import { useFocusSoon } from '../../../frame/useFocusSoon'
import pane from '../../../studio/pane.module.css'
import { useArchived } from '../../../studio/useArchived'
import { type StudioRoad, useDraft } from '../../../studio/useWorkspace'
import { ComparisonDesk } from './ComparisonDesk'
import { ComparisonLibrary } from './ComparisonLibrary'
import { NewComparison, type Picked } from './NewComparison'
import { SamplingMemo } from './SamplingMemo'
import { useGroundedMaterial } from './useGroundedMaterial'

interface GroundedComparisonsProps {
  road: StudioRoad<AnalyticState>
  interviews: readonly Pick<TranscriptMeta, 'id' | 'title'>[]
  /** The comparison that was open last. */
  remembered: string
  remember: (comparisonId: string) => void
  /** What a new comparison is to begin with, asked for on another stage. */
  start: readonly ComparisonSide[] | undefined
  onStarted: () => void
  quote: DrawPassage
  openCategory: (categoryId: string) => void
}

/** Brings two pieces of material side by side, and keeps what comes of it. */
export function GroundedComparisons(props: GroundedComparisonsProps) {
  const { road, interviews, remembered, remember, start, onStarted } = props
  const comparisons = useDraft(road.controller, (draft) => draft.comparisons)
  const material = useGroundedMaterial(road)
  // Worked out on the first render only, so later changes to `remembered` or `start` don't move
  // the choice.
  const [chosen, choose] = useState(() => firstShown(comparisons, remembered, start)?.id ?? '')
  // Looked up on each render and not stored. When a record goes, this becomes undefined and the
  // picker returns by itself.
  const comparison = comparisons.find(({ id }) => id === chosen)
  const list = useArchived(comparisons, comparison?.archived)
  const [search, setSearch] = useState('')
  const [page, setPage] = useState(0)
  // Material asked for on another stage fills the sides here; without it both are empty.
  const [picked, setPicked] = useState<Picked>([start?.[0], start?.[1]])
  const memo = useRef<HTMLTextAreaElement>(null)
  const picker = useRef<HTMLInputElement>(null)
  const starter = useRef<HTMLButtonElement>(null)
  const focusSoon = useFocusSoon()

  // Runs on the first render too, and reports an empty choice like any other.
  useEffect(() => remember(chosen), [remember, chosen])
  useEffect(() => {
    // By now the state above has taken over what `start` held, so the parent may let go of it
    // without losing the picked items.
    if (start) onStarted()
  }, [start, onStarted])

  async function begin([left, right]: [ComparisonSide, ComparisonSide]) {
    const id = crypto.randomUUID()
    // The blank record comes first and the two sides are laid over it, so they win over its
    // defaults.
    const begun: GroundedComparisonRecord = {
      ...{ id, ...EMPTY_ANALYTIC['comparisons.*'] },
      ...{ leftId: left.id, leftKind: left.kind, rightId: right.id, rightKind: right.kind },
    }
    // The promise is kept and awaited only at the end, which lets the new comparison open without
    // waiting for the answer.
    const isBegun = road.act('Start comparison', (state) => ({
      ...state,
      comparisons: [...state.comparisons, begun],
    }))
    // At once: refused, it has gone again, and what was picked still stands.
    choose(id)
    // Archived view, search and page are all reset, as each of them could hide the new comparison
    // from the list.
    list.showArchived(false)
    setSearch('')
    setPage(0)
    // The memo field isn't there until the desk has been drawn, so the ref is read later, inside
    // the function.
    focusSoon(() => memo.current)
    // The memo has gone, and the focus with it.
    if (!(await isBegun) && document.activeElement === document.body) starter.current?.focus()
  }

  function beginAnew() {
    choose('')
    // Both sides are cleared, or the items of the last start would still be picked.
    setPicked([undefined, undefined])
    focusSoon(() => picker.current)
  }

  return (
    <div data-fills="" className={pane.beside}>
      <ComparisonLibrary
        {...{ list, material, interviews, chosen, search, setSearch, page, setPage }}
        onChoose={choose}
        onNew={beginAnew}
      />
      <section aria-label="Comparison workspace" className={pane.desk}>
        {comparison ? (
          <ComparisonDesk {...props} {...{ comparison, material, memo }} />
        ) : (
          <NewComparison
            {...props}
            {...{ material, picked, picker, starter }}
            onPick={setPicked}
            onBegin={begin}
          />
        )}
        <SamplingMemo road={road} />
      </section>
    </div>
  )
}

function firstShown(
  comparisons: readonly GroundedComparisonRecord[],
  remembered: string,
  start: readonly ComparisonSide[] | undefined,
): GroundedComparisonRecord | undefined {
  // Material brought from another stage means that a new comparison is wanted, so none is opened.
  // Otherwise the remembered one comes first, even if archived, and then the first that isn't
  // archived. An empty study gives undefined.
  if (start) return undefined
  return (
    comparisons.find(({ id }) => id === remembered) ?? comparisons.find(({ archived }) => !archived)
  )
}
