/*
 * Draws the interview as a list of turns under a line of guidance, with the state of loading and a
 * message when nothing matches. It goes through all turns of the material whatever the filter, and
 * asks the filtered set only whether it is empty.
 */
import text from '../../../frame/controls/text.module.css'
import { ReadState } from '../../../study/ReadState'
import { listedTurns } from '../listedTurns'
import type { ReaderProps } from '../ReaderProps'
import { ReadingArea } from '../ReadingArea'
import { useReader } from '../useReader'
import { isNoting } from './isNoting'
import { PlainTurn } from './PlainTurn'

const HINTS = {
  familiarise: 'Read, listen and keep notes and questions.',
  passage: 'Select words to mark a source passage.',
  code: 'Select words to apply or create a code.',
}

/** The interview, or the turns of it that hold what is looked for. */
export function PlainTurns({ pane, host, material }: ReaderProps) {
  // A host that names neither gets the hint for coding. The lens goes before the purpose:
  // 'familiarise' with the purpose 'passage' gives the hint about reading and notes.
  const { mode = 'code', purpose = 'code' } = host
  const { transcript, turns, src, byTurn, codes } = material
  // Reduced to a boolean, the value changes when the list becomes empty or filled again, not with
  // each letter of a search.
  const isNoneListed = useReader(pane, () => listedTurns(pane, material).size === 0)
  const isNotingHere = useReader(pane, (state) => isNoting(host, state))
  return (
    <ReadingArea pane={pane} host={host} material={material}>
      <p className={text.small}>{HINTS[mode === 'familiarise' ? mode : purpose]}</p>
      <ReadState of={[transcript]} waiting="Opening interview…" />
      {transcript.value && isNoneListed && (
        <p>No passages match. Clear the search or code filter to see the full account.</p>
      )}
      {turns.map((turn) => (
        <PlainTurn
          key={turn.id}
          pane={pane}
          turn={turn}
          src={src}
          passages={byTurn[turn.id]}
          // So that a new code draws none of the others anew.
          codes={byTurn[turn.id] && codes}
          isNoting={isNotingHere}
        />
      ))}
    </ReadingArea>
  )
}
