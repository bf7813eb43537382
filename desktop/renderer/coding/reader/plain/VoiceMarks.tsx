/*
 * Shows the passages marked for voice as cards, each with its note and a button that takes the
 * mark away, as long as no filter is set.
 */
import { removeVoiceMark } from '../codingActions'
import { PassageCard } from '../PassageCard'
import cards from '../PassageCard.module.css'
import type { ReaderProps } from '../ReaderProps'
import { useReader } from '../useReader'
import styles from './PlainSide.module.css'

/** Where the telling itself was marked. */
export function VoiceMarks({ pane, material }: ReaderProps) {
  const filter = useReader(pane, (state) => state.filter)
  // While this is set, the buttons of all cards are disabled, not just the one that was pressed.
  const isCoding = useReader(pane, (state) => state.isCoding)
  // The heading goes together with the cards, so that no empty section is left.
  if (filter || material.voices.length === 0) return null
  return (
    <section className={styles.part}>
      <h2>Voice</h2>
      {material.voices.map((extract) => (
        <PassageCard
          key={extract.id}
          pane={pane}
          extract={extract}
          label="Show voice passage in context"
        >
          <p>{extract.note_text}</p>
          <button
            type="button"
            className={cards.action}
            disabled={isCoding}
            onClick={() => removeVoiceMark(pane, extract.id)}
          >
            Remove voice mark
          </button>
        </PassageCard>
      ))}
    </section>
  )
}
