/*
 * Lists the saved comparisons with a search, pages and a switch to the archived ones. The search
 * words, the page and the choice are held by the parent, which can therefore reset them when a
 * comparison is begun. Records first pass the archive filter in `list`, then the search, and what
 * is left goes to `ChoiceList`. The same helpers make the type, scope and title shown on a row and
 * the words it is found by, so what can be read there can also be searched.
 */
import { useMemo } from 'react'
import type { GroundedComparisonRecord } from '../../../../shared/analytic/analyticState'
import {
  comparisonItems,
  comparisonTitle,
  comparisonType,
} from '../../../../shared/analytic/groundedComparisons'
import { finder } from '../../../../shared/plain/finder'
import type { TranscriptMeta } from '../../../../shared/study/projectRecords'
import buttons from '../../../frame/controls/buttons.module.css'
import { ArchivedBox } from '../../../studio/ArchivedBox'
import { ChoiceList } from '../../../studio/ChoiceList'
import pane from '../../../studio/pane.module.css'
import type { useArchived } from '../../../studio/useArchived'
import type { GroundedMaterial } from './useGroundedMaterial'

interface ComparisonLibraryProps {
  /**
   * The archive filter is shared with the parent, which switches it back when a comparison is
   * begun.
   */
  list: ReturnType<typeof useArchived<GroundedComparisonRecord>>
  material: GroundedMaterial
  interviews: readonly Pick<TranscriptMeta, 'id' | 'title'>[]
  chosen: string
  search: string
  setSearch: (words: string) => void
  page: number
  setPage: (page: number) => void
  onChoose: (comparisonId: string) => void
  onNew: () => void
}

/** The comparisons of a study, to go back to. */
export function ComparisonLibrary(props: ComparisonLibraryProps) {
  const { list, material, interviews, chosen, search, setSearch, page, setPage } = props
  const { shown } = list
  // Trimmed, so that typing only spaces counts as no search: the full list stays and the message
  // for an empty list doesn't speak of matches.
  const wanted = search.trim()
  const found = useMemo(() => {
    const isFound = finder(wanted)
    // Without a search the list is passed on as it is, and no words are put together. With one,
    // each comparison's text is built anew whenever the records, the material, the interviews or
    // the words change.
    return wanted ? shown.filter((one) => isFound(wordsOf(one, material, interviews))) : shown
  }, [shown, wanted, material, interviews])
  function showArchived(shows: boolean) {
    list.showArchived(shows)
    // The other list may be shorter, and the page reached in this one might not exist there.
    setPage(0)
  }
  return (
    <section aria-label="Saved comparisons" className={pane.library}>
      <header className={pane.title}>
        <h2>Comparisons</h2>
        <button type="button" className={buttons.button} onClick={props.onNew}>
          New comparison
        </button>
      </header>
      <ChoiceList
        label="Saved comparisons"
        search={{
          label: 'Find a comparison',
          placeholder: 'Find a comparison',
          value: search,
          change: setSearch,
        }}
        items={found}
        describe={(one) => ({
          id: one.id,
          kind: comparisonType(one) + scopeOf(one, interviews),
          name: comparisonTitle(one, material),
          text: one.memo || 'No memo yet',
        })}
        chosen={chosen}
        onChoose={({ id }) => props.onChoose(id)}
        page={page}
        onPage={setPage}
        none={
          wanted
            ? 'No comparisons match your search.'
            : list.showsArchived
              ? 'No archived comparisons.'
              : 'Your comparisons will be kept here.'
        }
      />
      <ArchivedBox label="Archived comparisons" list={{ ...list, showArchived }} />
    </section>
  )
}

/** " · Interview 01, Interview 02", or nothing for the whole study. */
function scopeOf(
  { transcriptIds = [] }: GroundedComparisonRecord,
  interviews: ComparisonLibraryProps['interviews'],
): string {
  // The titles keep the order in which the interviews were ticked. With one named Interview 01 and
  // one that has gone, the result is " · Interview 01, Interview since removed".
  const titles = transcriptIds.map((id) => {
    const interview = interviews.find((one) => one.id === id)
    // An interview without a title and one that is no longer in the study are told apart: the
    // first is still found and just has no name.
    return interview ? interview.title || 'Interview' : 'Interview since removed'
  })
  return titles.length > 0 ? ` · ${titles.join(', ')}` : ''
}

/** All by which a comparison is found, in lower case. */
function wordsOf(
  comparison: GroundedComparisonRecord,
  material: GroundedMaterial,
  interviews: ComparisonLibraryProps['interviews'],
): string {
  const { memo, question, categoryId } = comparison
  // A category adds its definition and an incident its quotation. If either can't be found the
  // value is undefined, which `join` turns into an empty piece, so the comparison can still be
  // found by its memo and question.
  const compared = comparisonItems(comparison).map(({ kind, id }) =>
    kind === 'category' ? material.category(id)?.definition : material.extract(id)?.quote,
  )
  return [
    comparisonTitle(comparison, material),
    comparisonType(comparison),
    scopeOf(comparison, interviews),
    memo,
    question,
    material.category(categoryId)?.name,
    ...compared,
  ].join(' ')
}
