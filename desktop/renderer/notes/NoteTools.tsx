import type { ReactNode, RefObject } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { pressRowKey } from '../frame/menus/pressMenuKey'
import styles from './NoteTools.module.css'

interface Mark {
  label: string
  sign: ReactNode
  before: string
  after?: string
  /** Stands for the words when none are selected. */
  placeholder: string
}

const MARKS: Mark[] = [
  { label: 'Heading', sign: 'H', before: '\n## ', placeholder: 'Heading' },
  { label: 'Bullet point', sign: '•', before: '\n- ', placeholder: 'point' },
  { label: 'Bold', sign: <b>B</b>, before: '**', after: '**', placeholder: 'bold' },
  {
    label: 'Quote block',
    sign: <Icon name="quote" />,
    before: '\n> ',
    placeholder: 'quotation',
  },
  {
    label: 'Link to another note',
    sign: '[[ ]]',
    before: '[[',
    after: ']]',
    placeholder: 'note name',
  },
  { label: 'Tag', sign: '#', before: '#', placeholder: 'tag' },
]

/** Puts a mark around what is selected, as if it were typed, so that undo knows of it. The words end selected. */
function insertAround(field: HTMLTextAreaElement, { before, after = '', placeholder }: Mark): void {
  const { value, selectionStart, selectionEnd } = field
  const words = value.slice(selectionStart, selectionEnd) || placeholder
  field.focus()
  document.execCommand('insertText', false, before + words + after)
  const start = selectionStart + before.length
  field.setSelectionRange(start, start + words.length)
}

interface NoteToolsProps {
  field: RefObject<HTMLTextAreaElement | null>
  hint: string
}

export const NoteTools = ({ field, hint }: NoteToolsProps) => (
  <div role="toolbar" aria-label="Marks" className={styles.tools} onKeyDown={pressRowKey}>
    {MARKS.map((mark, index) => (
      <button
        key={mark.label}
        type="button"
        tabIndex={index === 0 ? 0 : -1}
        aria-label={mark.label}
        title={mark.label}
        className={buttons.icon}
        onClick={() => field.current && insertAround(field.current, mark)}
      >
        {mark.sign}
      </button>
    ))}
    <p>{hint}</p>
  </div>
)
