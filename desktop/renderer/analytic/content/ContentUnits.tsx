/*
 * Runs the review of units: a coverage grid, a searchable list and a desk for the unit in hand.
 * Stored annotations and the draft's decisions are joined into units, which the scope and the
 * search then narrow for the list. The caller owns the scope and the selected unit, while status,
 * words and page are kept here. The list and grid work from a deferred copy of the draft and the
 * desk from the current one, so typing is not held up by a long list.
 */
import { useCallback, useDeferredValue, useLayoutEffect, useMemo, useState } from 'react'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { contentUnitPlacement } from '../../../shared/analytic/contentUnits'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import type { DrawPassage } from '../../coding/usePassages'
import { EmptyState } from '../../frame/controls/EmptyState'
import { Fold } from '../../frame/controls/Fold'
import { CHOICES } from '../../studio/ChoiceList'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import { useAnnotations, useCodes } from '../../study/useStored'
import styles from './ContentUnits.module.css'
import { CoverageGrid } from './CoverageGrid'
import { contentUnit, contentUnits, findUnits, type UnitScope, type UnitSearch } from './findUnits'
import { UnitDesk } from './UnitDesk'
import { UnitList } from './UnitList'
import { codeName } from './UnitPlacement'

interface ContentUnitsProps {
  road: StudioRoad<AnalyticState>
  interviews: ProjectDetail['transcripts']
  quote: DrawPassage
  selected: string
  onSelect: (unitId: string) => void
  scope: UnitScope
  onScope: (scope: UnitScope) => void
  coverage: boolean
  onCoverage: (isOpen: boolean) => void
  onRevise: (categoryId: string) => void
  /** Leads to where the coding unit is described. */
  onApproach: () => void
  onRead: () => void
}

/** Every coded passage, decided on by itself. */
export function ContentUnits(props: ContentUnitsProps) {
  const { road, interviews, selected, onSelect, scope, onScope, coverage, onApproach } = props
  const state = useDraft(road.controller, (draft) => draft)
  const extracts = useAnnotations(road.projectId).value ?? NONE
  const codes = useCodes(road.projectId).value
  // Kept stable until the codes change, because findUnits is memoised on it.
  const nameOf = useCallback((id: string) => codeName(codes, id), [codes])
  // Holds only the part of a search that is not scope; the two are merged wherever a full search
  // is needed.
  const [search, setSearch] = useState<Omit<UnitSearch, keyof UnitScope>>({
    status: 'All units',
    words: '',
  })
  const [page, setPage] = useState(0)

  // The words being written come first, and then what they change in the list and the grid.
  const painted = useDeferredValue(state)
  const units = useMemo(() => contentUnits(extracts, painted.units), [extracts, painted.units])
  const found = useMemo(
    () => findUnits(units, { ...scope, ...search }, nameOf),
    [units, scope, search, nameOf],
  )
  // Looked up among all extracts and not in the found list, so the desk keeps its unit even when a
  // search or a new decision filters it out. It uses the current units, so the desk does not lag
  // behind typing.
  const unit = contentUnit(extracts, state.units, selected)

  const first = found[0]?.id
  // An undo can take away the passage that was in hand.
  const isInHand = unit !== undefined
  useLayoutEffect(() => {
    // Falls back to the first listed unit when the selected one cannot be found. With an empty
    // list nothing is selected and the desk shows its empty state.
    if (!isInHand && first) onSelect(first)
  }, [isInHand, first, onSelect])
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another unit turns the page.
  useLayoutEffect(() => {
    // Gives -1 when the selected unit is filtered out, and the page then stays where it is.
    const at = found.findIndex(({ id }) => id === selected)
    // Pages count from 0: if CHOICES were 20, the unit at index 45 would be on page 2.
    if (at >= 0) setPage(Math.floor(at / CHOICES))
  }, [selected])

  // Shared by the grid and the search. Both go back to the first page, since a narrower list may
  // end before the page that was showing.
  const lookAt = useCallback(
    (narrower: UnitScope) => {
      onScope(narrower)
      setPage(0)
    },
    [onScope],
  )
  // Takes only the parts of the search that changed. Status and words are split off for the local
  // state, and what is left is treated as scope.
  function look({ status, words, ...narrower }: Partial<UnitSearch>) {
    // An empty string counts as a new value under ??, so clearing the words works; with || the old
    // words would come back.
    setSearch((now) => ({ status: status ?? now.status, words: words ?? now.words }))
    // Keys that are not passed keep their present scope, but a key passed as undefined overwrites
    // it, because the spread copies it too.
    lookAt({ ...scope, ...narrower })
  }

  // The grid is mounted only while its fold is open, so a closed one costs no computing. The
  // list's isEmpty looks at the units before filtering, which tells a study without units from a
  // search without matches.
  return (
    <div data-fills="" className={styles.stage}>
      <Fold
        title={<h2>Coverage</h2>}
        open={coverage}
        onToggle={({ currentTarget }) => props.onCoverage(currentTarget.open)}
      >
        {coverage && (
          <CoverageGrid
            state={painted}
            extracts={extracts}
            interviews={interviews}
            scope={scope}
            onScope={lookAt}
          />
        )}
      </Fold>
      <div className={styles.panes}>
        <UnitList
          units={found}
          isEmpty={units.length === 0}
          search={{ ...scope, ...search }}
          onSearch={look}
          page={page}
          onPage={setPage}
          selected={selected}
          onSelect={onSelect}
          categories={state.categories}
          interviews={interviews}
          placement={({ source, decision }) =>
            contentUnitPlacement(state, decision, source?.code_ids ?? [], nameOf)
          }
          onScope={onApproach}
          onRead={props.onRead}
        />
        {unit ? (
          <UnitDesk
            unit={unit}
            listed={found}
            state={state}
            road={road}
            onSelect={onSelect}
            quote={props.quote}
            onApproach={onApproach}
            onRevise={props.onRevise}
          />
        ) : (
          <div>
            <EmptyState title="Review meaning in context">
              Choose a source unit to consider its meaning and categories.
            </EmptyState>
          </div>
        )}
      </div>
    </div>
  )
}

/**
 * A single array for the time before annotations are there, so that the memos above do not see a
 * new dependency on each render.
 */
const NONE: never[] = []
