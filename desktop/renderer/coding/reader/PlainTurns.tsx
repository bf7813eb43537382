import { useDeferredValue, useMemo } from 'react'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import text from '../../frame/controls/text.module.css'
import { ReadState } from '../../study/ReadState'
import { useHeardTurn } from '../../transcript/useHeardTurn'
import { isNoting } from './isNoting'
import { PlainTurn } from './PlainTurn'
import type { ReaderProps } from './ReaderProps'
import { ReadingArea } from './ReadingArea'
import { useReader } from './useReader'

const HINTS = {
  familiarise: 'Read, listen and keep notes and questions.',
  passage: 'Select words to mark a source passage.',
  code: 'Select words to apply or create a code.',
}

/** The interview, or the turns of it that hold what is looked for. */
export function PlainTurns({ pane, host, material }: ReaderProps) {
  const { mode = 'code', purpose = 'code' } = host
  const { transcript, turns, src, byTurn, codes } = material
  const heard = useHeardTurn(() => turns, src)
  const { chosen, picked, pointed, spoken, here } = useReader(pane, (state) => state)
  const isListed = useListed({ pane, material })
  const isNotingHere = useReader(pane, (state) => isNoting(host, state))
  return (
    <ReadingArea pane={pane} host={host} material={material} heard={heard}>
      <p className={text.small}>{HINTS[mode === 'familiarise' ? mode : purpose]}</p>
      <ReadState of={[transcript]} waiting="Opening interview…" />
      {transcript.value && !turns.some(isListed) && (
        <p>No passages match. Clear the search or code filter to see the full account.</p>
      )}
      {turns.map((turn) => {
        const passages = byTurn[turn.id]
        const ifHere = (id: string) =>
          passages?.some(({ extract }) => extract.id === id) ? id : ''
        return (
          <PlainTurn
            key={turn.id}
            pane={pane}
            turn={turn}
            src={src}
            passages={passages}
            codes={passages && codes}
            chosen={chosen?.turn === turn ? chosen : undefined}
            isNoting={isNotingHere}
            isHidden={!isListed(turn)}
            isHere={turn.id === here}
            isHeard={turn.id === heard.id}
            isPlaying={heard.playing && turn.id === heard.id}
            picked={ifHere(picked)}
            pointed={ifHere(pointed)}
            spoken={ifHere(spoken)}
          />
        )
      })}
    </ReadingArea>
  )
}

/** Which turns hold what is looked for: the words and the code. */
function useListed({ pane, material }: Pick<ReaderProps, 'pane' | 'material'>) {
  const { turns, byTurn } = material
  const query = useReader(pane, (state) => state.query)
  const filter = useReader(pane, (state) => state.filter)
  // What is typed is painted first.
  const wanted = useDeferredValue(query.toLowerCase())
  const listed = useMemo(() => {
    const isCoded = ({ id }: TranscriptSegment) =>
      byTurn[id]?.some(({ extract }) => extract.code_ids.includes(filter))
    const found = turns.filter(
      (turn) => (!wanted || turn.text.toLowerCase().includes(wanted)) && (!filter || isCoded(turn)),
    )
    return new Set(found)
  }, [turns, byTurn, wanted, filter])
  return (turn: TranscriptSegment) => listed.has(turn)
}
