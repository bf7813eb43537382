/*
 * Shows the personal themes that can be dragged or sent to a group theme, under a heading for each
 * interview. The pool, either all or only the ungrouped ones, is sorted by interview, then
 * narrowed by the interview filter and the search, then cut to the rows in reach, and only then
 * split into groups. The split relies on the sorting before it. When nothing is left, the reason
 * decides which message stands in its place.
 */
import { type ReactNode, useDeferredValue, useMemo, useState } from 'react'
import { finder } from '../../../../shared/plain/finder'
import buttons from '../../../frame/controls/buttons.module.css'
import { EmptyState } from '../../../frame/controls/EmptyState'
import fields from '../../../frame/controls/fields.module.css'
import { Select } from '../../../frame/controls/Select'
import text from '../../../frame/controls/text.module.css'
import { useRowsInReach } from '../../../frame/useRowsInReach'
import type { StudioDesk } from '../../StudioDesk'
import type { CrossCaseEvidence, PersonalThemeEvidence } from '../evidence/crossCaseEvidence'
import { isSwitch, useCrossCaseView } from '../useCrossCaseView'
import styles from './GroupThemeBoard.module.css'
import type { GroupActions } from './groupActions'
import { PetRow } from './PetRow'

interface PetPoolProps {
  desk: StudioDesk
  model: CrossCaseEvidence
  actions: GroupActions
  isBusy: boolean
  /**
   * The interview at hand, used only for the way to its personal themes when there are none at
   * all. It does not narrow the list; `filter` does.
   */
  caseId: string
}

/** The personal themes that can be brought together, by interview. */
export function PetPool({ desk, model, actions, isBusy, caseId }: PetPoolProps) {
  const [showsAll, setShowsAll] = useCrossCaseView(desk.project.id, 'board-all', false, isSwitch)
  const [filter, setFilter] = useState('')
  const [query, setQuery] = useState('')
  // Lags behind `query` while React is busy, so typing stays quick and the list follows.
  const wanted = useDeferredValue(query)
  const pool = showsAll ? model.pets : model.ungrouped
  // The `caseId` inside the callback is that of the personal theme and hides the prop of the same
  // name. An empty `filter` lets every interview through. A theme must pass both tests, and its
  // summary is searched as well as its name.
  const listed = useMemo(() => {
    const isFound = finder(wanted)
    return byCase(pool, model).filter(
      ({ theme, caseId }) => (!filter || caseId === filter) && isFound(theme.name, theme.summary),
    )
  }, [pool, model, filter, wanted])
  // The heading counts `listed`, not `rows`, so its number does not grow as further rows come into
  // reach.
  const { rows, end } = useRowsInReach(listed, 40)
  return (
    <section aria-label="Personal themes to organise" className={styles.pane}>
      <header className={styles.head}>
        <h3>{showsAll ? 'All personal themes' : 'Not yet grouped'}</h3>
        <span className={text.quiet}>{listed.length}</span>
        <label className={styles.all}>
          <input
            type="checkbox"
            checked={showsAll}
            onChange={({ target }) => setShowsAll(target.checked)}
          />
          All personal themes
        </label>
      </header>
      <div className={styles.tools}>
        <input
          type="search"
          aria-label="Find personal themes"
          placeholder="Find a personal theme…"
          className={fields.field}
          value={query}
          onChange={({ target }) => setQuery(target.value)}
        />
        <Select
          aria-label="Filter personal themes by interview"
          value={filter}
          onChange={({ target }) => setFilter(target.value)}
        >
          <option value="">All interviews</option>
          {model.cases.map(({ id, label }) => (
            <option key={id} value={id}>
              {label}
            </option>
          ))}
        </Select>
      </div>
      <section
        aria-label="Available personal themes"
        data-material-scroll=""
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls by keyboard.
        tabIndex={0}
        className={styles.list}
      >
        {casesIn(rows).map(({ caseId, pets }) => (
          <section key={caseId}>
            <h4>{model.caseLabel(caseId)}</h4>
            <ul>
              {pets.map((pet) => (
                <PetRow
                  key={pet.theme.id}
                  desk={desk}
                  model={model}
                  pet={pet}
                  actions={actions}
                  isBusy={isBusy}
                />
              ))}
            </ul>
          </section>
        ))}
        {end}
        {listed.length === 0 && (
          <NothingListed
            hasPets={model.pets.length > 0}
            isSearched={query !== '' || filter !== ''}
            action={
              caseId && (
                <button
                  type="button"
                  className={buttons.button}
                  onClick={() => desk.select({ kind: 'petbuilder', id: caseId })}
                >
                  Go to Personal themes
                </button>
              )
            }
          />
        )}
      </section>
    </section>
  )
}

/** In the order of their interviews; those without one that is known come last. */
function byCase(pets: readonly PersonalThemeEvidence[], { cases }: CrossCaseEvidence) {
  const places = new Map(cases.map(({ id }, place) => [id, place]))
  // An interview that is not in `cases` gets a place one past the last, which puts it at the end.
  const placeOf = ({ caseId }: PersonalThemeEvidence) => places.get(caseId) ?? cases.length
  // `toSorted` copies, so the model's own array keeps its order, and it is stable, so themes of
  // one interview stay as they were among themselves. With cases A and B, the themes B1, A1, X1,
  // A2 have places 1, 0, 2, 0 and come out as A1, A2, B1, X1.
  return pets.toSorted((a, b) => placeOf(a) - placeOf(b))
}

/** Those that follow each other, by interview. */
function casesIn(pets: readonly PersonalThemeEvidence[]) {
  const cases: { caseId: string; pets: PersonalThemeEvidence[] }[] = []
  for (const pet of pets) {
    // Undefined for the first theme, which therefore opens a group. Only the last group is
    // compared: A, A, B gives two groups, but an unsorted A, B, A would give three, with A as a
    // key twice.
    const last = cases.at(-1)
    if (last?.caseId === pet.caseId) last.pets.push(pet)
    else cases.push({ caseId: pet.caseId, pets: [pet] })
  }
  return cases
}

interface NothingListedProps {
  hasPets: boolean
  isSearched: boolean
  action: ReactNode
}

/**
 * The order of the checks matters. A search or filter is ruled out first, since it can empty the
 * list whatever the pool holds. If there are personal themes even so, the pool was the ungrouped
 * ones and all are grouped. Only the last case, with no personal themes at all, shows `action`.
 */
function NothingListed({ hasPets, isSearched, action }: NothingListedProps) {
  if (isSearched) return <p className={styles.none}>No personal themes match this view.</p>
  if (hasPets) {
    return (
      <p className={styles.none}>
        All personal themes are grouped. Use All personal themes to revisit their connections.
      </p>
    )
  }
  return (
    <EmptyState title="No personal themes yet." action={action}>
      A group theme gathers personal themes from across the interviews, so each interview’s
      statements are clustered into personal themes first.
    </EmptyState>
  )
}
