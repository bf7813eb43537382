import { onOneLine } from '../../../shared/plain/onOneLine'
import { shortened } from '../../../shared/plain/shortened'

export interface ChosenWords {
  text: string
  /** The turn they begin in. */
  segmentId: string
}

const LONGEST = 400

/** The words selected in an interview; what is selected anywhere else isn't quoted. */
export function chosenWords(): ChosenWords | undefined {
  const selection = getSelection()
  const text = onOneLine(selection?.toString() ?? '')
  if (text.length < 2) return undefined
  const anchor = selection?.anchorNode
  const element = anchor instanceof Element ? anchor : anchor?.parentElement
  const turn = element?.closest<HTMLElement>('[data-source-segment]')
  const segmentId = turn?.dataset.sourceSegment
  return segmentId === undefined ? undefined : { text: shortened(text, LONGEST), segmentId }
}
