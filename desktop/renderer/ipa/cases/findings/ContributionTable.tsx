import { useState } from 'react'
import { countOf } from '../../../../shared/plain/countOf'
import { toggled } from '../../../../shared/plain/toggled'
import buttons from '../../../frame/controls/buttons.module.css'
import { Icon } from '../../../frame/controls/Icon'
import { Select } from '../../../frame/controls/Select'
import text from '../../../frame/controls/text.module.css'
import type { StudioDesk } from '../../StudioDesk'
import type { CrossCaseEvidence } from '../evidence/crossCaseEvidence'
import { stringIds, useCrossCaseView } from '../useCrossCaseView'
import styles from './ContributionTable.module.css'
import { GroupRows, PetContribution, type TableParts } from './contributionRows'

interface ContributionTableProps {
  desk: StudioDesk
  model: CrossCaseEvidence
  /** Leads to where group themes are built. */
  organise: () => void
}

const NONE: readonly string[] = []
const UNGROUPED = 'ungrouped'

/** Which interviews contribute to each theme, and with what. */
export function ContributionTable({ desk, model, organise }: ContributionTableProps) {
  const { id } = desk.project
  const [open, setOpen] = useCrossCaseView(id, 'contribution-expanded', NONE, stringIds)
  const [caseId, setCaseId] = useState('')
  const cases = model.cases.filter((one) => !caseId || one.id === caseId)
  const parts: TableParts = { desk, model, cases }
  const isOpen = open.includes(UNGROUPED)
  const isEmpty = model.gets.length === 0 && model.pets.length === 0
  return (
    <section aria-labelledby="contributions" className={styles.contributions}>
      <header className={styles.head}>
        <h3 id="contributions">Interview contributions</h3>
        <p>
          Review the links and flags behind each theme. A missing link does not establish an absent
          experience.
        </p>
        <Select
          aria-label="Show contributions for interview"
          value={caseId}
          onChange={({ target }) => setCaseId(target.value)}
        >
          <option value="">All interviews</option>
          {model.cases.map((one) => (
            <option key={one.id} value={one.id}>
              {one.label}
            </option>
          ))}
        </Select>
      </header>
      {isEmpty ? (
        <p className={text.quiet}>
          Your case and group themes will appear here as you develop them.
        </p>
      ) : (
        <section
          aria-label="Scrollable contribution table"
          // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls by keyboard.
          tabIndex={0}
          className={styles.scroller}
        >
          <table className={styles.table}>
            <caption className={text.forSpeech}>
              Theme links by interview. Expand a group theme for its subthemes and personal themes.
              Select a cell to read the evidence and flags.
            </caption>
            <thead>
              <tr>
                <th scope="col">Themes</th>
                {cases.map((one) => (
                  <th key={one.id} scope="col">
                    <span title={one.label} className={text.twoLines}>
                      {one.label}
                    </span>
                  </th>
                ))}
              </tr>
            </thead>
            <tbody>
              {model.gets.map((group) => (
                <GroupRows
                  key={group.theme.id}
                  {...parts}
                  group={group}
                  isOpen={open.includes(group.theme.id)}
                  toggle={() => setOpen(toggled(open, group.theme.id))}
                />
              ))}
              {model.ungrouped.length > 0 && (
                <tr>
                  <th scope="rowgroup" colSpan={cases.length + 1}>
                    <button
                      type="button"
                      aria-expanded={isOpen}
                      onClick={() => setOpen(toggled(open, UNGROUPED))}
                    >
                      <Icon name={isOpen ? 'chevronDown' : 'chevronRight'} size={14} /> Not yet
                      grouped · {countOf(model.ungrouped.length, 'personal theme')}
                    </button>
                  </th>
                </tr>
              )}
              {isOpen &&
                model.ungrouped.map((pet) => (
                  <PetContribution key={pet.theme.id} {...parts} pet={pet} depth={1} />
                ))}
            </tbody>
          </table>
        </section>
      )}
      <footer className={styles.foot}>
        Counts describe your linked statements. Flags keep the meanings you assigned to them.
        <button type="button" className={buttons.quiet} onClick={organise}>
          Organise group themes
        </button>
      </footer>
    </section>
  )
}
