import type { AnalyticState } from '../../../../shared/analytic/analyticState'
import type { MemoFilter } from '../../../../shared/analytic/filterGroundedMemos'
import { type GroundedMemoRow, MEMO_LABELS } from '../../../../shared/analytic/groundedMemos'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'
import { Select } from '../../../frame/controls/Select'
import { ChoiceList } from '../../../studio/ChoiceList'
import pane from '../../../studio/pane.module.css'
import { type StudioRoad, useDraft } from '../../../studio/useWorkspace'
import { ViewMenu } from '../../../studio/ViewMenu'
import styles from './MemoLibrary.module.css'

export const ALL_MEMOS: MemoFilter = {
  search: '',
  kind: 'all',
  categoryId: '',
  writing: 'all',
  archived: false,
}

const WRITING: Record<MemoFilter['writing'], string> = {
  all: 'All memos',
  written: 'With writing',
  blank: 'Blank memos',
}

interface MemoLibraryProps {
  road: StudioRoad<AnalyticState>
  found: readonly GroundedMemoRow[]
  filter: MemoFilter
  onFilter: (filter: MemoFilter) => void
  page: number
  onPage: (page: number) => void
  chosen: string
  onOpen: (key: string) => void
}

/** The memos of a study, to be found by their words and by what they lead to. */
export function MemoLibrary(props: MemoLibraryProps) {
  const { road, found, filter, onFilter, page, onPage, chosen, onOpen } = props
  const change = (patch: Partial<MemoFilter>) => onFilter({ ...filter, ...patch })
  const isFiltered = Object.entries(ALL_MEMOS).some(
    ([name, value]) => filter[name as keyof MemoFilter] !== value,
  )
  return (
    <section aria-label="Grounded theory memos" className={pane.library}>
      <h2>Memos</h2>
      <ChoiceList
        label="Memo library"
        search={{
          label: 'Find a memo',
          placeholder: 'Find writing or linked material',
          value: filter.search,
          change: (search) => change({ search }),
        }}
        filters={
          <div className={styles.filters}>
            <Select
              aria-label="Memo type"
              value={filter.kind}
              onChange={({ target }) => change({ kind: target.value as MemoFilter['kind'] })}
            >
              <option value="all">All memo types</option>
              {Object.entries(MEMO_LABELS).map(([kind, label]) => (
                <option key={kind} value={kind}>
                  {label}
                </option>
              ))}
            </Select>
            <ViewMenu label="Filter" align="start" initialFocusSelector="select">
              <Filters {...{ road, filter, change }} />
            </ViewMenu>
            {isFiltered && (
              <button type="button" className={buttons.quiet} onClick={() => onFilter(ALL_MEMOS)}>
                Clear filters
              </button>
            )}
          </div>
        }
        items={found}
        describe={({ key, kind, title, text, question, archived }) => ({
          id: key,
          kind:
            kind === 'sampling' ? undefined : MEMO_LABELS[kind] + (archived ? ' · Archived' : ''),
          name: title,
          text: text || question || 'Start writing here',
        })}
        chosen={chosen}
        onChoose={({ key }) => onOpen(key)}
        page={page}
        onPage={onPage}
        none="No memos match these filters. Your writing is kept in the study."
      />
    </section>
  )
}

interface FiltersProps extends Pick<MemoLibraryProps, 'road' | 'filter'> {
  change: (patch: Partial<MemoFilter>) => void
}

function Filters({ road, filter, change }: FiltersProps) {
  const categories = useDraft(road.controller, (draft) => draft.categories)
  return (
    <>
      <label className={fields.group}>
        <span className={fields.label}>Linked category</span>
        <Select
          value={filter.categoryId}
          onChange={({ target }) => change({ categoryId: target.value })}
        >
          <option value="">All categories</option>
          {categories.map(({ id, name, archived }) => (
            <option key={id} value={id}>
              {archived ? `${name} (archived)` : name}
            </option>
          ))}
        </Select>
      </label>
      <label className={fields.group}>
        <span className={fields.label}>Writing</span>
        <Select
          value={filter.writing}
          onChange={({ target }) => change({ writing: target.value as MemoFilter['writing'] })}
        >
          {Object.entries(WRITING).map(([key, name]) => (
            <option key={key} value={key}>
              {name}
            </option>
          ))}
        </Select>
      </label>
      <label className={styles.archived}>
        <input
          type="checkbox"
          checked={filter.archived}
          onChange={({ target }) => change({ archived: target.checked })}
        />
        Archived memos
      </label>
    </>
  )
}
