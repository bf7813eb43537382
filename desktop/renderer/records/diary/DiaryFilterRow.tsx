/*
 * Draws the search box and two selects that narrow the diary, without holding any state of its
 * own. Each control reads its value from the filters passed in and, on a change, hands the parent
 * a new filters object in which just its own field is replaced. The parent has to store that
 * object and pass it back, or the control falls back to its old value.
 */
import { interviewTitle } from '../../../shared/study/interviewTitle'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { type DiaryFilters, TYPES } from './shownEntries'

interface DiaryFilterRowProps {
  /**
   * Their ids share one select with the fixed values 'all' and 'general'.
   */
  interviews: readonly TranscriptMeta[]
  filters: DiaryFilters
  /**
   * Receives the complete filters, not a patch, so a caller can store the result as it is.
   */
  onChange: (filters: DiaryFilters) => void
}

/** Ways to find an entry again. */
export const DiaryFilterRow = ({ interviews, filters, onChange }: DiaryFilterRowProps) => (
  <div className={fields.row}>
    <input
      type="search"
      aria-label="Search diary"
      placeholder="Find a reflection, phrase or tag…"
      className={fields.field}
      value={filters.search}
      onChange={({ target }) => onChange({ ...filters, search: target.value })}
    />
    <Select
      aria-label="Filter entry type"
      value={filters.type}
      onChange={({ target }) =>
        onChange({ ...filters, type: target.value as DiaryFilters['type'] })
      }
    >
      {Object.entries(TYPES).map(([type, name]) => (
        <option key={type} value={type}>
          {name}
        </option>
      ))}
    </Select>
    <Select
      aria-label="Filter by interview"
      value={filters.interview}
      onChange={({ target }) => onChange({ ...filters, interview: target.value })}
    >
      <option value="all">All interviews</option>
      <option value="general">Whole project</option>
      {interviews.map(({ id, title }) => (
        <option key={id} value={id}>
          {interviewTitle(title)}
        </option>
      ))}
    </Select>
  </div>
)
