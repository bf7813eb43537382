import type {
  FamiliarisationJournal,
  FamiliarisationNote,
} from '../../shared/studio/methodWorkspace'
import { Fold } from '../frame/controls/Fold'
import { Toggles } from '../frame/controls/Toggles'
import text from '../frame/controls/text.module.css'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { Field } from '../studio/Field'
import type { EditOptions } from '../studio/WorkspaceController'
import styles from './FamiliarisationNotes.module.css'
import { PassageNote } from './PassageNote'
import { type JournalChange, type JournalScope, removeNote } from './useJournals'

const SCOPES: Record<JournalScope, string> = {
  source: 'This source',
  dataset: 'Across the dataset',
}

const PROMPTS = [
  'What tensions or surprises are you noticing?',
  'What context matters to this account?',
  'What reactions or assumptions do you bring?',
  'What early ideas might you revisit?',
]

interface FamiliarisationNotesProps {
  /** Of the current scope. */
  journal: FamiliarisationJournal
  change: (change: JournalChange, options?: EditOptions) => void
  scope: JournalScope
  setScope: (scope: JournalScope) => void
  sourceName: string
  /** A note on a passage that was just added: it is written next. */
  newNoteId?: string
  /** Leads back to the turn that a note is about. */
  openAnchor: (note: FamiliarisationNote) => void
}

/** What is thought while interviews are read for the first time. */
export function FamiliarisationNotes(props: FamiliarisationNotesProps) {
  const { journal, change, scope, setScope, sourceName, newNoteId, openAnchor } = props
  const isSource = scope === 'source'
  const steady = useSteadyFocus<HTMLElement>()
  return (
    <section {...steady} aria-label="Familiarisation journal" className={styles.journal}>
      <h2>Familiarisation journal</h2>
      <Toggles label="Journal scope" names={SCOPES} value={scope} onChoose={setScope} />
      <p className={`${text.quiet} ${text.twoLines}`} title={isSource ? sourceName : undefined}>
        {isSource ? sourceName : 'Thinking across all sources'}
      </p>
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
          placeholder="Write an observation. It does not need to become a code."
          // One that comes back with its words, as after a redo, takes the focus from nobody.
          isNew={note.id === newNoteId && note.text === ''}
          change={change}
          // Undoing that takes none of the words along that were typed just before.
          onRemove={() => change(removeNote(note.id), { isStep: true })}
          openAnchor={openAnchor}
        />
      ))}
    </section>
  )
}
