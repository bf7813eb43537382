import { type RefObject, useState } from 'react'
import type { AnalyticState } from '../../../../shared/analytic/analyticState'
import {
  type GroundedMemoRow,
  MEMO_LABELS,
  memoContextLabel,
} from '../../../../shared/analytic/groundedMemos'
import { readGroundedMemo, writeGroundedMemo } from '../../../../shared/analytic/writeGroundedMemo'
import { countOf } from '../../../../shared/plain/countOf'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import { Fold } from '../../../frame/controls/Fold'
import text from '../../../frame/controls/text.module.css'
import { Field } from '../../../studio/Field'
import { type StudioRoad, useDraft } from '../../../studio/useWorkspace'
import { recordIn } from '../../../study/recordIn'
import { LinkedMaterial } from './LinkedMaterial'
import styles from './MemoDesk.module.css'
import { SamplingQuestions } from './SamplingQuestions'

interface MemoDeskProps {
  road: StudioRoad<AnalyticState>
  memo: GroundedMemoRow
  writing: RefObject<HTMLTextAreaElement | null>
  quote: DrawPassage
  openCategory: (categoryId: string) => void
  openComparison: (comparisonId: string) => void
  openComparisonMemo: (comparisonId: string) => void
  /** Only while the list doesn't show the memo. */
  onShowInList: (() => void) | undefined
}

/** One memo to think on in, with what it is about. */
export function MemoDesk(props: MemoDeskProps) {
  const { road, memo, onShowInList } = props
  const { key, kind, title, archived, evidenceIds } = memo
  const state = useDraft(road.controller, (draft) => draft)
  const [showsMaterial, setShowsMaterial] = useState(false)
  const isSampling = kind === 'sampling'
  const passages = evidenceIds.length > 0 ? ` (${countOf(evidenceIds.length, 'passage')})` : ''
  return (
    <>
      <header className={styles.head}>
        {!isSampling && (
          <small className={text.small}>
            {memoContextLabel(memo, state)}
            {archived && ' · Archived'}
          </small>
        )}
        <div className={styles.title}>
          <h2 title={title} className={text.twoLines}>
            {title}
          </h2>
          <WayToItem {...props} state={state} />
        </div>
      </header>
      {onShowInList && (
        <p className={text.small}>
          This memo is outside the current filters.{' '}
          <button type="button" className={buttons.quiet} onClick={onShowInList}>
            Show in list
          </button>
        </p>
      )}
      <Writing key={key} {...props} state={state} />
      <Fold
        title={(isSampling ? 'Comparison questions to revisit' : 'Linked material') + passages}
        open={showsMaterial}
        onToggle={({ currentTarget }) => setShowsMaterial(currentTarget.open)}
      >
        {showsMaterial &&
          (isSampling ? (
            <SamplingQuestions comparisons={state.comparisons} onOpen={props.openComparisonMemo} />
          ) : (
            <LinkedMaterial key={key} {...props} state={state} />
          ))}
      </Fold>
    </>
  )
}

type Drafted = MemoDeskProps & { state: AnalyticState }

/** Leads to the comparison or category that the memo belongs to. */
function WayToItem({ memo, state, openCategory, openComparison }: Drafted) {
  const { kind, id } = memo
  const relation = kind === 'relationship' && recordIn(state.relations, id)
  const way =
    kind === 'comparison'
      ? { label: 'Open comparison', open: () => openComparison(id) }
      : kind === 'category'
        ? { label: 'Open category', open: () => openCategory(id) }
        : relation && {
            label: `Open ${recordIn(state.categories, relation.fromId)?.name ?? 'category'}`,
            open: () => openCategory(relation.fromId),
          }
  if (!way) return null
  return (
    <button type="button" className={buttons.button} onClick={way.open}>
      {way.label}
    </button>
  )
}

const SCOPES = {
  working: 'Working memo. Kept out of analysis exports.',
  archived: 'Archived comparison. Kept out of analysis exports.',
  exported: 'Included in analysis exports.',
}

function Writing({ road, memo: { key, kind, archived }, writing, state }: Drafted) {
  const written = readGroundedMemo(state, key)
  const isSampling = kind === 'sampling'
  const change = (patch: { text?: string; question?: string }) =>
    road.edit((now) => (readGroundedMemo(now, key) ? writeGroundedMemo(now, key, patch) : now), {
      label: `Write ${MEMO_LABELS[kind].toLowerCase()}`,
    })
  return (
    <>
      <Field
        prose
        ref={writing}
        label={isSampling ? 'Questions and sampling decisions' : MEMO_LABELS[kind]}
        placeholder={
          isSampling
            ? 'What should you seek next, why, and how might it develop or question your categories?'
            : 'Continue your thinking here.'
        }
        value={written?.text ?? ''}
        change={(text) => change({ text })}
      />
      {kind === 'comparison' && (
        <Field
          label="Question to pursue"
          value={written?.question ?? ''}
          change={(question) => change({ question })}
        />
      )}
      <p className={text.small}>
        {SCOPES[kind === 'category' ? 'working' : archived ? 'archived' : 'exported']}
      </p>
    </>
  )
}
