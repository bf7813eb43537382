/*
 * Lists the units assigned to one category, with a search, a way into review and a toggle that
 * chooses a unit for writing. Units come from joining the draft's decisions with the project's
 * stored annotations; the words typed here then narrow them, and the result is drawn in pages.
 * Assigning and choosing are separate: the list follows the draft's units, while the pressed state
 * follows the category's evidenceIds. Nothing is changed here directly, since both actions go out
 * through callbacks.
 */
import { useMemo, useState } from 'react'
import type { AnalyticCategory, AnalyticState } from '../../../shared/analytic/analyticState'
import { assignedUnits, contentUnitStatus } from '../../../shared/analytic/contentUnits'
import { finder } from '../../../shared/plain/finder'
import type { DrawPassage } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { Paged } from '../../studio/Paged'
import { type StudioRoad, useBusy, useDraft } from '../../studio/useWorkspace'
import { useAnnotations } from '../../study/useStored'
import styles from './AssignedUnits.module.css'
import { type ContentUnit, contentUnit, SOURCE_GONE } from './findUnits'
import { UnitPlacement } from './UnitPlacement'

interface AssignedUnitsProps {
  road: StudioRoad<AnalyticState>
  category: AnalyticCategory
  row: DrawPassage
  onReview: (categoryId: string, unitId?: string) => void
  /** Takes a unit as a quotation for writing, or lets it go. */
  onChoose: (unitId: string) => void
}

/** What was found to belong in a category. */
export function AssignedUnits({ road, category, row, onReview, onChoose }: AssignedUnitsProps) {
  const { id, name, evidenceIds } = category
  // Also serves as the key of the paged list below, so a change of the search mounts that list
  // afresh instead of keeping a page reached under other words.
  const [words, setWords] = useState('')
  const units = useAssignedUnits(road, id)
  const found = findWords(units, words)
  // An undo can take the passage away.
  const isBusy = useBusy(road.controller)

  // Called with a unit it leads to that unit, and without one to the category as a whole.
  const review = (unitId?: string) => (
    <button type="button" className={buttons.button} onClick={() => onReview(id, unitId)}>
      {unitId ? 'Review unit' : 'Review units in this category'}
    </button>
  )

  // The id here is the unit's and hides the category's. The review helper sits outside this
  // function, so it still sends the category id first and the unit id second.
  function drawUnit({ id, source, decision }: ContentUnit) {
    const status = contentUnitStatus(decision)
    const isChosen = evidenceIds.includes(id)
    // Without a source there is no passage for row to draw, but the decision still exists. Its
    // status, placement and review button stay reachable, while the button for writing is left
    // out.
    if (!source) {
      return (
        <div className={styles.gone}>
          <small>{`${SOURCE_GONE} · ${status}`}</small>
          <p>The source for this saved unit is unavailable.</p>
          <small>
            <UnitPlacement road={road} unitId={id} />
          </small>
          {review(id)}
        </div>
      )
    }
    return row(
      id,
      <>
        {review(id)}
        <button
          type="button"
          aria-pressed={isChosen}
          disabled={isBusy}
          className={buttons.button}
          onClick={() => onChoose(id)}
        >
          {isChosen ? 'Chosen for writing' : 'Use in writing'}
        </button>
        <span className={styles.status}>{status}</span>
      </>,
    )
  }

  return (
    <section aria-label="Assigned units" className={styles.units}>
      <h4>
        Assigned units <span className={text.quiet}>{units.length}</span>
      </h4>
      {units.length > 0 && (
        <input
          type="search"
          aria-label={`Find an assigned unit in ${name}`}
          placeholder="Find an assigned passage"
          className={fields.field}
          value={words}
          onChange={({ target }) => setWords(target.value)}
        />
      )}
      <div>
        <Paged
          key={words}
          label="Assigned units"
          items={found}
          idOf={({ id }) => id}
          draw={drawUnit}
        />
      </div>
      {found.length === 0 && (
        <p className={fields.hint}>
          {words
            ? 'No assigned units match.'
            : 'Assign passages in Review units to see how this category is being used.'}
        </p>
      )}
      {review()}
    </section>
  )
}

function useAssignedUnits(
  { projectId, controller }: StudioRoad<AnalyticState>,
  categoryId: string,
): ContentUnit[] {
  const units = useDraft(controller, (draft) => draft.units)
  const extracts = useAnnotations(projectId).value ?? NONE
  // A unit for which contentUnit finds nothing becomes an empty array, which flatMap drops, so the
  // list can be shorter than the ids assigned.
  return useMemo(
    () =>
      assignedUnits({ units }, categoryId).flatMap((id) => contentUnit(extracts, units, id) ?? []),
    [units, extracts, categoryId],
  )
}

/**
 * One shared array stands in until annotations arrive. A new [] on each render would change the
 * memo's dependency and rebuild the units each time.
 */
const NONE: never[] = []

const findWords = (units: readonly ContentUnit[], words: string): readonly ContentUnit[] => {
  // Blank or space-only words count as no search and return the same array.
  if (!words.trim()) return units
  const isFound = finder(words)
  // A unit may have no source or no decision, so finder's test has to accept undefined among its
  // texts.
  return units.filter(({ source, decision }) =>
    isFound(source?.quote, source?.transcript_title, decision?.summary),
  )
}
