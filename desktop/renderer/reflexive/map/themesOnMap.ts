import { inUse } from '../../../shared/coding/codeCategories'
import type { ReflexiveState, ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'

/** What a map shows of a theme: it is drawn anew when this changes, and not with every word of the account. */
export type MapTheme = Pick<
  ReflexiveTheme,
  | 'id'
  | 'name'
  | 'concept'
  | 'status'
  | 'parentId'
  | 'codeIds'
  | 'evidenceIds'
  | 'linkedEvidenceIds'
  | 'relations'
>

export const themesOnMap = ({ themes }: ReflexiveState): MapTheme[] =>
  inUse(themes).map((theme) => ({
    id: theme.id,
    name: theme.name,
    concept: theme.concept,
    status: theme.status,
    parentId: theme.parentId,
    codeIds: theme.codeIds,
    evidenceIds: theme.evidenceIds,
    linkedEvidenceIds: theme.linkedEvidenceIds,
    relations: theme.relations,
  }))
