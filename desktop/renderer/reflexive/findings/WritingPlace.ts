import type { FocusEvent } from 'react'
import type { SharedState } from '../../frame/SharedState'

/** Where one writes in the account: a passage quoted now goes there. Without a slot one doesn't. */
export interface WritingPlace {
  slot?: number
  /** The quotation right behind the place. */
  beforeId?: string
}

/** For the part around it all: the place stays while one goes over to the passages to quote one, and for nothing else. */
export const whileWriting = (place: SharedState<WritingPlace>) => ({
  onBlur({ relatedTarget }: FocusEvent<Element, Element>) {
    if (relatedTarget?.closest('[data-prose-run], [data-beside-draft]')) return
    place.set({ slot: undefined, beforeId: undefined })
  },
})
