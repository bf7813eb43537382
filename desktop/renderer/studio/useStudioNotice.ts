import { useState } from 'react'
import { useNextChanges } from '../study/useStored'

type Restoring = 'undo' | 'redo'

/** What a notice offers, and the label that the next undo or redo must have for it. */
interface Told {
  text: string
  offers?: { what: Restoring; label: string }
  /** Only tells of an undo or redo: that means nothing once something else was done. */
  isPassing?: boolean
}

/** What a studio told last, for as long as it means something, and whether it can be taken back from there. */
export function useStudioNotice(projectId: string, offersRedo: boolean) {
  const [told, tell] = useState<Told>()
  const next = useNextChanges(projectId).value
  const offers = told?.offers
  const isNext = offers && next?.[offers.what] === offers.label
  const isOver = told?.isPassing && next && !isNext
  const canPress = isNext && (offersRedo || !told?.isPassing)
  return {
    text: isOver ? undefined : told?.text,
    offers: canPress ? offers.what : undefined,
    tell,
  }
}
