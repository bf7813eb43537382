import { useEffect, useRef } from 'react'
import type { AnalyticCategory } from '../../../shared/analytic/analyticState'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import text from '../../frame/controls/text.module.css'
import { Paging } from '../../studio/Paging'
import {
  type ContentUnit,
  SOURCE_GONE,
  UNIT_STATUSES,
  type UnitSearch,
  type UnitStatus,
  unitStanding,
} from './findUnits'
import styles from './UnitList.module.css'

/** Units, or categories, on a page. */
export const CONTENT_PAGE = 20

interface UnitListProps {
  /** What the search has found. */
  units: readonly ContentUnit[]
  /** Whether there is anything to search. */
  isEmpty: boolean
  search: UnitSearch
  onSearch: (patch: Partial<UnitSearch>) => void
  page: number
  setPage: (page: number) => void
  selected: string
  onSelect: (id: string) => void
  busy: boolean
  categories: readonly AnalyticCategory[]
  interviews: readonly Pick<TranscriptMeta, 'id' | 'title'>[]
  /** Which categories a unit stands in, and why. */
  placement: (unitId: string) => string
  onScope: () => void
  onRead: () => void
}

/** The coded passages, and what is known of each. */
export function UnitList(props: UnitListProps) {
  const { units, isEmpty, onSearch, page, setPage, selected, onSelect, busy } = props
  const shown = units.slice(page * CONTENT_PAGE, (page + 1) * CONTENT_PAGE)
  const current = useRef<HTMLLIElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another unit is the current one.
  useEffect(() => {
    current.current?.scrollIntoView({ block: 'nearest' })
  }, [selected])

  return (
    <section aria-label="Content units" className={styles.pane}>
      <header className={styles.head}>
        <h2>Units</h2>
        <button type="button" className={buttons.quiet} onClick={props.onScope}>
          Scope
        </button>
      </header>
      <p className={text.small}>Passages you have coded, kept with their source.</p>
      <Filters {...props} />
      {units.length === 0 && (
        <div className={styles.none}>
          <p>{isEmpty ? 'Code a source passage to bring it here.' : 'No units match this view.'}</p>
          {isEmpty ? (
            <button type="button" className={buttons.button} onClick={props.onRead}>
              Read and code
            </button>
          ) : (
            <button type="button" className={buttons.button} onClick={() => onSearch(EVERYTHING)}>
              Show all units
            </button>
          )}
        </div>
      )}
      <ul className={styles.list}>
        {shown.map((unit) => (
          <li key={unit.id} ref={unit.id === selected ? current : undefined}>
            <button
              type="button"
              aria-pressed={unit.id === selected}
              disabled={busy}
              className={styles.unit}
              onClick={() => onSelect(unit.id)}
            >
              <small>
                {unit.source ? unit.source.transcript_title || 'Interview' : SOURCE_GONE}
              </small>
              <span className={styles.said}>{wordsOf(unit)}</span>
              <small className={styles.standing}>{unitStanding(unit)}</small>
              <small>{props.placement(unit.id)}</small>
            </button>
          </li>
        ))}
      </ul>
      <Paging
        page={page}
        total={units.length}
        set={setPage}
        size={CONTENT_PAGE}
        label="Source units"
      />
    </section>
  )
}

const EVERYTHING: UnitSearch = {
  categoryId: '',
  transcriptId: '',
  status: 'All units',
  words: '',
}

const wordsOf = ({ source, decision }: ContentUnit) =>
  source ? `“${source.quote}”` : decision?.summary || 'Saved unit with unavailable source'

type FiltersProps = Pick<UnitListProps, 'search' | 'onSearch' | 'categories' | 'interviews'>

const Filters = ({ search, onSearch, categories, interviews }: FiltersProps) => (
  <div className={styles.filters}>
    <input
      type="search"
      aria-label="Find a content unit"
      placeholder="Find a unit"
      className={fields.field}
      value={search.words}
      onChange={({ target }) => onSearch({ words: target.value })}
    />
    <Select
      aria-label="Unit status filter"
      value={search.status}
      onChange={({ target }) => onSearch({ status: target.value as UnitStatus })}
    >
      {UNIT_STATUSES.map((status) => (
        <option key={status}>{status}</option>
      ))}
    </Select>
    <Select
      aria-label="Interview filter"
      value={search.transcriptId}
      onChange={({ target }) => onSearch({ transcriptId: target.value })}
    >
      <option value="">Every interview</option>
      {interviews.map(({ id, title }) => (
        <option key={id} value={id}>
          {title || 'Interview'}
        </option>
      ))}
    </Select>
    {search.categoryId && (
      <span className={styles.chip}>
        <span>
          {categories.find(({ id }) => id === search.categoryId)?.name ?? 'Category filter'}
        </span>
        <button
          type="button"
          aria-label="Clear category filter"
          onClick={() => onSearch({ categoryId: '' })}
        >
          ×
        </button>
      </span>
    )}
  </div>
)
