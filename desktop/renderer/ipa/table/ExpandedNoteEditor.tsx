import { type ReactNode, useLayoutEffect, useRef } from 'react'
import type { ExploratoryNoteKind } from '../../../shared/coding/annotations'
import buttons from '../../frame/controls/buttons.module.css'
import { useFocusReturn } from '../../frame/dialogs/useFocusReturn'
import { Veil } from '../../frame/dialogs/Veil'
import styles from './ExpandedNoteEditor.module.css'

interface ExpandedNoteEditorProps {
  label: string
  kind: ExploratoryNoteKind
  /** What was said in the turn. */
  source: string
  value: string
  readOnly: boolean
  status: ReactNode
  onChange: (text: string) => void
  onClose: () => void
}

const TITLE = 'expanded-note-title'

/** A turn's notes of one kind, to be written at length beside its words. */
export function ExpandedNoteEditor(props: ExpandedNoteEditorProps) {
  const { label, kind, source, value, readOnly, status, onChange, onClose } = props
  const dialog = useRef<HTMLDivElement>(null)
  const field = useRef<HTMLTextAreaElement>(null)
  useFocusReturn(dialog)
  useLayoutEffect(() => {
    const { current: area } = field
    area?.focus()
    area?.setSelectionRange(area.value.length, area.value.length)
  }, [])
  return (
    <Veil onPressBeside={onClose} onEscape={onClose}>
      <div
        ref={dialog}
        role="dialog"
        aria-modal="true"
        aria-labelledby={TITLE}
        className={styles.dialog}
      >
        <h2 id={TITLE}>{label}</h2>
        <section aria-label="Source passage" className={styles.source}>
          <h3>Source passage</h3>
          {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll. */}
          <p tabIndex={0}>{source}</p>
        </section>
        <textarea
          ref={field}
          aria-label={label}
          data-note-kind={kind}
          className={styles.field}
          spellCheck
          value={value}
          readOnly={readOnly}
          onChange={({ target }) => onChange(target.value)}
        />
        <footer className={styles.foot}>
          {status}
          <button type="button" className={buttons.primary} onClick={onClose}>
            Done
          </button>
        </footer>
      </div>
    </Veil>
  )
}
