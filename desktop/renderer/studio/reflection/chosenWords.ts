import { onOneLine } from '../../../shared/plain/onOneLine'
import { shortened } from '../../../shared/plain/shortened'

export interface ChosenWords {
  text: string
  /** The turn they begin in. */
  segmentId: string
}

const LONGEST = 400

/** The words selected in an interview, or chosen there by keys; what is selected anywhere else isn't quoted. */
export function chosenWords(): ChosenWords | undefined {
  const selection = getSelection()
  const selected = selection?.toString() ?? ''
  if (selected) return quoted(selected, selection?.anchorNode)
  // Those whose code is being written are only lit: the focus, and the selection with it, is in that field.
  const [lit] = CSS.highlights.get('chosen') ?? []
  if (lit) return quoted(String(lit), lit.startContainer)
  const chosen = [...document.querySelectorAll('[data-source-segment] [data-selection]')]
  return quoted(chosen.map(({ textContent }) => textContent).join(''), chosen[0])
}

function quoted(words: string, place: Node | null | undefined): ChosenWords | undefined {
  const text = onOneLine(words)
  if (text.length < 2) return undefined
  const element = place instanceof Element ? place : place?.parentElement
  const turn = element?.closest<HTMLElement>('[data-source-segment]')
  const segmentId = turn?.dataset.sourceSegment
  return segmentId === undefined ? undefined : { text: shortened(text, LONGEST), segmentId }
}
