import type { HistoryStep } from '../../shared/study/projectHistory'
import { flushProject } from '../frame/saving/unsavedWork'
import { type Restoring, undoOrRedo } from '../studio/undoOrRedo'
import { stored } from '../study/stored'
import type { StudioDesk } from './StudioDesk'

const WORDS = { undo: 'Undone', redo: 'Redone' }

/**
 * Undoes the last change of the study, or does it again, and tells of it. With a step's id, only while that is the next
 * one. Answers whether it did.
 */
export async function runHistory(
  desk: StudioDesk,
  what: Restoring,
  stepId?: string,
): Promise<boolean> {
  const { id } = desk.project
  desk.restoring += 1
  desk.set({ isRestoring: true })
  // The last move to another theme may still have to take its turn.
  const linked = desk.links.end()
  try {
    // Not before what was typed is stored, as that has a turn of its own.
    const around = (restore: () => Promise<HistoryStep | null>) => {
      desk.set({ error: '' })
      return desk.inTurn(async () => {
        const step = await restore()
        if (step) await showRestored(desk)
        return step
      })
    }
    const step = await desk.inOrder(async () => {
      await linked
      return undoOrRedo(id, what, { stepId, around })
    })
    if (step) desk.say(`${WORDS[what]}: ${step.label}`)
    else if (stepId) desk.forgetOffer()
    else desk.say(`Nothing to ${what}.`)
    return step !== null
  } catch (failure) {
    desk.fail(failure)
    return false
  } finally {
    desk.restoring -= 1
    desk.set({ isRestoring: desk.restoring > 0 })
  }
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
