import { useRef } from 'react'
import { useOutsidePress } from '../../frame/menus/useOutsidePress'
import { ComposerField } from './ComposerField'
import { closeComposer } from './composing'
import margins from './Margins.module.css'
import type { Page, PageComposer } from './Page'
import styles from './StatementLine.module.css'
import { useComposer } from './useComposer'

interface StatementLineProps {
  page: Page
  composer: PageComposer
  /** The participant's name; can be empty. */
  who: string
}

/** Where a new statement is written: in the margin, beside its words, so that it stands where it will stay. */
export function StatementLine({ page, composer, who }: StatementLineProps) {
  const { error } = useComposer(page, composer)
  const line = useRef<HTMLDivElement>(null)
  useOutsidePress(true, line, line, () => closeComposer(page, 'outside'))
  const label = `Experiential statement on ${composer.whole ? 'the whole answer' : 'these words'}`
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
    <div
      ref={line}
      role="group"
      aria-label={label}
      data-margin-key="writing"
      data-kind="statement"
      data-from={composer.whole ? undefined : composer.start}
      data-ipa-composer="statement"
      className={`${margins.item} ${styles.line}`}
      onKeyDown={(event) => {
        if (event.key !== 'Escape') return
        event.preventDefault()
        event.stopPropagation()
        closeComposer(page, 'escape')
      }}
    >
      <ComposerField
        page={page}
        composer={composer}
        label={label}
        placeholder={`What ${who ? `is ${who}` : 'are they'} living through here?`}
      />
      {error ? (
        <span role="alert">{error}</span>
      ) : (
        <small aria-hidden="true">↵ keep · ⇧↵ another line · esc leave</small>
      )}
    </div>
  )
}
