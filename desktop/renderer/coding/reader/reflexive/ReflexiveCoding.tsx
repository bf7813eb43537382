import { PlainReader } from '../plain/PlainReader'
import type { ReaderHost } from '../ReaderHost'
import { useMaterial } from '../useMaterial'
import { useReaderPane } from '../useReader'
import { ReflexiveReader } from './ReflexiveReader'

/**
 * One interview to be read, heard and coded. How the reader is made, for whoever builds a part of it:
 *
 * - A studio hands over a `ReaderHost`. What is stored comes from `useMaterial`, and is up to date by itself.
 * - `ReaderPane` owns the rest for one visit: the chosen words, what is pointed at, and the order of what is written. A
 *   part is given all three as `ReaderProps`, and takes from the pane only what it draws, with `useReader`.
 * - What changes something is a function beside its kind: `codingActions` stores, `choosePassage` chooses, `goTo` leads
 *   to a place in the text.
 * - Each turn is a row with `data-source-segment`, and an element with `data-turn-words` that holds its text and nothing
 *   else: words are counted in it. Only the rows that a change concerns are drawn again.
 * - The reflexive reader's parts are given `RtaProps`, with the look of codes as well. What stands beside a turn belongs
 *   into `RtaTurn`, what lists codes and passages into `RtaSide`; both find the words by the attributes that
 *   `RtaAnnotatedText` gives them.
 * - What other reading pages need too knows no pane and stands one folder up: `useWordChoice`, `ReadingPlace`.
 */
export function ReflexiveCoding(host: ReaderHost) {
  const material = useMaterial(host)
  const pane = useReaderPane(host, material)
  const reader = { pane, host, material }
  return host.rta ? <ReflexiveReader {...reader} rta={host.rta} /> : <PlainReader {...reader} />
}
