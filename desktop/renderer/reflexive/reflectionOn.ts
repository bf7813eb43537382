import type { Annotation } from '../../shared/coding/annotations'
import { reflectingOn } from '../studio/readingTitle'
import type { ReflectionContext } from '../studio/reflection/ReflectionContext'
import type { StageHost } from './StageHost'
import { isOnThemes, isReading } from './stages'

/** What a reflection is about that is written now: the interview that is read, or the theme in hand. */
export function reflectionOn(
  { project, road, stage, themeId, reading: { caseId } }: StageHost,
  annotations: readonly Annotation[],
): ReflectionContext {
  const theme = isOnThemes(stage)
    ? road.controller.get().themes.find(({ id }) => id === themeId)
    : undefined
  const interviewId = isReading(stage) ? caseId : ''
  const name = theme && (theme.name.trim() || 'a candidate theme')
  return {
    key: `reflexive:${stage}:${themeId || caseId}`,
    title: reflectingOn(project, interviewId, name, annotations),
    transcript_id: interviewId,
    links: [],
  }
}
