/*
 * Shows one comparison with its two items side by side and lets everything written about it be
 * edited. The record comes in through the props and no copy is kept here: each field sends a patch
 * through `changeComparison`, which maps it onto the draft, and the new record returns with the
 * next render. Writing and choosing go through `road.edit`, while archiving and restoring go
 * through `road.act`. `Scope` narrows the comparison to some interviews by the same route.
 */
import type { Ref } from 'react'
import type {
  AnalyticState,
  GroundedComparisonRecord,
} from '../../../../shared/analytic/analyticState'
import { comparisonItems, comparisonType } from '../../../../shared/analytic/groundedComparisons'
import type { TranscriptMeta } from '../../../../shared/study/projectRecords'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import { Fold } from '../../../frame/controls/Fold'
import fields from '../../../frame/controls/fields.module.css'
import { Select } from '../../../frame/controls/Select'
import text from '../../../frame/controls/text.module.css'
import { firstClick } from '../../../frame/firstClick'
import { Field } from '../../../studio/Field'
import type { StudioRoad } from '../../../studio/useWorkspace'
import styles from './GroundedComparisons.module.css'
import { ItemMaterial } from './ItemMaterial'
import type { GroundedMaterial } from './useGroundedMaterial'

interface ComparisonDeskProps {
  road: StudioRoad<AnalyticState>
  comparison: GroundedComparisonRecord
  material: GroundedMaterial
  interviews: readonly Pick<TranscriptMeta, 'id' | 'title'>[]
  quote: DrawPassage
  openCategory: (categoryId: string) => void
  /**
   * Goes to the memo field, so that the owner can put the focus there once a new comparison has
   * begun.
   */
  memo: Ref<HTMLTextAreaElement>
}

/** Two pieces of material, and what is written about them. */
export function ComparisonDesk(props: ComparisonDeskProps) {
  const { road, comparison, material, interviews, quote, openCategory, memo } = props
  // A record may have no title, and the field needs a string. The archive button writes the
  // opposite of `archived` as rendered, so what is stored agrees with the label that was clicked.
  // The category list leaves out archived ones except that of `categoryId`, as the select would
  // otherwise hold a value without an option.
  const { id, title = '', question, archived, categoryId } = comparison
  // The one way by which the fields here and in `Scope` write. The label falls back to that of the
  // memo, so name, memo, question and category link are all edited under it, and only the
  // interviews bring their own.
  const change = (
    patch: (comparison: GroundedComparisonRecord) => Partial<GroundedComparisonRecord>,
    label = 'Write comparison memo',
  ) => road.edit(changeComparison(id, patch), { label })

  return (
    <>
      <header className={styles.title}>
        <h2>Comparison</h2>
        <span className={text.quiet}>
          {comparisonType(comparison)}
          {archived && ' · Archived'}
        </span>
        <Field
          label="Comparison name"
          hidesLabel
          rows={1}
          placeholder="Name the comparison (optional)"
          value={title}
          change={(title) => change(() => ({ title }))}
        />
      </header>
      <div className={styles.pair}>
        {comparisonItems(comparison).map((item, index) => {
          // The place in the pair gives the heading, the label and the key. The order in which
          // `comparisonItems` returns the two sides therefore decides which is called first.
          const side = index === 0 ? 'First' : 'Second'
          return (
            <section key={side} aria-label={`${side} comparison item`} className={styles.item}>
              <h3>{`${side} ${item.kind}`}</h3>
              <ItemMaterial {...{ item, material, quote, openCategory }} />
            </section>
          )
        })}
      </div>
      <div className={styles.memo}>
        <Field
          prose
          ref={memo}
          label="Comparison memo"
          placeholder="What is similar, different or still uncertain?"
          value={comparison.memo}
          change={(memo) => change(() => ({ memo }))}
        />
      </div>
      <Field
        label="Question to pursue"
        value={question}
        change={(question) => change(() => ({ question }))}
      />
      <Scope {...{ comparison, interviews, change }} />
      <Fold title="Category link and archive">
        <div className={styles.options}>
          <label className={fields.group}>
            <span className={fields.label}>Relevant category</span>
            <Select
              value={categoryId}
              onChange={({ target }) => change(() => ({ categoryId: target.value }))}
            >
              <option value="">Not assigned</option>
              {material.categories
                .filter((one) => !one.archived || one.id === categoryId)
                .map((one) => (
                  <option key={one.id} value={one.id}>
                    {one.archived ? `${one.name} (archived)` : one.name}
                  </option>
                ))}
            </Select>
          </label>
          <button
            type="button"
            className={buttons.button}
            onClick={firstClick(
              () =>
                void road.act(
                  archived ? 'Restore comparison' : 'Archive comparison',
                  changeComparison(id, () => ({ archived: !archived })),
                ),
            )}
          >
            {archived ? 'Restore comparison' : 'Archive comparison'}
          </button>
          <p className={fields.hint}>
            Archived comparisons stay in this study and are left out of analysis exports.
          </p>
        </div>
      </Fold>
    </>
  )
}

