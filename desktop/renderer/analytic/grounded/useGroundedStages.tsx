import { usePassages } from '../../coding/usePassages'
import type { AnalyticHost, MethodStages } from '../AnalyticHost'
import { CategoryDetail } from './CategoryDetail'
import { GroundedAccount } from './GroundedAccount'
import { GroundedBuilder } from './GroundedBuilder'

/** Which view each stage of grounded theory shows, and what they remember of each other. */
export function useGroundedStages(host: AnalyticHost): MethodStages {
  const { project, road, selected, select, openSource } = host
  const { quote, row } = usePassages(project, openSource)

  const builder = (
    <GroundedBuilder
      {...{ road, selected, select }}
      detail={(category) => (
        <CategoryDetail
          {...{ road, category, row }}
          isSelected={category.id === selected}
          compare={() => undefined}
        />
      )}
    />
  )
  return {
    organise: { view: builder },
    write: { view: <GroundedAccount {...{ road, quote, row }} /> },
  }
}
