import type { ReflexiveState } from '../../../shared/reflexive/reflexiveState'
import { isInFindings } from '../../../shared/reflexive/themes'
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
  const toThemes = toPhase('Open the themes', 'review')
  return [
    ...chosenQuotations(
      themes.filter(isInFindings),
      interview,
      nameOrArchived,
      toPhase('Open the findings', 'findings'),
    ),
    ...chosenQuotations(
      themes.filter((theme) => !isInFindings(theme)),
      interview,
      nameOrArchived,
      toThemes,
    ),
    ...usesNamed('linked passages', linking, nameOrArchived, toThemes),
    ...readingNotes(familiarisation, interview, 'familiarise'),
  ]
}
