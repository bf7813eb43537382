/*
 * Shows two kinds of writing that are kept in different ways. The question and position belong to
 * the study context: `StudyFraming` reads and saves them through a draft that other screens use
 * too. The working statements belong to the analysis: they arrive as `value`, and each edit goes
 * up through `change` as a whole new orientation. Nothing typed there is held here, so the parent
 * has to pass the new value back for the words to appear.
 */
import { Link } from 'react-router'
import type { ReflexiveOrientation } from '../../shared/reflexive/reflexiveState'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { Fold } from '../frame/controls/Fold'
import text from '../frame/controls/text.module.css'
import { useStudyContextDraft } from '../records/studyContextSaves'
import { Field } from '../studio/Field'
import { ReadState } from '../study/ReadState'
import styles from './Orientation.module.css'

/**
 * Each name is both the key read from the context and the key sent to `edit`, so it has to match
 * the record's field exactly. `as const` keeps the names literal, which lets `context[name]` be
 * type-checked.
 */
const CONTEXT = [
  ['research_question', 'Research question'],
  ['epistemology', 'Theoretical perspective'],
  ['positionality', 'Researcher position'],
] as const

/**
 * Key in the orientation, label, and the question shown as placeholder, in the order of the
 * screen. The label is used twice: as the title of the fold and, hidden, as the name of the field
 * inside it.
 */
const STATEMENTS = [
  [
    'relevance',
    'Relevant material',
    'What are you attending to, and what falls outside the current question?',
  ],
  [
    'induction',
    'Role of existing ideas',
    'How are the data and existing concepts informing your coding?',
  ],
  [
    'meaning',
    'Attention to meaning',
    'How are you attending to explicit meanings, underlying assumptions, or both?',
  ],
  [
    'approach',
    'Analytic approach',
    'How are you relating accounts of experience to their social and cultural context?',
  ],
  [
    'assumptions',
    'Initial assumptions',
    'What do you expect, and what might challenge that expectation?',
  ],
  [
    'tools',
    'Use of digital tools',
    'Record your use of transcription or other tools, and decisions about their role.',
  ],
] as const

interface OrientationProps {
  projectId: string
  /**
   * Each edit copies this and replaces one key: with `{ relevance: 'a', tools: 'b' }`, typing `c`
   * under tools gives `{ relevance: 'a', tools: 'c' }`. An outdated value would therefore bring
   * back old words in the other statements.
   */
  value: ReflexiveOrientation
  /** Given the whole of it after one statement changed. */
  change: (orientation: ReflexiveOrientation) => void
}

/** What frames a reflexive analysis: the question and position of the study, and working statements. */
export const Orientation = ({ projectId, value, change }: OrientationProps) => (
  <div className={styles.orientation}>
    <StudyFraming projectId={projectId} />
    <section aria-labelledby="analytic-orientation" className={styles.part}>
      <h2 id="analytic-orientation">Your analytic orientation</h2>
      <p className={text.quiet}>
        Optional working statements, not fixed settings. There is no scale to complete.
      </p>
      <div className={styles.statements}>
        {STATEMENTS.map(([name, label, question]) => (
          <Fold
            key={name}
            title={
              <span className={styles.summary}>
                <strong>{label}</strong>
                {value[name] && <span>{value[name]}</span>}
              </span>
            }
          >
            <Field
              label={label}
              hidesLabel
              rows={2}
              placeholder={question}
              value={value[name]}
              change={(statement) => change({ ...value, [name]: statement })}
            />
          </Fold>
        ))}
      </div>
    </section>
  </div>
)

/**
 * The fields wait for `context`, so nothing can be typed before there is a record to show. A
 * failed save doesn't remove them: its message stands above, with the words still in place.
 */
function StudyFraming({ projectId }: { projectId: string }) {
  // `read` tells how opening the record went, `saveError` how writing it went, and `retry` is
  // offered for the writing. `edit` is given just the field that changed, so that a save need not
  // carry the others along.
  const { read, context, saveError, edit, retry } = useStudyContextDraft(projectId)
  return (
    <section aria-label="Study framing" className={styles.part}>
      <header className={styles.head}>
        <h2>Your question and position</h2>
        <Link to={`/projects/${projectId}/context`}>Full study context</Link>
      </header>
      <p className={text.quiet}>
        These are the same fields as Study context. Keep revisiting them as your interpretation
        develops.
      </p>
      <ReadState of={[read]} waiting="Opening study context…" />
      <Failure
        error={saveError}
        safe="Your context draft is retained."
        action={
          <button type="button" className={buttons.button} onClick={retry}>
            Retry context save
          </button>
        }
      />
      {context &&
        CONTEXT.map(([name, label]) => (
          <Field
            key={name}
            label={label}
            value={context[name]}
            change={(words) => edit({ [name]: words })}
          />
        ))}
    </section>
  )
}
