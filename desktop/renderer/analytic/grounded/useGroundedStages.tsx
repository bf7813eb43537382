import { usePassages } from '../../coding/usePassages'
import type { AnalyticHost, MethodStages } from '../AnalyticHost'
import { GroundedAccount } from './GroundedAccount'
import { GroundedBuilder } from './GroundedBuilder'

/** Which view each stage of grounded theory shows, and what they remember of each other. */
export function useGroundedStages(host: AnalyticHost): MethodStages {
  const { project, road, selected, select, openSource } = host
  const { quote, row } = usePassages(project, openSource)
  return {
    organise: { view: <GroundedBuilder {...{ road, selected, select }} detail={() => null} /> },
    write: { view: <GroundedAccount {...{ road, quote, row }} /> },
  }
}
