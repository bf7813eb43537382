import type { CellPlace, FrameworkFinding } from '../../../shared/framework/frameworkState'
import { toggled } from '../../../shared/plain/toggled'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { LazyFold } from '../../frame/controls/LazyFold'
import text from '../../frame/controls/text.module.css'
import { Field } from '../../studio/Field'
import { useDraft } from '../../studio/useWorkspace'
import type { FrameworkHost } from '../FrameworkHost'
import styles from './FrameworkAccount.module.css'
import { moveEarlier, writerOf } from './findingChanges'
import { LinkedSummaries } from './LinkedSummaries'

interface FindingPageProps {
  host: FrameworkHost
  onCell: (place: CellPlace) => void
  finding: FrameworkFinding
  isFirst: boolean
}

/** One finding: its argument, what that leaves open, and what it draws on. */
export function FindingPage({ host, onCell, finding, isFirst }: FindingPageProps) {
  const { road } = host
  const write = writerOf(road, finding.id)
  const categories = useDraft(road.controller, (draft) => draft.categories)
  const comparisons = useDraft(road.controller, (draft) => draft.comparisons) ?? []
  const sources = [
    ...categories.map(({ id, name, archived }) => ({
      list: 'categoryIds' as const,
      id,
      name: archived ? `${name} (archived)` : name,
      kind: '',
    })),
    ...comparisons.map(({ id, title }) => ({
      list: 'comparisonIds' as const,
      id,
      name: title || 'Comparison',
      // One that was saved from a category is called like it.
      kind: title && 'Comparison',
    })),
  ]
  return (
    <>
      <section data-review-section="Finding" className={styles.part}>
        <Field
          label="Finding title"
          rows={1}
          value={finding.title}
          change={(title) => write(() => ({ title }))}
        />
        <Field
          prose
          label="Interpretation"
          value={finding.text}
          change={(text) => write(() => ({ text }))}
        />
      </section>
      <section data-review-section="Limitations">
        <Field
          label="Differences, exceptions and limitations"
          value={finding.limitations}
          change={(limitations) => write(() => ({ limitations }))}
        />
      </section>
      <section data-review-section="Categories">
        <LazyFold title="Categories and comparisons">
          {() => (
            <div className={styles.choices}>
              {sources.map(({ list, id, name, kind }) => (
                <label key={id} className={fields.choice}>
                  <input
                    type="checkbox"
                    checked={finding[list].includes(id)}
                    onChange={() => write((now) => ({ [list]: toggled(now[list], id) }))}
                  />
                  <span>
                    {name} {kind && <small className={text.small}>{kind}</small>}
                  </span>
                </label>
              ))}
            </div>
          )}
        </LazyFold>
      </section>
      <section data-review-section="Summaries">
        <LazyFold title="Link charted summaries">
          {() => <LinkedSummaries {...{ host, finding, write, onCell }} />}
        </LazyFold>
      </section>
      <div>
        <button
          type="button"
          className={buttons.button}
          // Keeps the focus when the finding has become the first.
          aria-disabled={isFirst}
          onClick={() => !isFirst && moveEarlier(road, finding.id)}
        >
          Move earlier
        </button>
      </div>
    </>
  )
}
