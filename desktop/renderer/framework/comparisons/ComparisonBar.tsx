/*
 * Lets the reader choose the direction, the category or case, and the cases to set side by side.
 * What is shown comes from compared, while choices go to the chart's place, to the host's
 * selection or to the comparing state. Changing any of them clears savedId, so a saved comparison
 * is left rather than altered.
 */
import { inUse } from '../../../shared/coding/codeCategories'
import { toggled } from '../../../shared/plain/toggled'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import type { Chart } from '../useChartPlace'
import styles from './ComparisonBar.module.css'
import { type Compared, type ComparisonProps, currentChoice } from './useCompared'

interface ComparisonBarProps extends ComparisonProps {
  compared: Compared
}

/** Says what is compared. Anything else than a saved comparison begins a new one. */
export function ComparisonBar({ host, cases, comparing, compared }: ComparisonBarProps) {
  const { chart, select } = host
  const { direction, category, row, categories } = compared
  // Archived categories are not offered. When one is being compared, the select falls back to its
  // disabled prompt.
  const current = inUse(categories)
  // savedId is spread in last, so no patch can keep a saved comparison open.
  const change = (patch: Partial<Pick<Chart, 'direction' | 'caseId'>>) =>
    chart.change({ ...patch, savedId: '' })
  return (
    <header className={styles.bar}>
      <Select
        aria-label="Comparison direction"
        value={direction}
        onChange={({ target }) => change({ direction: target.value as Chart['direction'] })}
      >
        <option value="category">Category across cases</option>
        <option value="case">Case across categories</option>
      </Select>
      {direction === 'category' ? (
        <Select
          aria-label="Category to compare"
          value={category?.archived ? '' : (category?.id ?? '')}
          onChange={({ target }) => {
            // The direction stays as it is; the call is there to leave the saved comparison, which
            // select alone is not asked to do.
            change({ direction })
            select(target.value)
          }}
        >
          <option value="" disabled>
            Choose a category
          </option>
          {current.map(({ id, name }) => (
            <option key={id} value={id}>
              {name}
            </option>
          ))}
        </Select>
      ) : (
        <Select
          aria-label="Case to compare"
          value={row?.id ?? ''}
          onChange={({ target }) => change({ direction, caseId: target.value })}
        >
          {row && !cases.includes(row) && <option value={row.id}>{row.name}</option>}
          {cases.map(({ id, name }) => (
            <option key={id} value={id}>
              {name}
            </option>
          ))}
        </Select>
      )}
      <CaseChoice {...{ host, cases, comparing, compared }} />
    </header>
  )
}

function CaseChoice({
  host: { chart },
  cases,
  comparing,
  compared: { saved },
}: Pick<ComparisonBarProps, 'host' | 'cases' | 'comparing' | 'compared'>) {
  // While a saved comparison is open, its cases take the place of the reader's own choice.
  const chosen = currentChoice(saved ? { chosen: saved.caseIds } : comparing, cases)
  // Without a saved comparison and without a choice, every case is ticked. A saved one whose
  // choice comes out empty shows no ticks instead of all.
  const ticked = saved || chosen.length > 0 ? chosen : cases.map(({ id }) => id)
  // Starts from what is ticked on screen, so the first click in a list of A, B and C that are all
  // ticked by default, on A, leaves B and C as the choice. In a saved comparison its cases are
  // carried over in the same way.
  function toggle(id: string) {
    const next = toggled(ticked, id)
    // Unticking the last case does not store an empty choice: chosen and savedId stay, and only
    // the page goes back to 0.
    comparing.change({ page: 0, ...(next.length > 0 && { chosen: next }) })
    if (next.length > 0) chart.change({ savedId: '' })
  }
  return (
    <Fold title="Choose cases" className={styles.cases}>
      <div>
        {cases.map(({ id, name }) => (
          <label key={id} className={fields.choice}>
            <input type="checkbox" checked={ticked.includes(id)} onChange={() => toggle(id)} />
            <span>{name}</span>
          </label>
        ))}
      </div>
    </Fold>
  )
}
