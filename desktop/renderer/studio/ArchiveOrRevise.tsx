import { useState } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { firstClick } from '../frame/firstClick'
import { RevisionForm, type RevisionFormProps } from './RevisionForm'

interface ArchiveOrReviseProps extends Omit<RevisionFormProps, 'item' | 'onCancel'> {
  item: RevisionFormProps['item'] & { archived?: boolean }
  onArchive: (archived: boolean) => void
  /** The form for a revision was opened or closed. */
  onToggle: () => void
}

/** The ways to end the use of a category or an account: put away, or replaced by something new. */
export function ArchiveOrRevise({ onArchive, onToggle, ...form }: ArchiveOrReviseProps) {
  const { archived = false } = form.item
  const [revises, setRevises] = useState(false)
  return (
    <>
      <div className={fields.row}>
        <button
          type="button"
          className={buttons.button}
          onClick={firstClick(() => onArchive(!archived))}
        >
          {archived ? 'Restore' : 'Archive'}
        </button>
        {!archived && (
          <button
            type="button"
            aria-expanded={revises}
            className={buttons.button}
            onClick={() => {
              setRevises(!revises)
              onToggle()
            }}
          >
            {form.splits ? 'Split or merge' : 'Revise'}
          </button>
        )}
      </div>
      {revises && !archived && <RevisionForm {...form} onCancel={() => setRevises(false)} />}
    </>
  )
}
