/*
 * Lists the saved comparisons, with a search, a switch for the archived ones and a button to begin
 * another. Search, page and choice are held by the parent and come in as props, so it can reset
 * them when a comparison is started. The list arrives already split by the archive switch, and the
 * search then narrows what is shown. searchText and episodeNames turn each record and its accounts
 * into words for the search and for the entry.
 */
import type {
  NarrativeAccountRecord,
  NarrativeComparisonRecord,
} from '../../../../shared/analytic/analyticState'
import {
  accountComparisonName,
  comparedAccounts,
} from '../../../../shared/analytic/narrativeAccounts'
import { finder } from '../../../../shared/plain/finder'
import buttons from '../../../frame/controls/buttons.module.css'
import { ArchivedBox } from '../../../studio/ArchivedBox'
import { ChoiceList } from '../../../studio/ChoiceList'
import pane from '../../../studio/pane.module.css'
import type { ArchiveSwitch } from '../../../studio/useArchived'

interface ComparisonLibraryProps {
  accounts: readonly NarrativeAccountRecord[]
  /**
   * The switch together with the comparisons on the side it is set to.
   */
  list: ArchiveSwitch & { shown: readonly NarrativeComparisonRecord[] }
  search: string
  onSearch: (search: string) => void
  page: number
  onPage: (page: number) => void
  chosenId: string | undefined
  onChoose: (comparisonId: string) => void
  onBegin: () => void
}

/** The comparisons that were made, and the way to another. */
export function ComparisonLibrary(props: ComparisonLibraryProps) {
  const { accounts, list, search, onPage } = props
  const isFound = finder(search)
  // Searches the shown side alone, so an archived comparison isn't found while those in use are
  // listed.
  const found = list.shown.filter((comparison) => isFound(searchText(accounts, comparison)))
  // Stands in for the switch's own showArchived, which is why it comes after the spread of list
  // further down.
  function showArchived(shows: boolean) {
    list.showArchived(shows)
    // The other side may have fewer pages, so it begins at the first.
    onPage(0)
  }
  // For an empty list without a search; with one, the list says that nothing matches.
  const none = list.showsArchived
    ? 'No archived comparisons.'
    : 'Your saved comparisons will appear here.'
  return (
    <section aria-label="Narrative comparisons" className={pane.library}>
      <h2>Comparisons</h2>
      <button type="button" className={buttons.button} onClick={props.onBegin}>
        New comparison
      </button>
      <ChoiceList
        search={{
          label: 'Find an account comparison',
          placeholder: 'Find a comparison',
          value: search,
          change: props.onSearch,
        }}
        items={found}
        describe={(comparison) => ({
          id: comparison.id,
          name: accountComparisonName(accounts, comparison),
          facts: [
            comparison.title.trim() && comparedAccounts(accounts, comparison),
            episodeNames(accounts, comparison),
          ],
          text: comparison.memo || 'No comparison memo yet',
        })}
        chosen={props.chosenId ?? ''}
        onChoose={({ id }) => props.onChoose(id)}
        page={props.page}
        onPage={onPage}
        label="Account comparisons"
        none={search ? 'No comparisons match.' : none}
      />
      <ArchivedBox label="Archived comparisons" list={{ ...list, showArchived }} />
    </section>
  )
}

/**
 * The names of the accounts are included even when the comparison has a title of its own, so it
 * can be found by either. Episode names are shown in the entry but not searched.
 */
const searchText = (
  accounts: readonly NarrativeAccountRecord[],
  comparison: NarrativeComparisonRecord,
): string =>
  [
    comparison.title,
    comparedAccounts(accounts, comparison),
    comparison.memo,
    comparison.question,
  ].join(' ')

/** What a comparison is about, in the order ticked; empty for the whole accounts. */
function episodeNames(
  accounts: readonly NarrativeAccountRecord[],
  { leftAccountId, rightAccountId, episodeIds = [] }: NarrativeComparisonRecord,
): string {
  // Gathers the episodes of both accounts for the lookup. The order found here doesn't matter,
  // because the names follow episodeIds.
  const episodes = accounts
    .filter(({ id }) => id === leftAccountId || id === rightAccountId)
    .flatMap(({ episodes }) => episodes)
  // An id without an episode keeps its place: for e2, named “Return”, and then e1, since removed,
  // this gives “Return, Episode since removed”.
  return episodeIds
    .map((id) => episodes.find((episode) => episode.id === id)?.name ?? 'Episode since removed')
    .join(', ')
}
