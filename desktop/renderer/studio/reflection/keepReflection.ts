import { shortened } from '../../../shared/plain/shortened'
import type { DiaryEntry, SupervisionLink } from '../../../shared/records/diary'
import { type ReflectionQuote, reflectionText } from '../../../shared/studio/quotedReflection'
import { api } from '../../frame/api'
import { createSaveQueue } from '../../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../../frame/saving/unsavedWork'
import { type ReflectionContext, reflectionDraftKey } from './ReflectionContext'
import { reflectionId, reflectionSaves } from './reflectionSaves'

export interface PlacedQuote extends ReflectionQuote {
  /** Into the recording. */
  seconds?: number
}

interface Reflection {
  projectId: string
  context: ReflectionContext
  quote: PlacedQuote | undefined
  /** Only what is for supervision has one. */
  supervision: SupervisionLink | undefined
}

/** An undo asked for meanwhile waits for what is on its way into the diary, and takes that back. */
const keeps = joinUnsavedWork(createSaveQueue((keep: () => Promise<void>) => keep()))

/** Moves the draft of a place into the diary, in one step that can be undone. */
export async function keepReflection(reflection: Reflection): Promise<DiaryEntry> {
  const id = reflectionId(reflection.projectId, reflectionDraftKey(reflection.context))
  const kept: DiaryEntry[] = []
  keeps.hold(id, async () => void kept.push(await keep(reflection)))
  await keeps.flush(id)
  const [entry] = kept
  if (entry) return entry
  const failure = keeps.getError(id)
  // It is kept again only when it is asked for again.
  keeps.drop(id)
  throw failure
}

async function keep({ projectId, context, quote, supervision }: Reflection): Promise<DiaryEntry> {
  const draftKey = reflectionDraftKey(context)
  const id = reflectionId(projectId, draftKey)
  // An undo gives back what was stored.
  if (!(await reflectionSaves.flush(id))) throw reflectionSaves.getError(id)
  // An undo may just have added to what the box showed.
  const stored = await api.studioNotes.get(projectId, draftKey)
  const text = stored.text.trim()
  const [firstLine = ''] = text.split('\n', 1)
  return api.studioNotes.keep(projectId, draftKey, {
    title: supervision ? shortened(firstLine.trim(), 76) : context.title || 'Reflection',
    text: reflectionText(text, quote),
    tags: supervision ? ['supervision'] : [],
    transcript_id: context.transcript_id,
    links: context.links,
    ...(supervision ? { supervision } : context.about && { about: context.about }),
    ...(quote?.seconds !== undefined && { at: quote.seconds }),
  })
}
