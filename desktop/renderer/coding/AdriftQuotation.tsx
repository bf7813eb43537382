/*
 * Shows the saved words of an annotation whose quotation can no longer be pointed out in the
 * interview. If a turn stands in its place, the researcher is asked to select the current wording,
 * or can hand the whole turn to the repair as a range from 0 to its length: “By the sea.” gives 0
 * to 11. That only makes a choice, and the button goes away while one is held.
 */
import type { Annotation } from '../../shared/coding/annotations'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import buttons from '../frame/controls/buttons.module.css'
import text from '../frame/controls/text.module.css'
import { languageOf } from '../study/languageOf'
import styles from './CaseEvidence.module.css'
import type { SourceRepair } from './useSourceRepair'

interface AdriftQuotationProps {
  annotation: Annotation
  /** What stands where the words were. */
  turn: TranscriptSegment | undefined
  repair: SourceRepair
}

/** Words that the interview no longer has where they were saved. */
export const AdriftQuotation = ({ annotation, turn, repair }: AdriftQuotationProps) => (
  <div className={styles.adrift}>
    <h4 className={text.small}>Saved quotation</h4>
    <blockquote lang={languageOf(annotation)} className={styles.saved}>
      “{annotation.quote}”
    </blockquote>
    {turn && (
      <p>
        Select its current wording below. Your statement, codes and theme links will stay attached.
      </p>
    )}
    {turn?.text && !repair.choice && (
      <button
        type="button"
        className={buttons.button}
        onClick={() =>
          repair.choose({
            segmentId: turn.id,
            start: 0,
            end: turn.text.length,
            quote: turn.text,
          })
        }
      >
        Use this whole passage…
      </button>
    )}
  </div>
)
