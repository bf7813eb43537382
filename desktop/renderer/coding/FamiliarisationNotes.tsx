import { useEffect, useRef } from 'react'
import type {
  FamiliarisationJournal,
  FamiliarisationNote,
} from '../../shared/studio/methodWorkspace'
import buttons from '../frame/controls/buttons.module.css'
import { Fold } from '../frame/controls/Fold'
import { Toggles } from '../frame/controls/Toggles'
import text from '../frame/controls/text.module.css'
import { Field } from '../studio/Field'
import styles from './FamiliarisationNotes.module.css'

const SCOPES = { source: 'This source', dataset: 'Across the dataset' }
type Scope = keyof typeof SCOPES

const PROMPTS = [
  'What tensions or surprises are you noticing?',
  'What context matters to this account?',
  'What reactions or assumptions do you bring?',
  'What early ideas might you revisit?',
]

interface FamiliarisationNotesProps {
  /** Of the current scope. */
  journal: FamiliarisationJournal
  /** Given what becomes of the journal as it then stands. */
  change: (next: (journal: FamiliarisationJournal) => FamiliarisationJournal) => void
  scope: Scope
  setScope: (scope: Scope) => void
  sourceName: string
  /** A note on a passage that was just added: it is written next. */
  newNoteId?: string
  /** Leads back to the turn that a note is about. */
  openAnchor: (segmentId: string) => void
}

/** What is thought while interviews are read for the first time. */
export function FamiliarisationNotes(props: FamiliarisationNotesProps) {
  const { journal, change, scope, setScope, sourceName, newNoteId, openAnchor } = props
  const isSource = scope === 'source'
  return (
    <section aria-label="Familiarisation journal" className={styles.journal}>
      <h2>Familiarisation journal</h2>
      <Toggles label="Journal scope" names={SCOPES} value={scope} onChoose={setScope} />
      <p className={text.quiet}>{isSource ? sourceName : 'Thinking across all sources'}</p>
      <Field
        label={isSource ? 'Reading notes and questions' : 'Dataset reflections'}
        placeholder="Start writing here. What stands out, surprises you, or needs another reading?"
        value={journal.text}
        change={(words) => change((now) => ({ ...now, text: words }))}
      />
      <Fold title="Prompts for your reading">
        <ul className={styles.prompts}>
          {PROMPTS.map((prompt) => (
            <li key={prompt}>{prompt}</li>
          ))}
        </ul>
      </Fold>
      {journal.observations.map((note) => (
        <PassageNote
          key={note.id}
          note={note}
          isNew={note.id === newNoteId}
          openAnchor={openAnchor}
          write={(words) =>
            change(({ observations, ...now }) => ({
              ...now,
              observations: observations.map((each) =>
                each.id === note.id ? { ...each, text: words } : each,
              ),
            }))
          }
          remove={() =>
            change(({ observations, ...now }) => ({
              ...now,
              observations: observations.filter(({ id }) => id !== note.id),
            }))
          }
        />
      ))}
    </section>
  )
}

interface PassageNoteProps {
  note: FamiliarisationNote
  isNew: boolean
  openAnchor: (segmentId: string) => void
  write: (text: string) => void
  remove: () => void
}

function PassageNote({ note, isNew, openAnchor, write, remove }: PassageNoteProps) {
  const { quote, segmentId = '' } = note
  const card = useRef<HTMLElement>(null)
  useEffect(() => {
    if (isNew) card.current?.querySelector('textarea')?.focus()
  }, [isNew])
  return (
    <article ref={card} className={styles.note}>
      {quote && (
        <>
          <blockquote>“{quote}”</blockquote>
          <button type="button" className={buttons.quiet} onClick={() => openAnchor(segmentId)}>
            Return to passage
          </button>
        </>
      )}
      <Field
        label="Passage note"
        rows={2}
        placeholder="Write an observation. It does not need to become a code."
        value={note.text}
        change={write}
      />
      <button type="button" className={buttons.quiet} onClick={remove}>
        Remove note
      </button>
    </article>
  )
}
