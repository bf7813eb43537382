import type { ReflectionContext } from '../studio/reflection/ReflectionContext'
import { useReflectionOn } from '../studio/reflection/useReflectionOn'
import type { StageHost } from './StageHost'
import { isOnThemes, isReading } from './stages'

/** What a reflection is about that is written now: the interview that is read, or the theme in hand. */
export function useReflection({
  project,
  road,
  stage,
  themeId,
  reading: { caseId },
}: StageHost): ReflectionContext {
  const theme = isOnThemes(stage)
    ? road.controller.get().themes.find(({ id }) => id === themeId)
    : undefined
  return useReflectionOn(project, {
    key: `reflexive:${stage}:${themeId || caseId}`,
    interviewId: isReading(stage) ? caseId : undefined,
    inHand: theme && { id: themeId, name: theme.name.trim() || 'a candidate theme' },
  })
}
