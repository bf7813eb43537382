/*
 * Presents one unit for review: its source, a note, its categories, and the buttons that mark it
 * reviewed or move on. Changes go through the road into the draft, and the unit comes back in as a
 * prop with its new decision. A gate worked out from state and unit blocks the review and says
 * why. Review and next moves on before the save is settled, and returns if the save is refused and
 * nothing was written on the next unit meanwhile.
 */
import { type ReactNode, useId, useRef, useState } from 'react'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { changeContentUnit, EMPTY_CONTENT_UNIT } from '../../../shared/analytic/contentUnits'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { firstClick } from '../../frame/firstClick'
import { useSaveState } from '../../frame/saving/useSaveState'
import { useFocusSoon } from '../../frame/useFocusSoon'
import type { StudioRoad } from '../../studio/useWorkspace'
import { type ContentUnit, unitStanding } from './findUnits'
import { NO_CODING_UNIT, reviewGate } from './reviewGate'
import { UnitCategories } from './UnitCategories'
import styles from './UnitDesk.module.css'

interface UnitDeskProps {
  unit: ContentUnit
  /** Those that are gone through, in their order. */
  listed: readonly ContentUnit[]
  state: AnalyticState
  road: StudioRoad<AnalyticState>
  onSelect: (unitId: string) => void
  quote: (unitId: string) => ReactNode
  /** Leads to where the coding unit is described. */
  onApproach: () => void
  onRevise: (categoryId: string) => void
}

/** One passage, read in its source and decided on. */
export function UnitDesk(props: UnitDeskProps) {
  const { unit, listed, state, road, onSelect, quote, onApproach, onRevise } = props
  // The message is kept with the id of its unit and shown for that one alone, so choosing another
  // unit hides it without a reset.
  const [said, setSaid] = useState({ unitId: '', message: '' })
  const summary = useRef<HTMLTextAreaElement>(null)
  const marker = useRef<HTMLButtonElement>(null)
  const onward = useRef<HTMLButtonElement>(null)
  const focusSoon = useFocusSoon()
  // Not while a reflection is being written beside it.
  const ownStatus = useSaveState(road.controller)

  // Is -1 if the current filter leaves the unit out. Both ways are then disabled, while Review and
  // next searches from the first listed unit, as slice then starts at 0.
  const at = listed.findIndex(({ id }) => id === unit.id)
  const say = (message: string) => setSaid({ unitId: unit.id, message })
  const { reviewed = false, signature } = unit.decision ?? EMPTY_CONTENT_UNIT
  // Undefined means that nothing stands in the way. A reviewed unit isn't gated, so its review can
  // be reopened even if the conditions for a new one are no longer met.
  const gate = reviewed ? undefined : reviewGate(state, unit)

  // Changes the reviewed flag and leaves the rest of the decision as it is. The promise from act
  // tells the callers whether the change was stored.
  const mark = (reviewed: boolean) =>
    road.act(
      reviewed ? 'Mark content unit reviewed' : 'Reopen content unit',
      (state) => {
        // Taken from the state at the time of the change, so a note typed since the last render
        // isn't overwritten. A unit without a decision starts from the empty one.
        const decision = state.units[unit.id] ?? EMPTY_CONTENT_UNIT
        return { ...state, units: { ...state.units, [unit.id]: { ...decision, reviewed } } }
      },
      { reviewUnitId: unit.id },
    )

  async function reviewAndGoOn() {
    // Once the unit is reviewed, it may no longer be among those listed.
    const next = listed.slice(at + 1).find(({ source, decision }) => source && !decision?.reviewed)
    // Reads the next unit's note from the controller, because the props caught by this function
    // are out of date after the await.
    const written = () => next && road.controller.get().units[next.id]?.summary
    // Noted before the switch, to compare with after the save. If it was empty and now holds text,
    // a refusal doesn't pull the user away from that text. Without a next unit both readings are
    // undefined, so a refusal leads back.
    const before = written()
    // The promise is kept and awaited further down, after the selection and the focus have moved.
    const isStored = mark(true)
    // At once: one may write on the next before this one is stored.
    if (next) onSelect(next.id)
    else say('No further unreviewed units in this view.')
    // With no next unit the focus goes to the marker, since the button that was pressed isn't
    // rendered for a reviewed unit.
    focusSoon(() => (next ? summary : marker).current)
    // Refused, it is gone back to, unless something is being written on the next one by then.
    if ((await isStored) || written() !== before) return
    onSelect(unit.id)
    say('')
    // The refused unit counts as unreviewed again, so the button for reviewing and going on is
    // back to take the focus.
    focusSoon(() => onward.current)
  }

  // At the first unit listed[-1] is undefined, as is the index past the end at the last one, and a
  // missing target disables the button.
  const way = (label: string, to: ContentUnit | undefined) => (
    <button
      type="button"
      aria-label={`${label} unit`}
      disabled={at < 0 || !to}
      className={buttons.quiet}
      onClick={() => to && onSelect(to.id)}
    >
      {label}
    </button>
  )
  // The key on the work area gives each unit a fresh one, so search words, page and open category
  // don't carry over to the next. The footer stands outside it and keeps its buttons.
  return (
    <section aria-label="Content unit review" className={styles.desk}>
      <header className={styles.head}>
        <h2>Review unit</h2>
        <span role="status" className={text.quiet}>
          {reviewed && ownStatus === 'saving' ? 'Saving review…' : unitStanding(unit)}
        </span>
        <span className={styles.ways}>
          {way('Previous', listed[at - 1])}
          {way('Next', listed[at + 1])}
        </span>
      </header>
      <div key={unit.id} className={styles.work}>
        <div className={styles.reading}>
          <section aria-label="Unit source" className={styles.source}>
            {quote(unit.id)}
          </section>
          {at < 0 && (
            <p className={text.small}>This selected unit is outside the current filter.</p>
          )}
          {signature && !reviewed && (
            <p className={styles.reopened}>
              This unit was reopened, or its source, categories or scope changed. Review the
              decision again.
            </p>
          )}
          <Decision unit={unit} road={road} summary={summary} />
        </div>
        <UnitCategories
          unit={unit}
          categories={state.categories}
          road={road}
          onRevise={onRevise}
          say={say}
        />
      </div>
      <footer className={styles.foot}>
        <p role="status">{gate ?? (said.unitId === unit.id ? said.message : '')}</p>
        {gate === NO_CODING_UNIT && (
          <button type="button" className={buttons.button} onClick={onApproach}>
            Define coding unit
          </button>
        )}
        <button
          ref={marker}
          type="button"
          disabled={gate !== undefined}
          className={buttons.button}
          onClick={firstClick(async () => {
            // Uses the value from the time of the click. A refused change leaves the message as it
            // was, and a reopened review clears it.
            if (await mark(!reviewed)) say(reviewed ? '' : 'Review saved.')
          })}
        >
          {reviewed ? 'Reopen review' : 'Mark reviewed'}
        </button>
        {!reviewed && (
          <button
            ref={onward}
            type="button"
            disabled={gate !== undefined}
            className={buttons.primary}
            onClick={firstClick(reviewAndGoOn)}
          >
            Review and next
          </button>
        )}
      </footer>
    </section>
  )
}

