/*
 * Puts together the codebook page of one project. The stored codes and annotations pass through
 * the filters, and the codes in reach become cards. Changes go the other way, through
 * `codeActions` or `add`, which send their requests by way of `act`. The state of the open card is
 * shared between the list and the actions, so that an action can close a card and move the focus.
 */
import { useState } from 'react'
import { useParams } from 'react-router'
import { extractsWith } from '../../coding/extractsWith'
import { useExportAnonymised } from '../../export/exportPreferences'
import { PseudonymChoice } from '../../export/PseudonymChoice'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { PageHeader } from '../../frame/controls/PageHeader'
import text from '../../frame/controls/text.module.css'
import { Page } from '../../frame/Page'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { ReadState } from '../../study/ReadState'
import { useAnnotations, useCodes } from '../../study/useStored'
import { NewRecord } from '../cards/NewRecord'
import { useForgetsGoneCards } from '../cards/useCardDraft'
import { useOpenCard } from '../cards/useOpenCard'
import { useActions } from '../useActions'
import { useFileExport } from '../useFileExport'
import { useHistoryKeys } from '../useHistoryKeys'
import { CodeCard } from './CodeCard'
import { CodeFilterRow } from './CodeFilterRow'
import { codeActions } from './codeActions'
import { NoCodes } from './NoCodes'
import { linkedThemes, NO_FILTERS, offeredFilters, shownCodes } from './shownCodes'

/** The codes of a study. Another study starts them afresh. */
export function CodebookScreen() {
  const { projectId = '' } = useParams()
  // The key does this: with another id React drops the old `Codebook`, and its filters and open
  // card with it.
  return <Codebook key={projectId} projectId={projectId} />
}

/** As many codes are in view anyway. */
const FEW = 3

function Codebook({ projectId }: { projectId: string }) {
  const read = useCodes(projectId)
  const extracts = useAnnotations(projectId)
  const annotations = extracts.value
  // Empty also while the codes are being read. That is why `NoCodes` below asks `read.value`
  // itself, and does not call a codebook empty too early.
  const codes = read.value ?? []
  const [chosen, setFilters] = useState(NO_FILTERS)
  const themes = linkedThemes(codes)
  // Worked out at each render, while `chosen` stays as it was picked. When the last code linked to
  // the chosen theme loses that link, all themes are shown; when a code links to it again, the
  // choice counts once more.
  const filters = offeredFilters(chosen, themes)
  // Compares the values in their order, so no filters gives `,all,` and a search for “sea” gives
  // `sea,all,`. This keeps the filter row in place for a small codebook too, where a filter could
  // otherwise not be taken back.
  const isFiltered = Object.values(filters).join() !== Object.values(NO_FILTERS).join()
  const shown = shownCodes(codes, annotations, filters)
  // Only these rows get a card. The actions below are given the whole of `shown`, so a neighbour
  // is looked for in the full list.
  const { rows, end } = useRowsInReach(shown)
  const { act, refuse, say, told } = useActions(projectId)
  useHistoryKeys(projectId, { act, say })
  const cards = useOpenCard()
  useForgetsGoneCards(projectId)
  const [anonymised] = useExportAnonymised(projectId)
  const file = useFileExport(projectId)
  // Made anew at each render with the lists of that moment. An action that waits for an answer
  // goes on with the lists it started from.
  const actions = codeActions(projectId, { act, refuse }, cards, codes, annotations, shown)

  async function add(name: string) {
    // If adding fails, the filters stay as they are.
    const isAdded = await act(`add ${name}`, () => api.codebook.add(projectId, { name }))
    // Nobody should look for it in vain.
    if (isAdded) setFilters(NO_FILTERS)
    return isAdded
  }
  // The button is disabled while this runs, so it can't start a second export in the meantime.
  const exportMarkdown = () =>
    file.run({
      request: () => api.codebook.exportMarkdown(projectId, { anonymised }),
      written: 'Codebook exported',
      failed: 'The codebook could not be exported',
    })

  return (
    <Page>
      <PageHeader
        title="Codebook"
        subtitle="Code definitions live here; passages in transcripts reference them, so renaming is always safe."
        actions={
          <>
            <PseudonymChoice
              projectId={projectId}
              title="Names, definitions and examples go through the pseudonym map before they are written"
            />
            <button
              type="button"
              className={buttons.button}
              disabled={file.isRunning}
              onClick={exportMarkdown}
            >
              Export as Markdown
            </button>
          </>
        }
      />
      {told}
      {file.told}
      <ReadState of={[read, extracts]} waiting="Opening codebook…" />
      <NewRecord
        placeholder="New code name…"
        hint="Tip: you can also create codes directly while highlighting transcript text."
        onAdd={add}
      >
        Add code
      </NewRecord>
      {(codes.length > FEW || isFiltered) && (
        <CodeFilterRow themes={themes} filters={filters} onChange={setFilters} />
      )}
      {read.value?.length === 0 && <NoCodes />}
      {codes.length > 0 && shown.length === 0 && (
        <p className={text.quiet}>No codes match the filters.</p>
      )}
      <ul>
        {rows.map((code) => (
          <CodeCard
            key={code.id}
            projectId={projectId}
            code={code}
            passages={extractsWith(annotations, code.id)}
            isOpen={code.id === cards.openId}
            onToggle={cards.toggle}
            actions={actions}
          />
        ))}
      </ul>
      {end}
    </Page>
  )
}
