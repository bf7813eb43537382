/*
 * Lists the interview's turns and gives each one just the state that concerns it. Passages come
 * ready by turn from the material, notes are sorted to their turns here, and the pane's single
 * values for what is chosen, inspected, spoken or lit are checked against both. A turn that they
 * do not touch gets the same empty value as before, so its memo holds while playback or the
 * pointer changes the pane.
 */
import { useMemo } from 'react'
import { quotePlayback } from '../../../shared/audio/quotePlayback'
import { byId } from '../../../shared/plain/byId'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { ReadState } from '../../study/ReadState'
import { useHeardTurn } from '../../transcript/useHeardTurn'
import type { Lit } from './ReaderPane'
import { ReadingArea } from './ReadingArea'
import type { TurnNote } from './RtaAnnotatedText'
import type { RtaProps } from './RtaProps'
import { RtaTurn } from './RtaTurn'
import { useReader } from './useReader'

/** The whole interview, with all that lies on its words. */
export function RtaTurns(props: RtaProps) {
  const { pane, host, material, look, isWide } = props
  const { transcript, turns, src, byTurn } = material
  const heard = useHeardTurn(() => turns, src)
  const state = useReader(pane, (all) => all)
  const { chosen, picked, inspectedNote, glow, pulse, applied, filter, spoken, here } = state
  const notes = useNotes(props)
  // An inspected note goes before a picked passage; both are ids, and `isHere` looks for either
  // kind.
  const inspected = inspectedNote || picked
  return (
    <ReadingArea pane={pane} host={host} material={material} heard={heard}>
      <ReadState of={[transcript]} waiting="Opening interview…" />
      {transcript.value && turns.length === 0 && (
        <p>No passages match. Clear the search or code filter to see the full account.</p>
      )}
      {turns.map((turn) => {
        const passages = byTurn[turn.id]
        const own = notes[turn.id]
        const isHere = (id: string) =>
          passages?.some(({ extract }) => extract.id === id) || own?.some((note) => note.id === id)
        // A passage or note lights the turn it lies in, while a code lights every turn that has
        // it. For a glow with only a code id, the first test finds nothing and the second looks
        // through `code_ids`.
        const ifLit = (lit: Lit | undefined) =>
          lit &&
          (isHere(lit.extractId ?? lit.noteId ?? '') ||
            passages?.some(({ extract }) => extract.code_ids.includes(lit.codeId ?? '')))
            ? lit
            : undefined
        // `chosen` is matched by the identity of its turn object, not by id. The filter goes only
        // to turns with passages, so changing it leaves the others undrawn.
        return (
          <RtaTurn
            key={turn.id}
            pane={pane}
            turn={turn}
            src={src}
            passages={passages}
            notes={own}
            look={look}
            lens={host.mode ?? 'code'}
            participant={transcript.value?.participant_pseudonym}
            isWide={isWide}
            chosen={chosen?.turn === turn ? chosen : undefined}
            filter={passages && filter}
            inspected={isHere(inspected) ? inspected : ''}
            voiced={isHere(spoken) ? spoken : ''}
            glow={ifLit(glow)}
            pulse={ifLit(pulse)}
            applied={ifLit(applied)}
            isHeard={turn.id === heard.id}
            isPlaying={heard.playing && turn.id === heard.id}
            isHere={turn.id === here}
          />
        )
      })}
    </ReadingArea>
  )
}

/** The reading notes of each turn, with the places where their words stand now. */
function useNotes({ rta, material }: RtaProps): Record<string, TurnNote[]> {
  const notes = useMemo(() => {
    const turns = byId(material.turns)
    const found: Record<string, TurnNote[]> = {}
    for (const { id, text, segmentId = '', quote = '', start, end } of rta.notes) {
      const turn = turns.get(segmentId)
      // The list of turns can be narrowed by a search or filter; a note on a turn outside it is
      // left out.
      if (!turn) continue
      // The note's quote and offsets under the names that `quotePlayback` takes, so that notes are
      // placed in the text by the same function as quotes.
      const words = { quote, quote_start: start, quote_end: end }
      found[segmentId] ??= []
      found[segmentId]?.push({ id, text, span: quotePlayback(turn, words, []).span })
    }
    return found
  }, [rta.notes, material.turns])
  // The memo builds new arrays whenever the notes or turns change identity, even if the content is
  // equal, and each turn with notes would then draw again.
  return useKeptEqual(notes)
}
