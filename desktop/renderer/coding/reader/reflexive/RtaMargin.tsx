/*
 * Draws the margin column of one turn: a label for each code on each passage whose words were
 * found, then the notes. It sets no positions itself; the items are laid out elsewhere by way of
 * the column. Code labels depend on the look, the mark style, the filter and freshness, whereas
 * notes are drawn regardless of these.
 */
import type { TurnPassage } from '../../../../shared/coding/turnPassages'
import { onWords } from '../../onWords'
import type { ReaderPane } from '../ReaderPane'
import { useReader } from '../useReader'
import { MarginLabel } from './MarginLabel'
import { MarginNote } from './MarginNote'
import type { TurnNote } from './RtaAnnotatedText'
import styles from './RtaMargin.module.css'
import type { Look } from './RtaProps'

interface RtaMarginProps {
  pane: ReaderPane
  said: string
  passages: readonly TurnPassage[]
  notes: readonly TurnNote[]
  /** None where nothing is coded. */
  look: Look | undefined
  tabIndex: number
}

/** The codes of a turn, beside their words as far as those are found, and the notes on it. */
export function RtaMargin({ pane, said, passages, notes, look, tabIndex }: RtaMarginProps) {
  // A turn that has only notes reads an empty filter whatever the reader's filter is, so a change
  // of filter doesn't concern it.
  const filter = useReader(pane, (state) => (passages.length > 0 ? state.filter : ''))
  // Only a plain false from isFresh hides a label. Where there is no isFresh, the result is
  // undefined and the code is shown.
  const isShown = (extractId: string, codeId: string) =>
    (!filter || codeId === filter) && look?.isFresh?.(extractId, codeId) !== false
  return (
    <div data-margin-column="" className={styles.margin}>
      {look &&
        look.marks.style !== 'hidden' &&
        passages.flatMap(({ extract, span }) =>
          extract.code_ids.map(
            (codeId) =>
              span &&
              isShown(extract.id, codeId) && (
                <MarginLabel
                  key={`${extract.id}:${codeId}`}
                  pane={pane}
                  extract={extract}
                  about={onWords(said, span)}
                  codeId={codeId}
                  colour={look.tones.ofCode(codeId)}
                  tabIndex={tabIndex}
                />
              ),
          ),
        )}
      {notes.map((note) => (
        <MarginNote
          key={note.id}
          pane={pane}
          note={note}
          about={onWords(said, note.span)}
          tabIndex={tabIndex}
        />
      ))}
    </div>
  )
}