/**
 * Makes a function from state to state, so one helper serves both `road.edit` and `road.act`. The
 * patch is worked out from the record found in the state it is given, which may be newer than the
 * one on screen. Fields missing from the patch stay, other comparisons keep their identity, and an
 * unknown id changes no record.
 */
const changeComparison =
  (
    comparisonId: string,
    change: (comparison: GroundedComparisonRecord) => Partial<GroundedComparisonRecord>,
  ) =>
  (state: AnalyticState): AnalyticState => ({
    ...state,
    comparisons: state.comparisons.map((one) =>
      one.id === comparisonId ? { ...one, ...change(one) } : one,
    ),
  })

interface ScopeProps extends Pick<ComparisonDeskProps, 'comparison' | 'interviews'> {
  /**
   * The label is required here, unlike in the desk's own `change`, so a choice of interviews can't
   * pass for writing a memo.
   */
  change: (
    patch: (comparison: GroundedComparisonRecord) => Partial<GroundedComparisonRecord>,
    label: string,
  ) => void
}

/**
 * No ids, or no list at all, means that the comparison is about the whole study.
 */
function Scope({ comparison: { transcriptIds = [] }, interviews, change }: ScopeProps) {
  // Ids are kept when their interview has left the study. These are listed after the present ones
  // and are still ticked, so they can be taken off; once unticked, such a row disappears because
  // nothing names it any more.
  const gone = transcriptIds.filter((id) => !interviews.some((one) => one.id === id))
  const choices = [
    ...interviews.map(({ id, title }) => ({ id, title: title || 'Interview' })),
    ...gone.map((id) => ({ id, title: 'Interview since removed' })),
  ]
  const toggle = (id: string, isAbout: boolean) =>
    change(({ transcriptIds = [] }) => {
      // The id is taken out before it is added, so it can't stand there twice. From a, b, ticking
      // c gives a, b, c, and unticking a gives b. The list is the one in the stored record, not
      // the one from the render.
      const others = transcriptIds.filter((other) => other !== id)
      return { transcriptIds: isAbout ? [...others, id] : others }
    }, 'Choose the interviews a comparison is about')
  // Removed interviews are counted too, as they are still part of the scope. Two ids give " (2)",
  // and none adds nothing to the title.
  const count = transcriptIds.length > 0 ? ` (${transcriptIds.length})` : ''
  return (
    <Fold title={`Interviews this comparison is about${count}`}>
      <p className={fields.hint}>
        Leave every interview unticked while the comparison is about the whole study.
      </p>
      {choices.map(({ id, title }) => (
        <label key={id} className={fields.choice}>
          <input
            type="checkbox"
            checked={transcriptIds.includes(id)}
            onChange={({ target }) => toggle(id, target.checked)}
          />
          {title}
        </label>
      ))}
      {choices.length === 0 && (
        <p className={fields.hint}>Add an interview to this study to name a scope.</p>
      )}
    </Fold>
  )
}
