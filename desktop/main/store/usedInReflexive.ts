import type { ReflexiveState } from '../../shared/reflexive/reflexiveState'
import {
  chosenQuotations,
  type FindUses,
  nameOrArchived,
  readingNotes,
  toPhase,
  usesNamed,
} from './interviewUses'

/** What was written beside a quotation stays behind when it is taken out, in case it comes back. */
export const usedInReflexive: FindUses = (content, interview) => {
  const { themes = [], familiarisation } = content as Partial<ReflexiveState>
  const linking = themes.filter(({ linkedEvidenceIds = [] }) =>
    linkedEvidenceIds.some((id) => interview.extractIds.has(id)),
  )
  return [
    ...chosenQuotations(
      themes,
      interview,
      nameOrArchived,
      toPhase('Open the findings', 'findings'),
    ),
    ...usesNamed('linked passages', linking, nameOrArchived, toPhase('Open the themes', 'review')),
    ...readingNotes(familiarisation, interview, 'familiarise'),
  ]
}
