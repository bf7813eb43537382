/*
 * Draws one code as a list item that is either a button or a rename field, with a panel below it
 * while the code is open. What is lit, open, spoken or just applied is kept in the pane and read
 * back through useReader; whether the row is being renamed is its own state. So the row also
 * lights up when something else sets a glow with its code's id. The pane holds a single openCode,
 * so opening one code closes another.
 */
import { memo, useState } from 'react'
import type { Annotation } from '../../../../shared/coding/annotations'
import type { Code } from '../../../../shared/coding/codes'
import type { IsFresh } from '../../../../shared/coding/freshCodes'
import { InlineEdit } from '../../../frame/controls/InlineEdit'
import text from '../../../frame/controls/text.module.css'
import { firstClick } from '../../../frame/firstClick'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { CodeDot } from '../../CodeDot'
import { renameCode } from '../codingActions'
import type { ReaderPane } from '../ReaderPane'
import { useReader } from '../useReader'
import styles from './CodeBankRow.module.css'
import { OpenCode } from './OpenCode'

interface CodeBankRowProps {
  pane: ReaderPane
  code: Code
  colour: string
  /** While earlier codes rest. */
  isFresh: IsFresh | undefined
  /** Its passages in this interview. */
  linked: readonly Annotation[]
  /** How many there are in the study. */
  total: number
}

/** One code. Pointing at it lights up its words in the text. */
export const CodeBankRow = memo(function CodeBankRow(props: CodeBankRowProps) {
  const { pane, code, colour, isFresh, linked, total } = props
  const { id, name } = code
  // Renaming hides the panel but leaves openCode alone, so a row that was open shows its panel
  // again after saving or cancelling.
  const [isRenaming, setRenaming] = useState(false)
  const isOpen = useReader(pane, (state) => state.openCode === id)
  const isLit = useReader(pane, ({ glow }) => glow?.codeId === id)
  // Without isFresh the optional call gives undefined, which is not false, so any linked passage
  // being spoken counts. With it, a passage for which it returns false leaves the row unlit.
  const isSpoken = useReader(
    pane,
    ({ spoken }) =>
      spoken !== '' &&
      linked.some((extract) => extract.id === spoken) &&
      isFresh?.(spoken, id) !== false,
  )
  const isAdded = useReader(pane, ({ applied }) => applied?.codeId === id)
  const steady = useSteadyFocus<HTMLLIElement>()

  const light = () => pane.set({ glow: { codeId: id } })
  const dim = () => pane.set({ glow: undefined })
  // Reads isOpen from the latest render. On a closed row the first click opens it, the row renders
  // again, and the double click's own call then closes it.
  const toggle = () => pane.set({ openCode: isOpen ? '' : id })
  return (
    <li
      ref={steady.ref}
      data-lit={isLit || isSpoken || undefined}
      data-added={isAdded || undefined}
      className={styles.code}
      onPointerEnter={light}
      onPointerLeave={dim}
      onFocus={steady.onFocus}
      // Before what is inside it, which may light up less.
      onFocusCapture={light}
      onBlur={(event) => {
        steady.onBlur(event)
        // React's blur bubbles, so moves between controls inside the row arrive here too and must
        // not dim it. When the focus goes nowhere relatedTarget is null, contains gives false, and
        // the row dims.
        if (!event.currentTarget.contains(event.relatedTarget)) dim()
      }}
    >
      {isRenaming ? (
        <div className={styles.name}>
          <CodeDot colour={colour} />
          <InlineEdit
            autoFocus
            label={`Rename ${name}`}
            value={name}
            onSave={(next) => {
              setRenaming(false)
              void renameCode(pane, id, next)
            }}
            onCancel={() => setRenaming(false)}
          />
        </div>
      ) : (
        <button
          type="button"
          title="Double-click to rename"
          aria-expanded={isOpen}
          className={styles.name}
          onClick={firstClick(toggle)}
          onDoubleClick={() => {
            // It takes back what the first click did.
            toggle()
            setRenaming(true)
          }}
        >
          <CodeDot colour={colour} />
          <span className={text.twoLines}>{name}</span>
          {!isOpen && <span className={text.quiet}>{total}</span>}
        </button>
      )}
      {isOpen && !isRenaming && (
        <OpenCode
          pane={pane}
          code={code}
          linked={linked}
          total={total}
          onRename={() => setRenaming(true)}
        />
      )}
    </li>
  )
})
