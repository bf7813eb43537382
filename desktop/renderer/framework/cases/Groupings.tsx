/*
 * Lists the current groupings, each with a button that opens it in the form and one that asks
 * whether to separate it, and below them the archived ones, which can be restored. The parent
 * holds which case is edited and which is asked about, so this list and the form stay in step.
 * Separating and restoring are the same call with a different flag, and neither removes a summary
 * here.
 */
import { inUse } from '../../../shared/coding/codeCategories'
import type { FrameworkCaseGroup } from '../../../shared/framework/frameworkState'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useDraft } from '../../studio/useWorkspace'
import type { FrameworkHost } from '../FrameworkHost'
import styles from './Groupings.module.css'

interface GroupingsProps {
  host: FrameworkHost
  groups: readonly FrameworkCaseGroup[]
  /** Id of the one in the form. */
  edited: string
  onEdit: (group: FrameworkCaseGroup) => void
  /** Id of the one that is about to be separated. */
  asked: string
  /**
   * Takes an empty id to close the question.
   */
  onAsk: (id: string) => void
  /**
   * True separates the interviews, false restores the grouping.
   */
  onArchive: (id: string, archived: boolean) => void
}

/** The cases that are more, or less, than an interview. */
export function Groupings(props: GroupingsProps) {
  const { host, groups, edited, onEdit, asked, onAsk, onArchive } = props
  const cells = useDraft(host.road.controller, (draft) => draft.cells)
  const current = inUse(groups)
  const previous = groups.filter(({ archived }) => archived)
  // Counts the interviews of every current grouping, also of those made up of passages, which the
  // form does not count as taken. One shared interview is enough to block a restore: with 1 and 2
  // in a previous grouping and 2 and 3 in a current one, the button stays disabled until 2 is
  // free.
  const taken = new Set(current.flatMap(({ transcriptIds }) => transcriptIds))
  // Cells are stored by case and then by category, so this counts the categories in which the
  // grouping has a summary. A grouping without cells gives 0, and a summary of spaces alone is not
  // counted.
  const summariesOf = (id: string) =>
    Object.values(cells[id] ?? {}).filter(({ summary }) => summary.trim()).length

  return (
    <section aria-label="Case groupings" className={styles.groupings}>
      <h3>Grouped interviews</h3>
      {current.length === 0 && (
        <p className={fields.hint}>Interviews are separate cases until you group them.</p>
      )}
      {current.map((group) => (
        <div key={group.id}>
          <div className={styles.group}>
            <button
              type="button"
              aria-pressed={group.id === edited}
              className={styles.name}
              onClick={() => onEdit(group)}
            >
              <strong className={text.twoLines}>{group.name}</strong>
              <span className={text.small}>{countOf(group.transcriptIds.length, 'interview')}</span>
            </button>
            <button
              type="button"
              aria-label={`Separate interviews in ${group.name}`}
              aria-expanded={group.id === asked}
              className={buttons.quiet}
              onClick={() => onAsk(group.id === asked ? '' : group.id)}
            >
              Separate
            </button>
          </div>
          {group.id === asked && (
            <div className={styles.question}>
              <p>
                Show these interviews as separate rows again? The grouped summary will be kept under
                previous groupings.
              </p>
              <div className={fields.row}>
                <button
                  type="button"
                  className={buttons.button}
                  onClick={() => onArchive(group.id, true)}
                >
                  Separate interviews
                </button>
                <button type="button" className={buttons.quiet} onClick={() => onAsk('')}>
                  Keep grouped
                </button>
              </div>
            </div>
          )}
        </div>
      ))}
      {previous.length > 0 && (
        <Fold title="Previous groupings">
          {previous.map(({ id, name, transcriptIds }) => (
            <div key={id} className={styles.previous}>
              <strong className={text.twoLines}>{name}</strong>
              <button
                type="button"
                className={buttons.button}
                disabled={transcriptIds.some((transcriptId) => taken.has(transcriptId))}
                onClick={() => onArchive(id, false)}
              >
                Restore grouping
              </button>
              <p className={fields.hint}>
                {countOf(summariesOf(id), 'saved summary', 'saved summaries')}. Restore to read them
                in the chart.
              </p>
            </div>
          ))}
        </Fold>
      )}
    </section>
  )
}
