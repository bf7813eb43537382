import { useCallback, useState } from 'react'
import type { ComparisonSide } from '../../../shared/analytic/groundedComparisons'
import { usePassages } from '../../coding/usePassages'
import { Failure } from '../../frame/controls/Failure'
import { useKept, useKeptSwitch } from '../../frame/useKept'
import { MapViewToggle } from '../../studio/ViewSwitch'
import { useCodes } from '../../study/useStored'
import type { AnalyticHost, MethodStages } from '../AnalyticHost'
import { CategoryDetail } from './CategoryDetail'
import { GroundedComparisons } from './comparisons/GroundedComparisons'
import { GroundedAccount } from './GroundedAccount'
import { GroundedBuilder } from './GroundedBuilder'
import { GroundedMap } from './GroundedMap'
import { GroundedMemos } from './memos/GroundedMemos'

/** Which view each stage of grounded theory shows, and what they remember of each other. */
export function useGroundedStages(host: AnalyticHost): MethodStages<'grounded_theory'> {
  const { project, road, selected, select, go, openSource } = host
  const { quote, row } = usePassages(project, openSource)
  const [comparisonId, setComparisonId] = useState('')
  const [memoKey, setMemoKey] = useKept(`kw-grounded-memo-${project.id}`, String)
  const [isMap, showMap] = useKeptSwitch(`kw-grounded-map-${project.id}`, false)
  const { value: codes, error } = useCodes(project.id)
  const [toCompare, setToCompare] = useState<readonly ComparisonSide[]>()

  function openCategory(categoryId: string) {
    select(categoryId)
    go('organise')
  }

  /** One category to compare with something, or two with each other. */
  function compare(...categoryIds: string[]) {
    select(categoryIds[0] ?? '')
    setToCompare(categoryIds.map((id) => ({ kind: 'category', id })))
    go('explore')
  }

  const builder = (
    <GroundedBuilder
      {...{ road, selected, select }}
      detail={(category) => (
        <CategoryDetail
          {...{ road, category, row, compare }}
          isSelected={category.id === selected}
        />
      )}
    />
  )
  // Without its codes, the map would be arranged twice.
  const map = codes ? (
    <GroundedMap
      {...{ road, codes, selected, select, compare }}
      openMemo={(key) => {
        setMemoKey(key)
        go('memos')
      }}
    />
  ) : (
    <Failure error={error} />
  )
  const comparisons = (
    <GroundedComparisons
      {...{ road, quote, openCategory }}
      interviews={project.transcripts}
      remembered={comparisonId}
      remember={setComparisonId}
      start={toCompare}
      onStarted={useCallback(() => setToCompare(undefined), [])}
    />
  )
  const memos = (
    <GroundedMemos
      {...{ road, quote, openCategory }}
      remembered={memoKey}
      remember={setMemoKey}
      openComparison={(comparisonId) => {
        setToCompare(undefined)
        setComparisonId(comparisonId)
        go('explore')
      }}
    />
  )
  return {
    organise: {
      tools: <MapViewToggle checked={isMap} change={showMap} />,
      view: isMap ? map : builder,
    },
    explore: { view: comparisons },
    memos: { view: memos },
    write: { view: <GroundedAccount {...{ road, quote, row }} /> },
  }
}
