import { useEffect, useInsertionEffect, useState } from 'react'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { usePart } from '../../frame/SharedState'
import type { ReaderHost } from './ReaderHost'
import { ReaderPane, type ReaderState } from './ReaderPane'
import type { Material } from './useMaterial'

/** A part of what the visit holds. Whoever takes one is drawn again only when it changes. */
export const useReader = <Part>(pane: ReaderPane, select: (state: ReaderState) => Part): Part =>
  usePart(pane, select)

/** What the visit holds on one turn. */
export const useTurn = (pane: ReaderPane, turn: TranscriptSegment) => ({
  /** Words of this turn. */
  chosen: useReader(pane, ({ chosen }) => (chosen?.turn === turn ? chosen : undefined)),
  /** It is at the playhead. */
  isHeard: useReader(pane, ({ heard }) => heard === turn.id),
  isPlaying: useReader(pane, ({ heard, isPlaying }) => isPlaying && heard === turn.id),
  /** Of all turns, Tab leads to one. */
  tabIndex: useReader(pane, ({ here }) => here === turn.id) ? 0 : -1,
})

/** The visit of an interview, from its first drawing to its last. */
export function useReaderPane(host: ReaderHost, material: Material): ReaderPane {
  const [pane] = useState(() => new ReaderPane(host, material))
  // Before any other effect, so that all of them find the latest.
  useInsertionEffect(() => {
    pane.host = host
    pane.material = material
  })
  // An undo can have changed the words that were chosen.
  useEffect(() => {
    const { chosen } = pane.get()
    if (chosen && !material.turns.includes(chosen.turn)) pane.set({ chosen: undefined })
  }, [pane, material.turns])
  return pane
}
