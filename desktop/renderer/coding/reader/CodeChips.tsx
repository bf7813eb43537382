/*
 * Draws a passage's codes as chips, in the order of the extract's own `code_ids`. Names and
 * colours are looked up by id; a drag carries the id away, and the button hands it to
 * `takeCodeOff` together with the passage's id.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import type { CodeTones } from '../../../shared/coding/codeTones'
import text from '../../frame/controls/text.module.css'
import { nameCarried } from '../../frame/drags/DragPreview'
import { firstClick } from '../../frame/firstClick'
import { recordIn } from '../../study/recordIn'
import { CodeDot } from '../CodeDot'
import styles from './CodeChips.module.css'
import { CODES_DRAG, takeCodeOff } from './codingActions'
import type { ReaderPane } from './ReaderPane'

interface CodeChipsProps {
  pane: ReaderPane
  extract: Annotation
  codes: readonly Code[]
  /** With their colours. */
  tones?: CodeTones
}

/** The codes on a passage: each can be taken off it, or dragged onto a turn. */
export const CodeChips = ({ pane, extract, codes, tones }: CodeChipsProps) => (
  <ul className={styles.codes}>
    {extract.code_ids.map((codeId) => {
      // A code that is on the passage but not among `codes` has no name here. Its chip still shows
      // and its button still works, because removal goes by id.
      const name = recordIn(codes, codeId)?.name
      const where = pane.host.rta ? 'this passage' : 'passage'
      return (
        <li
          key={codeId}
          draggable
          onDragStart={({ dataTransfer }) => {
            // The payload is a JSON list though it holds one id, and it can be written only while
            // the drag starts.
            dataTransfer.setData(CODES_DRAG, JSON.stringify([codeId]))
            nameCarried(dataTransfer, name ?? '')
          }}
        >
          {tones && <CodeDot colour={tones.ofCode(codeId)} />}
          <span title={name} className={text.twoLines}>
            {name ?? 'Unavailable code'}
          </span>
          <button
            type="button"
            aria-label={`Remove ${name ?? 'code'} from ${where}`}
            onClick={firstClick(() => takeCodeOff(pane, extract.id, codeId))}
          >
            ×
          </button>
        </li>
      )
    })}
  </ul>
)
