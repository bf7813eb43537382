import { EmptyState } from '../../frame/controls/EmptyState'
import card from '../cards/RecordCard.module.css'
import { Meaning } from './CodeCard'
import styles from './NoCodes.module.css'

/** What a codebook is for, and what will stand in it. */
export const NoCodes = () => (
  <>
    <EmptyState title="Codes are reusable labels for important ideas in your transcripts.">
      Highlight a passage in a transcript and choose “Add code”, or create a code manually above.
      Definitions live here; every coded extract stays linked to them, so renaming is always safe.
    </EmptyState>
    <div aria-hidden="true" className={styles.example}>
      <div className={card.head}>
        <span className={styles.dot} />
        <span className={card.name}>
          imposter feelings <small>(example)</small>
        </span>
        <span className={card.facts}>
          <span className={styles.theme}>Becoming a researcher</span>3 passages
        </span>
      </div>
      <Meaning
        short_definition="Feeling out of place or expecting to be exposed as inadequate."
        example_quote="I kept waiting for someone to notice I didn't."
      />
    </div>
  </>
)
