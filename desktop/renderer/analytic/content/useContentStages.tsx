/*
 * Builds the views for the three stages of content analysis and holds the state they share: the
 * selected unit, the scope of the review, the form of the coding frame and a category waiting to
 * be revised. Moving from one stage to another means setting this state first and then calling go.
 * No view is shown until both annotations and codes have a value.
 */
import { type ReactNode, useCallback, useState } from 'react'
import { type DrawPassage, usePassages } from '../../coding/usePassages'
import { Toggles } from '../../frame/controls/Toggles'
import { useKept, useKeptSwitch } from '../../frame/useKept'
import { ReadState } from '../../study/ReadState'
import { useAnnotations, useCodes } from '../../study/useStored'
import type { AnalyticHost, MethodStages } from '../AnalyticHost'
import { ContentAccount } from './ContentAccount'
import { ContentBuilder } from './ContentBuilder'
import { ContentFrame } from './ContentFrame'
import { ContentUnits } from './ContentUnits'
import { DescriptiveCounts } from './DescriptiveCounts'
import type { UnitScope } from './findUnits'
import { UnitPlacement } from './UnitPlacement'

const FRAMES = { tree: 'Tree', cards: 'Cards' }
type Frame = keyof typeof FRAMES

/** Which view each stage of content analysis shows, and what they remember of each other. */
export function useContentStages(host: AnalyticHost): MethodStages<'content_analysis'> {
  const { project, road, selected, select, go, openSource, openApproach } = host
  const { id, transcripts: interviews } = project
  const passages = usePassages(project, openSource)
  const [frame, setFrame] = useKept(`kw-content-frame-${id}`, parseFrame)
  const [coverage, setCoverage] = useKeptSwitch(`kw-content-coverage-${id}`, true)
  // Kept as JSON and checked against the present interviews when it is read back.
  const [scope, setScope] = useKept(
    `kw-content-review-${id}`,
    (kept) => parseScope(kept, interviews),
    JSON.stringify,
  )
  // Unlike the scope, the selected unit isn't kept beyond this component's state.
  const [unit, setUnit] = useState('')
  // Set when a unit asks for its category to be revised, and emptied again through onRevising, so
  // that the request isn't carried out twice.
  const [toRevise, setToRevise] = useState('')
  const material = [useAnnotations(id), useCodes(id)]

  // Wraps a drawing function so that each passage comes with its placement, which UnitPlacement
  // reads from the draft by itself.
  const placed =
    (draw: DrawPassage): DrawPassage =>
    (unitId, action) =>
      draw(unitId, action, <UnitPlacement road={road} unitId={unitId} />)
  const [quote, row] = [placed(passages.quote), placed(passages.row)]

  function openCards(categoryId: string) {
    select(categoryId)
    setFrame('cards')
  }
  // Changes the category but leaves the chosen interview in force. Without a unit id, an earlier
  // selection is cleared.
  function review(categoryId: string, unitId = '') {
    setScope({ ...scope, categoryId })
    setUnit(unitId)
    go('explore')
  }

  const tree = <ContentFrame {...{ road, selected, select }} onEdit={openCards} onReview={review} />
  // Built at each render, even while the tree is shown. The useCallback inside needs that, as
  // hooks must run in the same order each time.
  const cards = (
    <ContentBuilder
      {...{ road, selected, select, row, toRevise }}
      onRevising={useCallback(() => setToRevise(''), [])}
      onReview={review}
    />
  )
  // Gets the plain quote, without the placement that the written account shows.
  const units = (
    <ContentUnits
      {...{ road, interviews, coverage }}
      quote={passages.quote}
      selected={unit}
      onSelect={setUnit}
      scope={scope}
      onScope={setScope}
      onCoverage={setCoverage}
      onRevise={(categoryId) => {
        // The cards must be chosen as well as the category, since the tree is given no toRevise.
        openCards(categoryId)
        setToRevise(categoryId)
        go('organise')
      }}
      onApproach={openApproach}
      onRead={() => go('read')}
    />
  )
  const counts = <DescriptiveCounts {...{ road, interviews }} onReview={() => go('explore')} />

  /** Before the passages are there, all would seem to be gone. */
  const whenRead = (view: ReactNode) =>
    material.every(({ value }) => value) ? (
      view
    ) : (
      <ReadState of={material} waiting="Opening analysis…" />
    )
  return {
    organise: {
      view: whenRead(frame === 'tree' ? tree : cards),
      tools: <Toggles label="Coding frame view" names={FRAMES} value={frame} onChoose={setFrame} />,
    },
    explore: { view: whenRead(units) },
    write: { view: whenRead(<ContentAccount {...{ road, quote, row, counts }} />) },
  }
}

/**
 * Anything but "tree" means cards.
 */
const parseFrame = (kept: string): Frame => (kept === 'tree' ? 'tree' : 'cards')

/** An interview that is gone since would leave nothing to see, and no word of why. */
function parseScope(kept: string, interviews: readonly { id: string }[]): UnitScope {
  try {
    // Text that isn't JSON throws here, and so does a kept null when it is taken apart. Both end
    // in the empty scope below.
    const { categoryId, transcriptId } = JSON.parse(kept)
    return {
      categoryId: typeof categoryId === 'string' ? categoryId : '',
      transcriptId: interviews.some(({ id }) => id === transcriptId) ? transcriptId : '',
    }
  } catch {
    return { categoryId: '', transcriptId: '' }
  }
}
