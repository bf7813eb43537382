/*
 * Offers a button for each passage in the pane's `overlapping` list, named by its codes and voice
 * note, with the picked one shown as pressed. A press picks the passage and then shows its card.
 */
import buttons from '../../../frame/controls/buttons.module.css'
import { showCard } from '../goTo'
import type { ReaderProps } from '../ReaderProps'
import { useReader } from '../useReader'
import { namesOf } from './PlainMarks'
import styles from './PlainSide.module.css'

/** The passages that lie on the same words, after those were pressed. */
export function Overlapping({ pane, material }: ReaderProps) {
  const overlapping = useReader(pane, (state) => state.overlapping)
  const picked = useReader(pane, (state) => state.picked)
  // A single passage has nothing to be told apart from, so the part appears from two on.
  if (overlapping.length < 2) return null
  const { codes, extracts } = material
  return (
    <section className={styles.part}>
      <h2>Overlapping passages</h2>
      {overlapping.map((id) => (
        <button
          key={id}
          type="button"
          aria-pressed={id === picked}
          className={buttons.button}
          onClick={() => {
            pane.set({ picked: id })
            showCard(id)
          }}
        >
          {namesOf(
            extracts.filter((extract) => extract.id === id),
            codes,
          )}
        </button>
      ))}
    </section>
  )
}
