/*
 * Shows a code on a passage as a dialog, where it can be renamed, recoloured, opened or taken off.
 * The label passes in the reasons, and the menu strips them from the memo so that they are not
 * shown twice. A new name is drafted in Renaming and comes back trimmed. There are two ways out:
 * onLeave returns the focus to the label, while onClose leaves the focus for the menu to place,
 * which removal needs.
 */
import { type FormEvent, type Ref, useEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import type { Annotation } from '../../../../shared/coding/annotations'
import { memoWithoutReasons } from '../../../../shared/coding/codeReasons'
import type { Code } from '../../../../shared/coding/codes'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'
import text from '../../../frame/controls/text.module.css'
import { recordIn } from '../../../study/recordIn'
import { useCodes } from '../../../study/useStored'
import { CodeDot } from '../../CodeDot'
import { CodeSwatches } from '../../CodeSwatches'
import { recolourCode, renameCode, takeCodeOff } from '../codingActions'
import { wordsOf } from '../drawnTurns'
import type { ReaderPane } from '../ReaderPane'
import styles from './MarginLabelMenu.module.css'

interface MarginLabelMenuProps {
  ref: Ref<HTMLDivElement>
  pane: ReaderPane
  extract: Annotation
  codeId: string
  /**
   * Each text is also its paragraph's React key, so it should occur once in the list.
   */
  reasons: readonly string[]
  /** Names of themes. */
  quotedIn: string
  colour: string
  onClose: () => void
  /** The focus goes back to the label. */
  onLeave: () => void
}

/** What is known of a code on a passage, and what can be done with it there. */
export function MarginLabelMenu(props: MarginLabelMenuProps) {
  const { ref, pane, extract, codeId, reasons, quotedIn, colour, onClose, onLeave } = props
  // Until the codes are there the list is empty and no code is found. The menu then shows the
  // fallback name and leaves out renaming, opening and colours, but removal needs just the ids and
  // stays.
  const codes = useCodes(pane.host.project.id).value ?? []
  const code = recordIn(codes, codeId)
  const memo = memoWithoutReasons(extract.memo, codes)
  const [isRenaming, setRenaming] = useState(false)
  const rename = useRef<HTMLButtonElement>(null)
  const name = code?.name ?? 'Unavailable code'

  // The label goes away with its code, so the focus can't return to it and is sent to the words of
  // the passage's turn. That happens without waiting for takeCodeOff. If no turn is found, the
  // focus is not moved.
  function remove() {
    onClose()
    void takeCodeOff(pane, extract.id, codeId)
    const turn = pane.material.turnOf(extract)
    if (turn) wordsOf(pane, turn.id)?.focus({ preventScroll: true })
  }
  return (
    <div
      ref={ref}
      role="dialog"
      aria-label={`Code: ${name}`}
      data-rta-label-menu=""
      className={styles.menu}
    >
      {isRenaming && code ? (
        <Renaming
          code={code}
          onCancel={() => {
            // The Rename button is not mounted while the form shows. Without flushSync the ref
            // would still be null on the next line and the focus would have nowhere to go.
            flushSync(() => setRenaming(false))
            rename.current?.focus({ preventScroll: true })
          }}
          onRename={(next) => {
            onLeave()
            // A blank or unchanged name closes the menu and changes nothing. With a code called
            // "Trust", typing " Trust " is trimmed to the same name, so renameCode is not called.
            if (next && next !== name) void renameCode(pane, codeId, next)
          }}
        />
      ) : (
        <p className={styles.name}>
          <CodeDot colour={colour} />
          <strong>{name}</strong>
        </p>
      )}
      {reasons.map((reason) => (
        <p key={reason}>
          <span className={text.quiet}>because</span> {reason}
        </p>
      ))}
      {memo && (
        <p className={styles.memo}>
          <span className={text.small}>Memo on this passage</span>
          {memo}
        </p>
      )}
      {quotedIn && <p className={text.small}>Quoted in {quotedIn}</p>}
      {code && !isRenaming && (
        <div className={styles.actions}>
          <button
            type="button"
            className={buttons.quiet}
            onClick={() => {
              onLeave()
              pane.host.rta?.openCollection(codeId)
            }}
          >
            Open code
          </button>
          <button
            ref={rename}
            type="button"
            className={buttons.quiet}
            onClick={() => setRenaming(true)}
          >
            Rename
          </button>
        </div>
      )}
      {code && (
        <CodeSwatches
          label="Code colour"
          code={code}
          onChoose={(next) => recolourCode(pane, codeId, next)}
        />
      )}
      <div className={styles.actions}>
        <button type="button" className={buttons.quiet} onClick={remove}>
          Remove from this passage
        </button>
      </div>
    </div>
  )
}

interface RenamingProps {
  code: Code
  onRename: (name: string) => void
  onCancel: () => void
}

function Renaming({ code, onRename, onCancel }: RenamingProps) {
  // A draft taken once on mounting; a later change to the code's name does not reach it.
  const [name, setName] = useState(code.name)
  const field = useRef<HTMLInputElement>(null)
  // Runs once, so the old name can be typed over. Selecting again on later renders would make each
  // letter replace the ones before it.
  useEffect(() => field.current?.select(), [])
  function submit(event: FormEvent) {
    // Keeps the browser from submitting the form itself, which would load the page anew.
    event.preventDefault()
    onRename(name.trim())
  }
  return (
    <form className={fields.row} onSubmit={submit}>
      <input
        ref={field}
        aria-label="Code name"
        autoComplete="off"
        className={fields.field}
        value={name}
        onChange={({ target }) => setName(target.value)}
      />
      <button type="submit" className={buttons.button}>
        Rename
      </button>
      <button type="button" className={buttons.quiet} onClick={onCancel}>
        Cancel
      </button>
    </form>
  )
}
