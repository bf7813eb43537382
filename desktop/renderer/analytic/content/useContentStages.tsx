import { type ReactNode, useState } from 'react'
import { useKept, useKeptSwitch } from '../../frame/useKept'
import { ReadState } from '../../study/ReadState'
import { useAnnotations, useCodes } from '../../study/useStored'
import type { AnalyticHost, MethodStages } from '../AnalyticHost'
import { ContentUnits } from './ContentUnits'
import type { UnitScope } from './findUnits'

/** Which view each stage of content analysis shows, and what they remember of each other. */
export function useContentStages(host: AnalyticHost): MethodStages {
  const { id } = host.project
  const material = [useAnnotations(id), useCodes(id)]
  const [unit, setUnit] = useState('')
  const [scope, setScope] = useKept(`kw-content-review-${id}`, parseScope, JSON.stringify)
  const [coverage, setCoverage] = useKeptSwitch(`kw-content-coverage-${id}`, true)

  const view = (stage: ReactNode) =>
    material.every(({ value }) => value)
      ? { view: stage }
      : { view: <ReadState of={material} waiting="Opening analysis…" /> }
  return {
    explore: view(
      <ContentUnits
        host={host}
        selected={unit}
        onSelect={setUnit}
        scope={scope}
        onScope={setScope}
        coverage={coverage}
        onCoverage={setCoverage}
        onRevise={() => undefined}
      />,
    ),
  }
}

function parseScope(kept: string): UnitScope {
  try {
    const { categoryId, transcriptId } = JSON.parse(kept)
    const text = (value: unknown) => (typeof value === 'string' ? value : '')
    return { categoryId: text(categoryId), transcriptId: text(transcriptId) }
  } catch {
    return { categoryId: '', transcriptId: '' }
  }
}
