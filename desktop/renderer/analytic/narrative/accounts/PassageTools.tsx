import type { Annotation } from '../../../../shared/coding/annotations'
import buttons from '../../../frame/controls/buttons.module.css'
import styles from './PassageTools.module.css'
import type { AccountDesk } from './useAccountDesk'

/** Words of a passage that name the episode which begins with it. */
const NAMED = 6

interface PassageToolsProps {
  passage: Annotation
  desk: AccountDesk
  /** The account in hand doesn't draw on its interview. */
  isOutside: boolean | undefined
}

/** The ways from a marked passage into an episode. */
export function PassageTools({ passage, desk, isOutside }: PassageToolsProps) {
  const { target, episode, setPicked, link, addEpisode } = desk
  const { id, quote } = passage
  const isLinked = episode?.evidenceIds.includes(id)
  const name = firstWords(quote)
  const isJustBegun = isLinked && episode?.evidenceIds.length === 1 && episode.name === name
  return (
    <>
      <label className={styles.pick}>
        <input
          type="checkbox"
          aria-label={`Select passage: ${quote.slice(0, 60)}`}
          checked={desk.picked.includes(id)}
          disabled={isOutside}
          onChange={({ target: { checked } }) =>
            setPicked((picked) => [...picked.filter((one) => one !== id), ...(checked ? [id] : [])])
          }
        />
        Select this passage
      </label>
      {episode && !isOutside && (
        <button
          type="button"
          aria-label={isLinked ? `Linked to ${episode.name}` : `Add passage to ${episode.name}`}
          title={isLinked ? undefined : `Add to ${episode.name}`}
          className={buttons.button}
          aria-disabled={isLinked}
          onClick={() => !isLinked && link([id])}
        >
          {isLinked ? 'Linked' : '+'}
        </button>
      )}
      {target && !isOutside && (
        <button
          type="button"
          className={buttons.button}
          // Pressed once more, as by the spaces of a name that is typed at once, it would begin the same again.
          aria-disabled={isJustBegun}
          onClick={() => !isJustBegun && addEpisode(target.id, name, [id])}
        >
          New episode from this passage
        </button>
      )}
    </>
  )
}

const firstWords = (quote: string): string => quote.trim().split(/\s+/).slice(0, NAMED).join(' ')
