import { frameworkCaseFinder } from '../../../shared/framework/frameworkCases'
import { cellAt } from '../../../shared/framework/frameworkChart'
import type { CellPlace, FrameworkFinding } from '../../../shared/framework/frameworkState'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import type { FrameworkHost } from '../FrameworkHost'
import { useCases } from '../useCases'
import styles from './FrameworkAccount.module.css'
import type { WriteFinding } from './findingChanges'

interface LinkedSummariesProps {
  host: FrameworkHost
  finding: FrameworkFinding
  write: WriteFinding
  onCell: (place: CellPlace) => void
}

const isSame = (one: CellPlace, other: CellPlace) =>
  one.caseId === other.caseId && one.categoryId === other.categoryId

/** What is charted, to be drawn on. Links that are there come first where the chart has nothing to offer any more. */
export function LinkedSummaries({ host, finding, write, onCell }: LinkedSummariesProps) {
  const { road, project } = host
  const { cells, categories, caseGroups } = useDraft(road.controller, (draft) => draft)
  const cases = useCases(host)
  const findCase = frameworkCaseFinder({ caseGroups }, project.transcripts)
  const charted = cases.flatMap(({ id: caseId }) =>
    categories.flatMap(({ id: categoryId }) =>
      cellAt(cells, caseId, categoryId).summary.trim() ? [{ caseId, categoryId }] : [],
    ),
  )
  const others = finding.cellLinks.filter((link) => !charted.some((cell) => isSame(cell, link)))
  const { rows, end } = useRowsInReach([...others, ...charted])
  return (
    <div className={styles.choices}>
      {rows.map((cell) => {
        const { caseId, categoryId } = cell
        const isLinked = finding.cellLinks.some((link) => isSame(link, cell))
        return (
          <div key={`${caseId} ${categoryId}`} className={styles.summary}>
            <label className={fields.choice}>
              <input
                type="checkbox"
                checked={isLinked}
                onChange={() =>
                  write(({ cellLinks }) => {
                    const rest = cellLinks.filter((link) => !isSame(link, cell))
                    return { cellLinks: isLinked ? rest : [...rest, cell] }
                  })
                }
              />
              <span>
                {findCase(caseId)?.name ?? 'Unavailable case'} ·{' '}
                {recordIn(categories, categoryId)?.name}
              </span>
            </label>
            <p className={text.twoLines}>
              {cellAt(cells, caseId, categoryId).summary || 'No summary entered.'}
            </p>
            {recordIn(cases, caseId) && (
              <button type="button" className={buttons.quiet} onClick={() => onCell(cell)}>
                Open matrix cell
              </button>
            )}
          </div>
        )
      })}
      {end}
      {rows.length === 0 && <p className={text.small}>Nothing is charted yet.</p>}
    </div>
  )
}
