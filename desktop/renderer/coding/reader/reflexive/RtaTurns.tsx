import { memo, useMemo } from 'react'
import { useKeptEqual } from '../../../frame/useKeptEqual'
import { useAskers } from '../../../speakers/useAskers'
import { ReadState } from '../../../study/ReadState'
import { usePlaced } from '../../usePlaced'
import type { ReflexiveHost } from '../ReaderHost'
import { ReadingArea } from '../ReadingArea'
import { placeMargin } from './placeMargin'
import type { TurnNote } from './RtaAnnotatedText'
import type { RtaProps } from './RtaProps'
import { RtaTurn } from './RtaTurn'

/** The whole interview, with all that lies on its words. What is only chosen or said doesn't go through its rows. */
export const RtaTurns = memo(function RtaTurns(props: RtaProps) {
  const { pane, host, material, look } = props
  const { transcript, turns, src, byTurn } = material
  const notes = useNotes(props.rta)
  const askers = useAskers(host.project, turns)
  usePlaced(pane.areaRef, props.isWide ? placeMargin : undefined)
  return (
    <ReadingArea pane={pane} host={host} material={material}>
      <ReadState of={[transcript]} waiting="Opening interview…" />
      {transcript.value && turns.length === 0 && (
        <p>No passages match. Clear the search or code filter to see the full account.</p>
      )}
      {turns.map((turn) => (
        <RtaTurn
          key={turn.id}
          pane={pane}
          turn={turn}
          src={src}
          passages={byTurn[turn.id]}
          notes={notes[turn.id]}
          // So that a new code draws no row anew that has none.
          look={byTurn[turn.id] && look}
          lens={host.mode ?? 'code'}
          isAsked={askers.includes(turn.speaker.trim())}
          followsVoice={look.marks.followVoice}
        />
      ))}
    </ReadingArea>
  )
})

/** The reading notes of each turn, with the places of their words. */
function useNotes({ notes }: ReflexiveHost): Record<string, TurnNote[]> {
  const byTurn = useMemo(() => {
    const found: Record<string, TurnNote[]> = {}
    for (const { id, text, segmentId = '', start, end } of notes) {
      const span = start === undefined || end === undefined ? undefined : { start, end }
      found[segmentId] ??= []
      found[segmentId]?.push({ id, text, span })
    }
    return found
  }, [notes])
  return useKeptEqual(byTurn)
}
