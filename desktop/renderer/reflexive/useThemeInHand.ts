import { useEffect, useState } from 'react'
import type { ReflexiveState } from '../../shared/reflexive/reflexiveState'
import { isInFindings } from '../../shared/reflexive/themes'
import { useDraft } from '../studio/useWorkspace'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { readRecentPlace, writeRecentPlace } from './recentPlace'
import type { Stage } from './stages'

/** The theme and the code in hand, and where the researcher last worked. */
export function useThemeInHand(
  projectId: string,
  controller: WorkspaceController<ReflexiveState>,
  { stage, caseId }: { stage: Stage; caseId: string },
) {
  const [recent, setRecent] = useState(() => readRecentPlace(projectId))
  const [codeId, selectCode] = useState('')
  const [chosen, choose] = useState(() => {
    const themes = controller.get().themes.filter(({ archived }) => !archived)
    return (themes.find(({ id }) => id === recent?.themeId) ?? themes[0])?.id ?? ''
  })
  // Undoing can take a theme away that was just made.
  const themeId = useDraft(controller, ({ themes }) => {
    if (!chosen || themes.some(({ id }) => id === chosen)) return chosen
    return themes.find(({ archived }) => !archived)?.id ?? ''
  })
  useEffect(() => {
    if (stage === 'home' || stage === 'orientation') return
    const place = { stage, caseId, themeId }
    setRecent(place)
    writeRecentPlace(projectId, place)
  }, [projectId, stage, caseId, themeId])

  return {
    recent,
    themeId,
    selectTheme(themeId: string) {
      choose(themeId)
      selectCode('')
    },
    /** Whoever turns to the findings finds a theme of them in hand. */
    selectIncluded() {
      const included = controller.get().themes.filter(isInFindings)
      if (!included.some(({ id }) => id === themeId)) choose(included[0]?.id ?? '')
    },
    codeId,
    selectCode,
  }
}
