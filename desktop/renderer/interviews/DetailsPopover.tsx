/*
 * Offers a button that opens a small form for a participant’s details, worded and styled by
 * whether there are any yet. The form does the saving itself, also when it is taken away, so
 * closing the panel needs no extra call to onSave here.
 */
import type { Ref } from 'react'
import { Icon } from '../frame/controls/Icon'
import { HoverPopover, type HoverPopoverHandle } from '../frame/menus/HoverPopover'
import { DetailsEditForm } from './DetailsEditForm'
import { normaliseDetails } from './normaliseDetails'
import styles from './ParticipantRow.module.css'

interface DetailsPopoverProps {
  name: string
  details: string | null
  onSave: (details: string) => void
  ref: Ref<HoverPopoverHandle>
}

export function DetailsPopover({ name, details, onSave, ref }: DetailsPopoverProps) {
  // Null and empty text both count as no details. One wording serves the button and the label, so
  // “Add details” goes with “Add details for P3”.
  const action = details ? 'Edit details' : 'Add details'
  return (
    <HoverPopover
      ref={ref}
      label={`${action} for ${name}`}
      hoverOpens={false}
      side="below"
      className={details ? styles.quiet : styles.add}
      panelClassName={styles.panel}
      trigger={
        <>
          <Icon name="pencil" size={12} />
          {action}
        </>
      }
    >
      {(close) => (
        <DetailsEditForm details={normaliseDetails(details)} onSave={onSave} close={close} />
      )}
    </HoverPopover>
  )
}
