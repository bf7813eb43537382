/*
 * Leads the annotations of a study through a chain: marks are applied, those in the bank picked,
 * choices worked out from them, and the filters used to find what is shown. The export and the
 * list get the same result, so a file holds the quotations that pass the filters on the screen.
 * Filters and view live here; the components below only report what was chosen.
 */
import { useCallback, useState } from 'react'
import { useParams, useSearchParams } from 'react-router'
import { countOf } from '../../../shared/plain/countOf'
import { PageHeader } from '../../frame/controls/PageHeader'
import { Select } from '../../frame/controls/Select'
import { Page } from '../../frame/Page'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { ReadState } from '../../study/ReadState'
import { useAnnotations, useCodes, useProject } from '../../study/useStored'
import { useActions } from '../useActions'
import { useFileExport } from '../useFileExport'
import { ExportQuotes } from './ExportQuotes'
import { QuoteFilterBar } from './QuoteFilterBar'
import { QuoteList } from './QuoteList'
import {
  choicesFor,
  type FilterKey,
  isFiltered,
  NO_FILTERS,
  offeredFilters,
  shownQuotations,
} from './quoteFilters'
import { type QuoteView, VIEWS, viewIn } from './quoteViews'
import { useMarks } from './useMarks'

/** The saved quotations of a study. Another study starts them afresh. */
export function QuoteBankScreen() {
  const { projectId = '' } = useParams()
  // React drops a component's state when its key changes. Without the key, the filters of one
  // study would stay on in the next.
  return <QuoteBank key={projectId} projectId={projectId} />
}

/** As many quotations are in view anyway. */
const FEW = 5

function QuoteBank({ projectId }: { projectId: string }) {
  const read = useAnnotations(projectId)
  const codes = useCodes(projectId).value
  const interviews = useProject(projectId).value?.transcripts
  const { act, told } = useActions(projectId)
  const file = useFileExport(projectId)
  // Everything below uses these annotations and not the ones just read, so a mark shows and counts
  // before it is stored.
  const [annotations, mark] = useMarks(projectId, read.value, act)
  const [chosen, setFilters] = useState(NO_FILTERS)
  const [address] = useSearchParams()
  // The address is looked at once, on mounting. A later change of it doesn't switch the view.
  const [view, setView] = useState(() => viewIn(address))
  // Stays the same function between renders, which the memoised lists of the filter bar rely on.
  // It works from the current filters, so two choices in quick succession both hold.
  const choose = useCallback(
    (key: FilterKey, value: string) => setFilters((now) => ({ ...now, [key]: value })),
    [],
  )

  // Also empty while nothing is read, which is why the header and the list ask for the annotations
  // themselves before they speak of an empty bank.
  const bank = annotations?.filter(({ in_quote_bank }) => in_quote_bank) ?? []
  // Worked out from the whole bank, not from what is shown, so one filter doesn't shorten the
  // lists of the others.
  const choices = useKeptEqual(choicesFor(bank, interviews, codes))
  const filters = offeredFilters(chosen, choices)
  // May be empty while the bank isn't. The bar below shows from six quotations on, and with fewer
  // as long as a filter is set, so that a filter can still be cleared.
  const shown = shownQuotations(bank, filters, { interviews, codes })
  return (
    <Page wide>
      <PageHeader
        title="Saved quotations"
        subtitle={
          !read.error &&
          // Until they are counted, a line is kept free.
          (annotations
            ? `${countOf(bank.length, 'passage')} saved across this project's interviews.`
            : '\u00a0')
        }
        actions={
          annotations && (
            <>
              {bank.length > 0 && <ViewChoice view={view} onChoose={setView} />}
              <ExportQuotes projectId={projectId} quotations={shown} file={file} />
            </>
          )
        }
      />
      {told}
      {file.told}
      <ReadState of={[read]} waiting="Opening quotations…" />
      {(bank.length > FEW || isFiltered(filters)) && (
        <QuoteFilterBar
          choices={choices}
          filters={filters}
          counts={`${shown.length}/${bank.length}`}
          choose={choose}
          clear={() => setFilters(NO_FILTERS)}
        />
      )}
      {annotations && (
        <QuoteList
          projectId={projectId}
          quotations={shown}
          view={view}
          codes={codes}
          mark={mark}
          isBankEmpty={bank.length === 0}
        />
      )}
    </Page>
  )
}

interface ViewChoiceProps {
  view: QuoteView
  onChoose: (view: QuoteView) => void
}

/**
 * The cast holds because the options are made from the keys of the views.
 */
const ViewChoice = ({ view, onChoose }: ViewChoiceProps) => (
  <Select
    title="View"
    aria-label="View"
    value={view}
    onChange={({ target }) => onChoose(target.value as QuoteView)}
  >
    {Object.entries(VIEWS).map(([key, name]) => (
      <option key={key} value={key}>
        {name}
      </option>
    ))}
  </Select>
)
