import { useCallback, useState } from 'react'
import { stored } from '../study/stored'
import { useNextChanges } from '../study/useStored'
import type { Restoring } from './undoOrRedo'

/** The step that a notice can take back or do again, for as long as it is the next one. */
interface Offer {
  what: Restoring
  stepId: string
}

interface Told {
  text: string
  offers?: Offer
  /** Only tells of an undo or redo: that means nothing once something else was done. */
  isPassing?: boolean
}

interface Done {
  what: Restoring
  /** Of the change; without it, the one that is the next by now. */
  label?: string
  isPassing?: boolean
}

/** What a studio told last, for as long as it means something, and whether it can be taken back from there. */
export function useStudioNotice(projectId: string, offersRedo: boolean) {
  const [told, tell] = useState<Told>()
  const next = useNextChanges(projectId).value
  const offers = told?.offers
  const isNext = offers && next?.[`${offers.what}Id`] === offers.stepId
  const isOver = told?.isPassing && next && !isNext
  const canPress = isNext && (offersRedo || !told?.isPassing)

  /** Tells of a change that was just made, undone or done again, and offers the way back. */
  const tellDone = useCallback(
    async (text: string, { what, label, isPassing }: Done) => {
      const after = await stored.nextChanges.latest(projectId).catch(() => undefined)
      const stepId = after?.[`${what}Id`]
      // A change that came to nothing left no step.
      const isIt = stepId !== undefined && (label === undefined || after?.[what] === label)
      tell({ text, isPassing, offers: isIt ? { what, stepId } : undefined })
    },
    [projectId],
  )
  return {
    text: isOver ? undefined : told?.text,
    offers: canPress ? offers : undefined,
    tell,
    tellDone,
  }
}
