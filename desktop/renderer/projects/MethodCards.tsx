/*
 * Shows the methods for a new study as radio buttons on cards, those that are ready before the
 * early ones. It keeps no choice of its own: `chosen` comes from the parent and a click goes back
 * through `onChoose`, so a card stays checked only if the parent takes the choice over.
 */
import { METHOD_TYPE_LABELS } from '../../shared/study/methodTypes'
import { Section } from '../frame/controls/Section'
import styles from './MethodCards.module.css'
import { METHOD_PROFILES, NEW_PROJECT_METHODS, type NewProjectMethod } from './newProjectMethods'

/**
 * Filtering keeps the order of NEW_PROJECT_METHODS within each of the two groups.
 */
const offered = (availability: 'ready' | 'early') =>
  NEW_PROJECT_METHODS.filter((method) => METHOD_PROFILES[method].availability === availability)

interface MethodCardsProps {
  /**
   * While it is undefined no card is checked.
   */
  chosen: NewProjectMethod | undefined
  /** The project was to be created without one. */
  isMissing: boolean
  onChoose: (method: NewProjectMethod) => void
}

/**
 * Each input points to its name and its description separately; otherwise the label around it
 * would make both one long name. `isMissing || undefined` leaves the attribute out when nothing is
 * wrong.
 */
export const MethodCards = ({ chosen, isMissing, onChoose }: MethodCardsProps) => (
  <Section
    title="Method"
    hint="The method decides which analysis workspace this study uses. Choose it once: it is fixed when the project is created, and a different method needs a separate project."
  >
    <div
      role="radiogroup"
      aria-label="Method"
      aria-invalid={isMissing || undefined}
      className={styles.cards}
    >
      {[...offered('ready'), ...offered('early')].map((method) => (
        <label key={method} className={styles.card}>
          <input
            type="radio"
            name="method"
            aria-labelledby={`method-${method}`}
            aria-describedby={`method-${method}-more`}
            checked={method === chosen}
            onChange={() => onChoose(method)}
          />
          <span id={`method-${method}`} className={styles.name}>
            {METHOD_TYPE_LABELS[method]}
            {METHOD_PROFILES[method].availability === 'early' && (
              <span className={styles.tag}>Early version</span>
            )}
          </span>
          <span id={`method-${method}-more`} className={styles.description}>
            {METHOD_PROFILES[method].description}
          </span>
        </label>
      ))}
    </div>
    <p className={styles.note}>
      Early versions are usable but still growing. What each one does not yet do is stated in its
      description.
    </p>
  </Section>
)
