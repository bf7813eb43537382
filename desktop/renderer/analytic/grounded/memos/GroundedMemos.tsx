import { useDeferredValue, useEffect, useMemo, useRef, useState } from 'react'
import type { AnalyticState } from '../../../../shared/analytic/analyticState'
import {
  filterGroundedMemos,
  type MemoFilter,
} from '../../../../shared/analytic/filterGroundedMemos'
import { type GroundedMemoRow, groundedMemos } from '../../../../shared/analytic/groundedMemos'
import type { DrawPassage } from '../../../coding/usePassages'
import { EmptyState } from '../../../frame/controls/EmptyState'
import { useFocusSoon } from '../../../frame/useFocusSoon'
import { CHOICES } from '../../../studio/ChoiceList'
import pane from '../../../studio/pane.module.css'
import { type StudioRoad, useDraft } from '../../../studio/useWorkspace'
import { useAnnotations, useCodes, useProject } from '../../../study/useStored'
import { MemoDesk } from './MemoDesk'
import { ALL_MEMOS, MemoLibrary } from './MemoLibrary'

interface GroundedMemosProps {
  road: StudioRoad<AnalyticState>
  /** Key of the memo that was open last. */
  remembered: string
  remember: (key: string) => void
  quote: DrawPassage
  openCategory: (categoryId: string) => void
  openComparison: (comparisonId: string) => void
}

/** All the memos of a study, wherever they were written, each beside the material that it is about. */
export function GroundedMemos(props: GroundedMemosProps) {
  const { road, remembered, remember } = props
  const memos = useMemos(road)
  const [key, setKey] = useState(() => remembered || firstWritten(memos))
  const memo = memos.find((memo) => memo.key === key)
  const [filter, setFilter] = useState({ ...ALL_MEMOS, archived: memo?.archived ?? false })
  const found = useMemo(() => filterGroundedMemos(memos, filter), [memos, filter])
  const [page, setPage] = useState(() => pageOf(found, key))
  const writing = useRef<HTMLTextAreaElement>(null)
  const focusSoon = useFocusSoon()
  useEffect(() => remember(key), [remember, key])

  function open(key: string) {
    setKey(key)
    focusSoon(() => writing.current)
  }

  /** Lists all that is in use, or all that is archived, from the page on which the memo stands. */
  function showInList(memo: GroundedMemoRow) {
    const filter: MemoFilter = { ...ALL_MEMOS, archived: memo.archived }
    setFilter(filter)
    setPage(pageOf(filterGroundedMemos(memos, filter), memo.key))
  }

  function openComparisonMemo(comparisonId: string) {
    const memo = memos.find(({ key }) => key === `comparison:${comparisonId}`)
    if (!memo) return
    showInList(memo)
    open(memo.key)
  }

  return (
    <div data-fills="" className={pane.beside}>
      <MemoLibrary
        {...{ road, found, filter, page }}
        chosen={key}
        onFilter={(filter) => {
          setFilter(filter)
          setPage(0)
        }}
        onPage={setPage}
        onOpen={open}
      />
      <section aria-label="Grounded memo workspace" className={pane.desk}>
        {memo ? (
          <MemoDesk
            {...props}
            {...{ memo, writing, openComparisonMemo }}
            onShowInList={found.includes(memo) ? undefined : () => showInList(memo)}
          />
        ) : (
          <EmptyState title="This memo is no longer available">
            Its original item may have been removed. Choose another memo, or use Undo to restore the
            last change.
          </EmptyState>
        )}
      </section>
    </div>
  )
}

/** The library follows what is typed as soon as that has been painted. */
function useMemos({ controller, projectId }: StudioRoad<AnalyticState>): GroundedMemoRow[] {
  const draft = useDeferredValue(useDraft(controller, (draft) => draft))
  const annotations = useAnnotations(projectId).value
  const codes = useCodes(projectId).value
  const interviews = useProject(projectId).value?.transcripts
  return useMemo(
    () => groundedMemos(draft, annotations ?? [], codes ?? [], interviews ?? []),
    [draft, annotations, codes, interviews],
  )
}

const firstWritten = (memos: readonly GroundedMemoRow[]): string =>
  memos.find(({ archived, text, question }) => !archived && (text + question).trim())?.key ??
  'sampling'

const pageOf = (memos: readonly GroundedMemoRow[], key: string): number =>
  Math.max(0, Math.floor(memos.findIndex((memo) => memo.key === key) / CHOICES))