interface DecisionProps extends Pick<UnitDeskProps, 'unit' | 'road'> {
  summary: React.Ref<HTMLTextAreaElement>
}

/** What a unit means in the researcher's words, and whether it belongs to the analysis at all. */
function Decision({ unit, road: { edit, act }, summary }: DecisionProps) {
  const id = useId()
  const decision = unit.decision ?? EMPTY_CONTENT_UNIT
  // The flag also decides what the checkbox does: setting aside empties the category ids, while
  // returning to scope touches only the flag and doesn't bring those ids back. The note is kept
  // both ways.
  const { excluded, categoryIds } = decision
  return (
    <>
      <div className={fields.group}>
        <div className={styles.label}>
          <label htmlFor={id} className={fields.label}>
            Condensed meaning or review note
          </label>
          <span id={`${id}-hint`} className={fields.hint}>
            Optional, in your own words
          </span>
        </div>
        <textarea
          ref={summary}
          id={id}
          rows={4}
          aria-describedby={`${id}-hint`}
          className={fields.field}
          value={decision.summary}
          onChange={({ target: { value } }) =>
            edit((state) => changeContentUnit(state, unit.id, { summary: value }), {
              label: 'Write content unit decision',
            })
          }
        />
      </div>
      <label className={styles.aside}>
        <input
          type="checkbox"
          checked={excluded}
          onChange={() =>
            act(excluded ? 'Return content unit to scope' : 'Set content unit aside', (state) =>
              changeContentUnit(
                state,
                unit.id,
                excluded ? { excluded: false } : { excluded: true, categoryIds: [] },
              ),
            )
          }
        />
        Outside the scope of this analysis
      </label>
      {excluded && (
        <p className={text.small}>Kept with its source and note. Excluded from category counts.</p>
      )}
      {!excluded && categoryIds.length > 0 && (
        <p className={text.small}>
          Setting it aside removes its category assignments. Undo restores them.
        </p>
      )}
    </>
  )
}
