/*
 * Lists the passages that have a note or a memo but no code, with a field for each text. What is
 * being typed is held in `passageTexts`, outside the components, and is shown in place of the
 * stored text while it is there. Which fields appear is decided from the extract alone, not from
 * what is being typed.
 */
import { useSyncExternalStore } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { isNoteKind } from '../../../shared/coding/noteFields'
import text from '../../frame/controls/text.module.css'
import { Field } from '../../studio/Field'
import { whoSaysIn } from '../../study/whoSaysIn'
import { PassageCard } from './PassageCard'
import cards from './PassageCard.module.css'
import styles from './PassagesList.module.css'
import { holdText, passageTexts, type TextField, textKey } from './passageTexts'
import type { ReaderProps } from './ReaderProps'

/** What is written on a passage, where nothing else shows it. */
const textsOn = ({ code_ids, note_kind, note_text, memo }: Annotation): TextField[] => {
  // One code is enough to keep a passage off this list, even if it has a memo.
  if (code_ids.length > 0) return []
  // A note counts only with a kind that `isNoteKind` accepts and text that isn't blank; a memo
  // needs just the text.
  const hasNote = isNoteKind(note_kind) && note_text.trim() !== ''
  return [...(hasNote ? ['note_text' as const] : []), ...(memo.trim() ? ['memo' as const] : [])]
}

interface NotedPassagesProps extends ReaderProps {
  /** Among these. */
  extracts: readonly Annotation[]
}

/** Words that carry a note or a memo, and no code. */
export function NotedPassages({ pane, host, extracts }: NotedPassagesProps) {
  const noted = extracts.filter((extract) => textsOn(extract).length > 0)
  if (noted.length === 0) return null
  return (
    <section className={styles.list}>
      <header>
        <h2>Notes and memos</h2>
        <span className={text.quiet}>{noted.length}</span>
      </header>
      {noted.map((extract) => {
        const { id, transcript_id } = extract
        // Without `onOpen` the card reveals the passage in this interview. One from another
        // interview is opened through the host instead, and says whose words it holds.
        const isElsewhere = transcript_id !== host.caseId
        return (
          <PassageCard
            key={id}
            pane={pane}
            extract={extract}
            label="Show noted passage in context"
            who={isElsewhere ? whoSaysIn(host.project.transcripts, extract) : undefined}
            onOpen={isElsewhere ? () => host.openSource(extract) : undefined}
          >
            {textsOn(extract).map((field) => (
              <PassageText
                key={field}
                projectId={host.project.id}
                extract={extract}
                field={field}
              />
            ))}
          </PassageCard>
        )
      })}
    </section>
  )
}

const NAMES = { note_text: 'Note', memo: 'Memo' }

interface PassageTextProps {
  projectId: string
  extract: Annotation
  field: TextField
}

function PassageText(props: PassageTextProps) {
  const { extract, field } = props
  const key = textKey(props)
  // The snapshot is the text, not the entry around it, so React compares strings and an equal one
  // causes no new render. Without an entry, the extract's own text is shown.
  const typed = useSyncExternalStore(passageTexts.subscribe, () => passageTexts.peek(key)?.text)
  const write = (text: string) => holdText({ ...props, text })
  const store = () => void passageTexts.flush(key)
  return (
    <div className={cards.written}>
      <Field
        label={NAMES[field]}
        rows={2}
        value={typed ?? extract[field]}
        change={write}
        onBlur={store}
      />
      <button
        type="button"
        className={cards.action}
        onClick={() => {
          // The text is held before it is flushed: `flush` gets just the key, so the new text must
          // already be there.
          write('')
          store()
        }}
      >
        Remove {NAMES[field].toLowerCase()}
      </button>
    </div>
  )
}
