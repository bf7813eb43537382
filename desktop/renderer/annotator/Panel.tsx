import { type ReactNode, type SyntheticEvent, useId, useLayoutEffect, useRef } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import fields from '../frame/controls/fields.module.css'
import { wrapTab } from '../frame/controlsIn'
import { takesTyping } from '../frame/takesTyping'
import type { AnnotatorTarget } from './AnnotatorTarget'
import styles from './Panel.module.css'
import { Surface } from './Surface'

interface PanelProps {
  target: AnnotatorTarget
  label: string
  isWide?: boolean
  failure: string | undefined
  /** Something else was asked for while this is being written. */
  isWaitedFor: boolean
  isSaving: boolean
  /** It comes back by itself, perhaps while one writes elsewhere. */
  isBack: boolean
  onSave: () => void
  onCancel: () => void
  /** Is given the id that the field named by the label takes. */
  children: (fieldId: string) => ReactNode
}

/** The chosen words, what is to be said about them, and Save. */
export function Panel({ target, label, isWide, failure, isBack, children, ...props }: PanelProps) {
  const panel = useRef<HTMLDivElement>(null)
  const fieldId = useId()

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when it opens.
  useLayoutEffect(() => {
    if (isBack && takesTyping(document.activeElement)) return
    const find = (selector: string) => panel.current?.querySelector<HTMLElement>(selector)
    const start = find('input, textarea') ?? find('[type="submit"]')
    start?.focus({ preventScroll: true })
  }, [])

  function submit(event: SyntheticEvent) {
    event.preventDefault()
    props.onSave()
  }

  return (
    <Surface
      ref={panel}
      at={target}
      role="dialog"
      aria-label={`Annotate turn ${target.segment.line_number}`}
      className={isWide ? styles.wide : styles.panel}
      onKeyDown={(event) => {
        wrapTab(event, panel.current)
        const { key, metaKey, ctrlKey, target } = event
        // In a field of one row, and on a button, Enter does what it always does.
        const isWriting = target instanceof HTMLTextAreaElement
        if (isWriting && key === 'Enter' && (metaKey || ctrlKey)) submit(event)
      }}
    >
      <blockquote className={styles.words}>{target.quote}</blockquote>
      <form className={styles.form} onSubmit={submit}>
        <label htmlFor={fieldId} className={fields.label}>
          {label}
        </label>
        {children(fieldId)}
        <Failure error={failure} />
        {props.isWaitedFor && <p role="status">Save or cancel this first.</p>}
        <div className={styles.buttons} aria-busy={props.isSaving}>
          <button type="submit" className={buttons.primary}>
            Save
          </button>
          <button type="button" className={buttons.quiet} onClick={props.onCancel}>
            Cancel
          </button>
        </div>
      </form>
    </Surface>
  )
}
