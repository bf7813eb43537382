import type { ReactNode } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { firstClick } from '../../frame/firstClick'
import styles from './CardButtons.module.css'
import type { CardDraft, useCardDraft } from './useCardDraft'

interface CardButtonsProps {
  edit: ReturnType<typeof useCardDraft>
  /** Answers whether it is stored. */
  onSave: (draft: CardDraft) => Promise<boolean>
  onClose: () => void
  onRemove: () => void
  /** What else can be done with the record. */
  children: ReactNode
}

/** What becomes of an open card and of what was written on it. */
export function CardButtons({ edit, onSave, onClose, onRemove, children }: CardButtonsProps) {
  async function save() {
    if ((await onSave(edit.draft)) && edit.settle(edit.draft)) onClose()
  }
  function cancel() {
    edit.cancel()
    onClose()
  }
  return (
    <div className={fields.row}>
      <button type="button" className={buttons.primary} onClick={save}>
        Save changes
      </button>
      {edit.isTouched && (
        <button type="button" className={buttons.button} onClick={cancel}>
          Cancel
        </button>
      )}
      {children}
      <button
        type="button"
        className={`${buttons.button} ${styles.delete}`}
        onClick={firstClick(onRemove)}
      >
        Delete
      </button>
    </div>
  )
}
