/*
 * Shows one personal theme as a list item that can be moved in two ways: by dragging, which
 * carries its id to a drop target, or by its Move menu. Both end in the same `move` of the group
 * actions. The pool shows it in full, the group cards in compact form.
 */
import { useMemo } from 'react'
import { isStatement } from '../../../../shared/ipa/caseStatements'
import { countOf } from '../../../../shared/plain/countOf'
import { Facts } from '../../../frame/controls/Facts'
import text from '../../../frame/controls/text.module.css'
import { nameCarried } from '../../../frame/drags/DragPreview'
import { Dot } from '../../library/Dot'
import type { StudioDesk } from '../../StudioDesk'
import type { CrossCaseEvidence, PersonalThemeEvidence } from '../evidence/crossCaseEvidence'
import { PET_DRAG } from '../useMaterialScroll'
import type { GroupActions } from './groupActions'
import { MoveMenu } from './MoveMenu'
import styles from './PetRow.module.css'

export interface PetRowProps {
  desk: StudioDesk
  model: CrossCaseEvidence
  pet: PersonalThemeEvidence
  actions: GroupActions
  isBusy: boolean
  /** It stands in its group theme. */
  isCompact?: boolean
}

/** A personal theme that can be dragged into a group theme, or sent there. */
export function PetRow({ desk, model, pet, actions, isBusy, isCompact }: PetRowProps) {
  const { theme, caseId, annotations } = pet
  const { id, name, summary } = theme
  const statements = useMemo(() => annotations.filter(isStatement).length, [annotations])
  // What the surroundings already tell is left out. In a group card this gives the interview and
  // "3 statements"; in the pool, "3 statements" and the group theme, if there is one. The filter
  // removes the `false` and empty entries.
  const facts = [
    isCompact && model.caseLabel(caseId),
    countOf(statements, 'statement'),
    !isCompact && theme.get,
  ].filter(Boolean)
  // A theme without an interview has no participant colour to ask for and gets the neutral border.
  const colour = caseId
    ? `var(--map-participant-${model.colourOf(caseId)}-border)`
    : 'var(--border-strong)'
  return (
    <li
      data-pet-id={id}
      draggable={!isBusy}
      className={styles.row}
      onDragStart={({ dataTransfer }) => {
        // Only the id travels, under the type that the drop targets listen for; `drop` looks it up
        // in the model and ignores an id that it does not find. The browser accepts data only
        // during this event, so it cannot be set later in the drag.
        dataTransfer.setData(PET_DRAG, id)
        dataTransfer.effectAllowed = 'move'
        nameCarried(dataTransfer, name)
      }}
    >
      <Dot colour={colour} />
      <div className={styles.words}>
        <button
          type="button"
          title={name}
          className={`${styles.name} ${text.twoLines}`}
          onClick={() => desk.set({ evidence: { kind: 'pet', id } })}
        >
          {name}
        </button>
        <p title={facts.join(' · ')} className={`${text.small} ${text.twoLines}`}>
          <Facts of={facts} />
        </p>
        {!isCompact && summary && (
          <p title={summary} dir="auto" className={text.twoLines}>
            {summary}
          </p>
        )}
      </div>
      <MoveMenu model={model} pet={pet} move={actions.move} />
    </li>
  )
}
