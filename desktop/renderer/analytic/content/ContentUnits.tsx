import { useCallback, useDeferredValue, useLayoutEffect, useMemo, useState } from 'react'
import { EmptyState } from '../../frame/controls/EmptyState'
import { Fold } from '../../frame/controls/Fold'
import { boundPage } from '../../studio/Paging'
import type { AnalyticHost } from '../AnalyticHost'
import styles from './ContentUnits.module.css'
import { CoverageGrid } from './CoverageGrid'
import { contentUnits, findUnits, type UnitScope, type UnitSearch } from './findUnits'
import { UnitDesk } from './UnitDesk'
import { CONTENT_PAGE, UnitList } from './UnitList'
import { useContentMaterial } from './useContentMaterial'

interface ContentUnitsProps {
  host: AnalyticHost
  selected: string
  onSelect: (unitId: string) => void
  scope: UnitScope
  onScope: (scope: UnitScope) => void
  coverage: boolean
  onCoverage: (isOpen: boolean) => void
  onRevise: (categoryId: string) => void
}

/** Every coded passage, decided on by itself. */
export function ContentUnits(props: ContentUnitsProps) {
  const { host, selected, onSelect, scope, onScope, coverage, onCoverage } = props
  const { project, road, go, openApproach } = host
  const { state, extracts, codeName, plainQuote, placement } = useContentMaterial(host)
  const [search, setSearch] = useState<Omit<UnitSearch, keyof UnitScope>>({
    status: 'All units',
    words: '',
  })
  const [page, setPage] = useState(0)

  const units = useMemo(() => contentUnits(extracts, state.units), [extracts, state.units])
  const found = useMemo(
    () => findUnits(units, { ...scope, ...search }, codeName),
    [units, scope, search, codeName],
  )
  // The words being written come first, and then what they change in the grid.
  const painted = useDeferredValue(state)
  const unit = units.find(({ id }) => id === selected)

  const first = found[0]?.id
  useLayoutEffect(() => {
    if (!selected && first) onSelect(first)
  }, [selected, first, onSelect])
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another unit turns the page.
  useLayoutEffect(() => {
    const at = found.findIndex(({ id }) => id === selected)
    if (at >= 0) setPage(Math.floor(at / CONTENT_PAGE))
  }, [selected])

  function look({ status, words, ...narrower }: Partial<UnitSearch>) {
    setSearch((now) => ({ status: status ?? now.status, words: words ?? now.words }))
    onScope({ ...scope, ...narrower })
    setPage(0)
  }

  const lookAt = useCallback(
    (narrower: UnitScope) => {
      onScope(narrower)
      setPage(0)
    },
    [onScope],
  )

  return (
    <div data-fills="" className={styles.stage}>
      <Fold
        title={<h2>Coverage</h2>}
        open={coverage}
        onToggle={({ currentTarget }) => onCoverage(currentTarget.open)}
      >
        {coverage && (
          <CoverageGrid
            state={painted}
            extracts={extracts}
            interviews={project.transcripts}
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
          page={boundPage(page, found.length, CONTENT_PAGE)}
          setPage={setPage}
          selected={selected}
          onSelect={onSelect}
          busy={road.busy}
          categories={state.categories}
          interviews={project.transcripts}
          placement={placement}
          onScope={openApproach}
          onRead={() => go('read')}
        />
        {unit ? (
          <UnitDesk
            unit={unit}
            listed={found}
            state={state}
            road={road}
            onSelect={onSelect}
            quote={plainQuote}
            onScope={openApproach}
            onRevise={props.onRevise}
          />
        ) : (
          <EmptyState title="Review meaning in context">
            Choose a source unit to consider its meaning and categories.
          </EmptyState>
        )}
      </div>
    </div>
  )
}
