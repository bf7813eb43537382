/*
 * Draws the notebook for one scope at a time: a free text, prompts to write about, and the notes
 * on single passages. It keeps nothing of the journal itself. Edits go out through `change`, the
 * scope through `setScope`, and a note's way back to its words through `openAnchor`, so the owner
 * decides where they are stored and shown.
 */
import { useState } from 'react'
import type { FamiliarisationJournal } from '../../../shared/studio/methodWorkspace'
import { PassageNote } from '../../coding/PassageNote'
import { type JournalChange, type JournalScope, removeNote } from '../../coding/useJournals'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import { Toggles } from '../../frame/controls/Toggles'
import text from '../../frame/controls/text.module.css'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { Field } from '../../studio/Field'
import type { EditOptions } from '../../studio/WorkspaceController'
import styles from './RtaNotebook.module.css'

/**
 * Typed as a record of the scopes, so that a new scope won't compile without its label.
 */
const SCOPES: Record<JournalScope, string> = { source: 'This interview', dataset: 'Whole study' }

/** It can be undone by itself. */
export const REMOVING = { label: 'Remove reading note', isStep: true }

const PROMPTS = [
  'What tensions or surprises are you noticing?',
  'What context matters to this account?',
  'What reactions or assumptions do you bring?',
  'What ideas might you revisit?',
]

interface RtaNotebookProps {
  /** Of the current scope. */
  journal: FamiliarisationJournal
  /**
   * Takes a function from the present journal to the next, not a finished journal.
   */
  change: (change: JournalChange, options?: EditOptions) => void
  scope: JournalScope
  setScope: (scope: JournalScope) => void
  /** Leads back to the words that a note is about. */
  openAnchor: (segmentId: string, noteId: string) => void
}

/** The researcher's notebook, beside the interview. */
export function RtaNotebook({ journal, change, scope, setScope, openAnchor }: RtaNotebookProps) {
  // The index of the prompt shown. It wraps around: with four prompts, (3 + 1) % 4 leads back to
  // 0. It isn't stored, and begins at 0 whenever the notebook is mounted.
  const [prompt, setPrompt] = useState(0)
  const steady = useSteadyFocus<HTMLElement>()
  // The text field spreads the journal as it is when the change is applied, so that typing keeps
  // the observations. Removing a note passes `REMOVING`, which makes it a step of its own for
  // Undo. A note without a segment opens with an empty segment id.
  return (
    <section {...steady} aria-label="Notebook" className={styles.notebook}>
      <h2 className={text.forSpeech}>Notebook</h2>
      <Toggles label="Journal scope" names={SCOPES} value={scope} onChoose={setScope} />
      <Field
        label={scope === 'source' ? 'Reading notes and questions' : 'Dataset reflections'}
        placeholder="Start writing here. What stands out or needs another reading?"
        value={journal.text}
        change={(words) => change((now) => ({ ...now, text: words }))}
      />
      <Fold title="Reading prompts">
        <p aria-live="polite">{PROMPTS[prompt]}</p>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => setPrompt((prompt + 1) % PROMPTS.length)}
        >
          Another prompt
        </button>
      </Fold>
      {journal.observations.map((note) => (
        <PassageNote
          key={note.id}
          note={note}
          placeholder="An observation or question, distinct from a code."
          unwritten="No words yet."
          change={change}
          onRemove={() => change(removeNote(note.id), REMOVING)}
          openAnchor={({ id, segmentId = '' }) => openAnchor(segmentId, id)}
        />
      ))}
    </section>
  )
}
