/*
 * Shows the texts that frame a study and keeps what is typed in them saved. The route picks the
 * study, and StudyContextPage gets the stored context and the edits on it from
 * useStudyContextDraft, handing back a patch of one field at every change. Saving runs through
 * studyContextSaves, which lives outside the component and is keyed by project, so entering and
 * leaving the screen can both flush it. The project's title and method come from a separate read
 * with an error message of its own.
 */
import { useEffect } from 'react'
import { useParams } from 'react-router'
import type { StudyContextPatch } from '../../shared/records/studyContext'
import { METHOD_TYPE_LABELS } from '../../shared/study/methodTypes'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import fields from '../frame/controls/fields.module.css'
import { PageHeader } from '../frame/controls/PageHeader'
import text from '../frame/controls/text.module.css'
import { Page } from '../frame/Page'
import { useSaveState } from '../frame/saving/useSaveState'
import { ReadState } from '../study/ReadState'
import { useProject } from '../study/useStored'
import styles from './StudyContextScreen.module.css'
import { studyContextSaves, useStudyContextDraft } from './studyContextSaves'

/**
 * One text area of the form. Everything but key and label is spread onto the textarea, so a
 * property added here reaches the element as an attribute.
 */
interface ContextField {
  /**
   * Serves as React key, as part of the element id that ties the label to its box, and as the
   * property name in the patch sent to edit.
   */
  key: keyof StudyContextPatch
  label: string
  placeholder: string
  /**
   * Also sets the least height: 2 rows become calc(2lh + 1rem), so the box does not shrink below
   * its lines of text.
   */
  rows: number
}

/**
 * The order here is the order on the screen.
 */
const FIELDS: readonly ContextField[] = [
  {
    key: 'research_question',
    label: 'Research question',
    placeholder: 'e.g. How do newly qualified nurses experience their first year on a ward?',
    rows: 2,
  },
  {
    key: 'study_aims',
    label: 'Study aims',
    placeholder: 'What the study sets out to understand or achieve.',
    rows: 3,
  },
  {
    key: 'sample',
    label: 'Sample / participants',
    placeholder: 'Who is being interviewed: roles, settings, how many.',
    rows: 2,
  },
  {
    key: 'inclusion_criteria',
    label: 'Inclusion criteria',
    placeholder: 'Who counts as a participant, and who does not.',
    rows: 2,
  },
  {
    key: 'ethics_notes',
    label: 'Ethics / governance notes',
    placeholder: 'Approval references, consent arrangements, data handling agreements.',
    rows: 3,
  },
  {
    key: 'epistemology',
    label: 'Epistemological position (optional)',
    placeholder:
      'e.g. critical realist, contextualist, phenomenological: how you understand what your data can tell you.',
    rows: 2,
  },
  {
    key: 'positionality',
    label: 'Researcher positionality (optional)',
    placeholder:
      'Your relationship to the topic and participants, and what you bring to the interpretation.',
    rows: 3,
  },
  {
    key: 'target_outputs',
    label: 'Target outputs',
    placeholder: 'e.g. thesis chapter, journal paper, service evaluation report.',
    rows: 2,
  },
  {
    key: 'team_notes',
    label: 'Supervisor / research team notes',
    placeholder: 'Agreements from supervision, team decisions, things to raise next time.',
    rows: 3,
  },
]

/**
 * Keyed by the states that useSaveState answers with.
 */
const STATUS = { saved: 'Saved', saving: 'Saving…', error: 'Not saved' }

/** What frames a study. Another study starts it afresh. */
export function StudyContextScreen() {
  // The key makes React mount a new page when the id changes, so no state of one study's page is
  // carried into the next.
  const { projectId = '' } = useParams()
  return <StudyContextPage key={projectId} projectId={projectId} />
}

function StudyContextPage({ projectId }: { projectId: string }) {
  const { read, context, saveError, edit, retry } = useStudyContextDraft(projectId)
  // A failed read counts as unread while there is no context to show. The fields and the save
  // status are then left out, since empty boxes marked "Saved" would look like a study without a
  // context. If a context is at hand despite the error, the fields stay and the error stands above
  // them.
  const isUnread = read.error !== undefined && !context
  const status = useSaveState(studyContextSaves, projectId)
  // What another screen could not save is tried again where it is shown; what was just typed is saved on leaving.
  useEffect(() => {
    // The promise is dropped on purpose, because an effect must not return one and a cleanup is
    // not awaited. Failures reach the screen through saveError.
    const save = () => void studyContextSaves.flush(projectId)
    save()
    // The same function is the cleanup, so a flush runs on arrival and again on leaving. The
    // second catches words typed just before another screen is opened.
    return save
  }, [projectId])
  // While the context is still being read, the boxes are there but disabled, with an empty string
  // as value so that they remain controlled inputs. That keeps anybody from typing over text that
  // has not arrived yet.
  return (
    <Page>
      <div className={styles.column}>
        <PageHeader
          title="Study context"
          subtitle="Optional: it keeps your research question, aims and analytic focus visible while you work."
          actions={
            <span role="status" className={text.quiet}>
              {!isUnread && STATUS[status]}
            </span>
          }
        />
        <div className={styles.form}>
          {read.error && <ReadState of={[read]} waiting="" />}
          {saveError && (
            <div className={styles.unsaved}>
              <Failure
                error={saveError}
                safe="Your study context is still held here."
                action={
                  <button type="button" className={buttons.button} onClick={retry}>
                    Retry
                  </button>
                }
              />
            </div>
          )}
          <StudyFacts projectId={projectId} />
          {!isUnread &&
            FIELDS.map(({ key, label, ...field }) => (
              <div key={key} className={fields.group}>
                <label htmlFor={`study-${key}`} className={fields.label}>
                  {label}
                </label>
                <textarea
                  {...field}
                  id={`study-${key}`}
                  spellCheck
                  disabled={!context}
                  className={`${fields.field} ${styles.writing}`}
                  style={{ minHeight: `calc(${field.rows}lh + 1rem)` }}
                  value={context?.[key] ?? ''}
                  onChange={({ target }) => edit({ [key]: target.value })}
                />
              </div>
            ))}
          <p className={text.small}>
            Everything here is optional and stays on this Mac, stored as a plain file inside the
            project's analysis folder.
          </p>
        </div>
      </div>
    </Page>
  )
}

/** What is settled elsewhere, and where. */
function StudyFacts({ projectId }: { projectId: string }) {
  // Read apart from the context, so the form stays usable when the project's facts can't be read,
  // and the other way round.
  const study = useProject(projectId)
  const { value: project } = study
  // Undefined until the project is read, which shows as "…". A method without a label of its own
  // is shown by its raw value.
  const method = project?.method_type
  return (
    <>
      {study.error && <ReadState of={[study]} waiting="" />}
      <dl className={styles.facts}>
        <div>
          <dt>Project title</dt>
          <dd>
            <strong>{project?.title ?? '…'}</strong>
            <span>: rename via the ⋯ menu next to the project name in the sidebar</span>
          </dd>
        </div>
        <div>
          <dt>Method</dt>
          <dd>
            <strong>{method ? (METHOD_TYPE_LABELS[method] ?? method) : '…'}</strong>
            <span>
              {' '}
              · Set when this project was created. Use a separate project for a different method.
            </span>
          </dd>
        </div>
      </dl>
    </>
  )
}
