import type { Annotation } from '../../../../shared/coding/annotations'
import { SourceQuote } from '../../../coding/SourceQuote'
import buttons from '../../../frame/controls/buttons.module.css'
import text from '../../../frame/controls/text.module.css'
import { languageOf } from '../../../study/languageOf'
import { flagsOf } from '../../library/flagsOf'
import type { StudioDesk } from '../../StudioDesk'
import styles from './EvidencePanel.module.css'

interface PassageProps {
  desk: StudioDesk
  passage: Annotation
  /** How it comes to be here. */
  link?: string
  /** Where its words come from. */
  detail: string
  showSource: (passage: Annotation) => void
}

/** One passage behind a theme: what was made of it, and what was said. */
export function Passage({ desk, passage, link, detail, showSource }: PassageProps) {
  const { id, note_text, quote } = passage
  const marks = flagsOf(passage)
  return (
    <li className={styles.passage}>
      {link && <p className={text.small}>{link}</p>}
      <p className={styles.note}>{note_text || 'Linked passage'}</p>
      <SourceQuote
        quote={quote}
        lang={languageOf(passage)}
        detail={detail}
        onClick={() => showSource(passage)}
      />
      {marks.length > 0 && <p className={text.small}>{marks.join(' · ')}</p>}
      <button
        type="button"
        className={`${buttons.quiet} ${styles.review}`}
        onClick={() => desk.select({ kind: 'quote', id })}
      >
        Review quotation and flags
      </button>
    </li>
  )
}
