import { api } from '../frame/api'
import { flushProject } from '../frame/saving/unsavedWork'
import { stored } from '../study/stored'
import type { StudioDesk } from './StudioDesk'

const WORDS = { undo: 'Undone', redo: 'Redone' }

/**
 * Undoes the last change of the study, or does it again, with everything written that waits. With a label, only while
 * the next step is the one of that name. Answers whether it did.
 */
export async function runHistory(
  desk: StudioDesk,
  what: 'undo' | 'redo',
  label?: string,
): Promise<boolean> {
  const { id } = desk.project
  let isDone = false
  desk.restoring += 1
  desk.set({ isRestoring: true })
  try {
    await desk.inOrder(async () => {
      // What was typed is changed in its turn, so before this.
      await flushProject(id)
      desk.set({ error: '' })
      await desk.inTurn(async () => {
        const next = await stored.nextChanges.latest(id)
        if (label !== undefined && next[what] !== label) return desk.forgetOffer()
        const step = await api.history[what](id)
        if (!step) return desk.say(`Nothing to ${what}.`)
        await showRestored(desk)
        desk.say(`${WORDS[what]}: ${step.label}`)
        isDone = true
      })
    })
  } catch (failure) {
    desk.fail(failure)
  } finally {
    desk.restoring -= 1
    desk.set({ isRestoring: desk.restoring > 0 })
  }
  return isDone
}

/** Until then, what is written in an interview or sorted in an arrangement would bring back what was undone. */
async function showRestored({ project: { id }, get }: StudioDesk): Promise<void> {
  const { selection } = get()
  await Promise.all([stored.annotations.latest(id), stored.ipaThemes.latest(id)])
  if (selection?.kind === 'transcript') await stored.transcripts.latest(id, selection.id)
  if (selection?.kind === 'petbuilder') await stored.arrangements.latest(id, selection.id)
}

/** Writes what waits in the study, and tells what can't be written. */
export const retrySaves = (desk: StudioDesk): Promise<void> =>
  flushProject(desk.project.id).then(() => desk.set({ error: '' }), desk.fail)
