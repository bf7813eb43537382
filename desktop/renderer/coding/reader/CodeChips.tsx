import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import { recordIn } from '../../study/recordIn'
import styles from './CodeChips.module.css'
import { CODES_DRAG, takeCodeOff } from './codingActions'
import type { ReaderPane } from './ReaderPane'

interface CodeChipsProps {
  pane: ReaderPane
  extract: Annotation
  codes: readonly Code[]
}

/** The codes on a passage: each can be taken off it, or dragged onto a turn. */
export const CodeChips = ({ pane, extract, codes }: CodeChipsProps) => (
  <ul className={styles.codes}>
    {extract.code_ids.map((codeId) => {
      const name = recordIn(codes, codeId)?.name
      const where = pane.host.rta ? 'this passage' : 'passage'
      return (
        <li
          key={codeId}
          draggable
          onDragStart={({ dataTransfer }) =>
            dataTransfer.setData(CODES_DRAG, JSON.stringify([codeId]))
          }
        >
          {name ?? 'Unavailable code'}
          <button
            type="button"
            aria-label={`Remove ${name ?? 'code'} from ${where}`}
            onClick={() => takeCodeOff(pane, extract.id, codeId)}
          >
            ×
          </button>
        </li>
      )
    })}
  </ul>
)
