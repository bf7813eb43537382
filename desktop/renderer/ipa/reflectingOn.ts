import type { ReflectionContext } from '../studio/reflection/ReflectionContext'
import { readingTitle } from '../studio/reflection/readingTitle'
import type { StudioParts } from './StudioParts'

/** What a reflection written now would be about. */
export function reflectingOn({ desk, phase, caseId, reading }: StudioParts): ReflectionContext {
  const { selection } = desk.get()
  const theme = selection?.kind === 'pet' || selection?.kind === 'get' ? selection : undefined
  const interview = desk.project.transcripts.find(({ id }) => id === caseId)
  const title = theme
    ? `Reflecting on ${theme.id}`
    : phase === 'read' && interview
      ? readingTitle(reading.open?.participant ?? '', interview.title ?? '')
      : 'Reflecting on my analysis'
  return {
    key: `ipa:${phase}:${theme?.id ?? caseId}`,
    title,
    transcript_id: phase === 'read' || phase === 'pets' ? caseId : '',
    links: theme ? [{ kind: theme.kind, ref: theme.id }] : [],
  }
}
