import type { MouseEvent, RefObject } from 'react'
import { NOTE_KIND_KEY, NOTE_KIND_LABEL, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import { RtaSelectionTools } from '../../coding/RtaSelectionTools'
import styles from './ChosenTools.module.css'
import { clearChosen } from './choosing'
import { openComposer, wordsIn } from './composing'
import { type Page, usePage } from './Page'
import { annotateChosen, openMoreMenu } from './wordsMenus'

interface ChosenToolsProps {
  page: Page
  root: RefObject<HTMLElement | null>
  /** Changes with whatever moves the text. */
  layout: string
}

const under = ({ currentTarget }: MouseEvent) => currentTarget.getBoundingClientRect()

/** What can be written on the chosen words. */
export function ChosenTools({ page, root, layout }: ChosenToolsProps) {
  const chosen = usePage(page, (state) => state.chosen)
  if (!chosen) return null
  const { turnId, start, end } = chosen
  const words = wordsIn(chosen, turnId)
  return (
    <RtaSelectionTools
      root={root}
      watch={`${turnId}:${start}-${end} ${layout}`}
      prefer="below"
      label="Chosen words"
    >
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields. */}
      <span role="group" aria-label="Note" className={styles.kinds}>
        <small aria-hidden="true">Note</small>
        {NOTE_KINDS.map((noteKind) => {
          const [label, key] = [NOTE_KIND_LABEL[noteKind], NOTE_KIND_KEY[noteKind]]
          return (
            <button
              key={noteKind}
              type="button"
              data-note-kind={noteKind}
              aria-label={`${label} note on these words`}
              aria-keyshortcuts={key}
              title={`${label} note (${key})`}
              onClick={() => openComposer(page, 'note', turnId, words, { noteKind })}
            >
              {label}
            </button>
          )
        })}
      </span>
      <button
        type="button"
        aria-label="Statement on these words"
        aria-keyshortcuts="S"
        title="Statement (S)"
        onClick={() => openComposer(page, 'statement', turnId, words)}
      >
        Statement
      </button>
      <button
        type="button"
        aria-label="Save these words as a quotation"
        aria-keyshortcuts="Q"
        title="Quotation (Q)"
        onClick={(event) => annotateChosen(page, 'quote_bank', under(event))}
      >
        Quotation
      </button>
      <button
        type="button"
        aria-haspopup="menu"
        onClick={(event) => openMoreMenu(page, under(event))}
      >
        More ›
      </button>
      <button
        type="button"
        aria-label="Clear selection"
        title="Clear selection (esc)"
        onClick={() => clearChosen(page)}
      >
        ×
      </button>
    </RtaSelectionTools>
  )
}
