/*
 * Finds for each note the turn that holds it now, then looks for its quote in that turn, with the
 * stored start and end passed along. The notes keep their order and number, and the stored ones
 * aren't changed.
 */
import { useMemo } from 'react'
import { quotePlayback } from '../../../../shared/audio/quotePlayback'
import { noteTurnFinder } from '../../../../shared/coding/turnFinder'
import type { TranscriptSegment } from '../../../../shared/transcript/transcriptDocument'
import { useKeptEqual } from '../../../frame/useKeptEqual'
import type { ReadingNote } from '../ReaderHost'

/** Reading notes with the turn and the place that their words have now. Words that are gone have none. */
export function useNotesNow(
  notes: readonly ReadingNote[],
  turns: readonly TranscriptSegment[],
): readonly ReadingNote[] {
  const now = useMemo(() => {
    const findTurn = noteTurnFinder(turns)
    return notes.map((note): ReadingNote => {
      const turn = findTurn(note)
      if (!turn) return note
      const { quote = '', start, end } = note
      const { span } = quotePlayback(turn, { quote, quote_start: start, quote_end: end }, [])
      // A turn without a span clears both ends, so that old offsets are never laid over the turn's
      // present text.
      return { ...note, segmentId: turn.id, start: span?.start, end: span?.end }
    })
  }, [notes, turns])
  return useKeptEqual(now)
}
