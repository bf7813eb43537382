import { api } from '../../frame/api'
import { createSaveQueue } from '../../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../../frame/saving/unsavedWork'

interface Reflection {
  projectId: string
  draftKey: string
  text: string
}

/** What is being written in the reflection bar, by `reflectionId`. It comes in through `writeReflection`. */
export const reflectionSaves = joinUnsavedWork(createSaveQueue(save, 500))

export const reflectionId = (projectId: string, draftKey: string): string =>
  `${projectId}:${draftKey}`

/** By the same ids: what the words that wait were written over, as it was stored. */
const origins = new Map<string, string>()

/** `shown` is what stood in the box before. */
export function writeReflection(reflection: Reflection, shown: string): void {
  const id = reflectionId(reflection.projectId, reflection.draftKey)
  if (!reflectionSaves.peek(id)) origins.set(id, shown)
  reflectionSaves.queue(id, reflection)
}

async function save({ projectId, draftKey, text }: Reflection): Promise<void> {
  const id = reflectionId(projectId, draftKey)
  const stored = await api.studioNotes.get(projectId, draftKey)
  const whole = withWhatCameBack(stored.text, origins.get(id) ?? '', text)
  await api.studioNotes.set(projectId, draftKey, whole)
  origins.set(id, text)
}

/** An undo can bring back a reflection while the next one is being written: it stands before that one. */
function withWhatCameBack(stored: string, origin: string, text: string): string {
  const back = stored.endsWith(origin) ? stored.slice(0, stored.length - origin.length) : stored
  return back.trim() ? `${back.trimEnd()}\n\n${text}` : text
}
