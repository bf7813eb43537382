/*
 * Shows the study's written context texts beside the analysis, each with a popover that edits it
 * in place. The draft from useStudyContextDraft decides which texts appear, through writtenFields,
 * and each shown text gets its FieldPopover props from editor. An opening popover freezes the
 * context that the whole section is drawn from, and closing it lets the latest draft through
 * again. With nothing written, or with no research question, the section offers to write one.
 */
import { useState } from 'react'
import { Link } from 'react-router'
import type { StudyContext } from '../../shared/records/studyContext'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { Section } from '../frame/controls/Section'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { useStudyContextDraft } from '../records/studyContextSaves'
import type { EditedField } from './FieldEditor'
import { FieldPopover } from './FieldPopover'
import styles from './StudyAtAGlance.module.css'

const LABELS: Record<EditedField, string> = {
  research_question: 'Research question',
  study_aims: 'Study aims',
  sample: 'Sample',
  target_outputs: 'Intended outputs',
}

/** What the study asks, and of whom; what it is to lead to only while no sample is written. */
function writtenFields(context: StudyContext): EditedField[] {
  const isWritten = (field: EditedField) => context[field].trim() !== ''
  // The sample takes the last place if it is written; otherwise the intended outputs do, and the
  // filter below still drops them when blank. With a question, a sample and outputs written, the
  // result is research_question and sample.
  const last = isWritten('sample') ? 'sample' : 'target_outputs'
  return (['research_question', 'study_aims', last] as const).filter(isWritten)
}

/** What a study is about, in view while one analyses, and corrected where it stands. */
export function StudyAtAGlance({ projectId }: { projectId: string }) {
  const { context: latest } = useStudyContextDraft(projectId)
  /** While one text is being written, all of them keep their places. */
  const [held, hold] = useState<StudyContext>()
  // The held copy wins over newer drafts. If fields followed the draft, a text that was emptied or
  // first written would remove or add a block, and could unmount the popover in use.
  const context = held ?? latest
  const steady = useSteadyFocus<HTMLDivElement>()
  // This return has to stay below the hooks, since React needs them called in the same order on
  // each render.
  if (!context) return null

  const fields = writtenFields(context)
  const editor = (field: EditedField) => ({
    projectId,
    field,
    value: context[field].trim(),
    onOpen: () => hold(context),
    onClose: () => hold(undefined),
  })
  const writeIt = (
    <FieldPopover
      {...editor('research_question')}
      label="Write your research question"
      className={styles.write}
      trigger="Write it here"
    />
  )
  return (
    <div {...steady}>
      <Section
        title="Study at a glance"
        actions={
          <Link to={`/projects/${projectId}/context`} className={buttons.quiet}>
            {fields.length > 0 ? 'Edit' : 'Add study context'}
          </Link>
        }
      >
        {fields.length > 0 ? (
          <div className={styles.fields}>
            {fields.map((field) => (
              <div key={field} className={styles.field}>
                <div className={styles.name}>
                  <h3>{LABELS[field]}</h3>
                  <FieldPopover
                    {...editor(field)}
                    label={`Edit ${LABELS[field].toLowerCase()}`}
                    className={styles.pencil}
                    trigger={<Icon name="pencil" size={14} />}
                  />
                </div>
                <p title={context[field].trim()}>{context[field].trim()}</p>
              </div>
            ))}
          </div>
        ) : (
          <div className={styles.none}>
            Write your research question and aims and they will stay in view here while you analyse.{' '}
            {writeIt}
          </div>
        )}
        {fields.length > 0 && !fields.includes('research_question') && (
          <div className={styles.none}>No research question yet. {writeIt}</div>
        )}
      </Section>
    </div>
  )
}
