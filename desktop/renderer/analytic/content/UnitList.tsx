/*
 * Lists the coded passages that match the current search, with their standing and placement, and
 * lets the user pick one. Search words, filters, page and selection belong to the parent: each
 * control reports a change upwards and shows what comes back as props. The one thing done here on
 * its own is scrolling, so that the chosen unit stays in view.
 */
import { useEffect, useRef } from 'react'
import type { AnalyticCategory } from '../../../shared/analytic/analyticState'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import buttons from '../../frame/controls/buttons.module.css'
import { Select } from '../../frame/controls/Select'
import text from '../../frame/controls/text.module.css'
import { ChoiceList } from '../../studio/ChoiceList'
import pane from '../../studio/pane.module.css'
import {
  type ContentUnit,
  SOURCE_GONE,
  UNIT_STATUSES,
  type UnitSearch,
  type UnitStatus,
  unitStanding,
} from './findUnits'
import styles from './UnitList.module.css'

/**
 * Includes the props of the filters, so the whole object can be spread into Filters.
 */
interface UnitListProps extends FiltersProps {
  /** What the search has found. */
  units: readonly ContentUnit[]
  /** Whether there is anything to search. */
  isEmpty: boolean
  page: number
  onPage: (page: number) => void
  selected: string
  onSelect: (unitId: string) => void
  /** Which categories a unit stands in, and why. */
  placement: (unit: ContentUnit) => string
  onScope: () => void
  onRead: () => void
}

/**
 * Sets all the search fields, the category among them, so that passing it as a patch leaves no
 * filter behind.
 */
const EVERYTHING: UnitSearch = {
  categoryId: '',
  transcriptId: '',
  status: 'All units',
  words: '',
}

/** The coded passages, and what is known of each. */
export function UnitList(props: UnitListProps) {
  const { units, isEmpty, search, onSearch, selected, onSelect, placement } = props
  const list = useRef<HTMLElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another unit is the one in hand.
  useEffect(() => {
    // Finds the row through its pressed button, so it depends on the list marking the chosen item
    // that way. There is no such row if the unit is on another page or filtered out, and the list
    // then goes to its top.
    const entry = list.current?.querySelector('li:has([aria-pressed="true"])')
    // With nearest, a row already in full view doesn't move. The first row has no sibling before
    // it and takes the other branch, which also brings the search and filters into view.
    if (entry?.previousElementSibling) entry.scrollIntoView({ block: 'nearest' })
    // Before the first one stands how to find others.
    else list.current?.scrollTo({ top: 0 })
  }, [selected])

  // Nothing coded and nothing found are told apart: the first offers to read and code, the second
  // to drop the filters. The two buttons don't appear together.
  return (
    <section ref={list} aria-label="Content units" className={pane.library}>
      <header className={styles.head}>
        <h2>Units</h2>
        <button type="button" className={buttons.quiet} onClick={props.onScope}>
          Scope
        </button>
      </header>
      <p className={text.small}>Passages you have coded, kept with their source.</p>
      <ChoiceList
        search={{
          label: 'Find a content unit',
          placeholder: 'Find a unit',
          value: search.words,
          // Passes just the field that changed. The parent has to merge it into the search, or the
          // filters would be lost with each letter typed.
          change: (words) => onSearch({ words }),
        }}
        filters={<Filters {...props} />}
        items={units}
        describe={(unit) => ({
          id: unit.id,
          name: unit.source ? unit.source.transcript_title || 'Interview' : SOURCE_GONE,
          text: wordsOf(unit),
          isSaid: true,
          standing: [unitStanding(unit), placement(unit)],
        })}
        chosen={selected}
        onChoose={({ id }) => onSelect(id)}
        page={props.page}
        onPage={props.onPage}
        label="Source units"
        none={isEmpty ? 'Code a source passage to bring it here.' : 'No units match this view.'}
      />
      {isEmpty && (
        <button type="button" className={buttons.button} onClick={props.onRead}>
          Read and code
        </button>
      )}
      {!isEmpty && units.length === 0 && (
        <button type="button" className={buttons.button} onClick={() => onSearch(EVERYTHING)}>
          Show all units
        </button>
      )}
    </section>
  )
}

/**
 * A unit whose source is gone is shown by its note. The || matters here, since a note may be an
 * empty string, which would otherwise leave the row without text.
 */
const wordsOf = ({ source, decision }: ContentUnit) =>
  source ? `“${source.quote}”` : decision?.summary || 'Saved unit with unavailable source'

interface FiltersProps {
  search: UnitSearch
  onSearch: (patch: Partial<UnitSearch>) => void
  categories: readonly AnalyticCategory[]
  interviews: readonly Pick<TranscriptMeta, 'id' | 'title'>[]
}

/**
 * An empty string means no filter, which is why it is the value of the option for all interviews.
 * The status options have no value of their own, so the browser reports their text, and the cast
 * holds because they come from UNIT_STATUSES. A category can't be chosen here, only cleared, and
 * its chip falls back to a general label if the id is not among the categories.
 */
const Filters = ({ search, onSearch, categories, interviews }: FiltersProps) => (
  <div className={styles.filters}>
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
        <span className={text.twoLines}>
          {categories.find(({ id }) => id === search.categoryId)?.name ?? 'Category filter'}
        </span>
        <button
          type="button"
          aria-label="Clear category filter"
          className={buttons.icon}
          onClick={() => onSearch({ categoryId: '' })}
        >
          ×
        </button>
      </span>
    )}
  </div>
)
