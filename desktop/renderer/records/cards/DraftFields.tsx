import fields from '../../frame/controls/fields.module.css'
import { Field } from '../../studio/Field'
import type { CardDraft } from './useCardDraft'

export interface DraftField<Key extends string> {
  key: Key
  label: string
  /** One for a name. */
  rows: number
  hint?: string
}

interface DraftFieldsProps<Key extends string> {
  of: readonly DraftField<Key>[]
  stored: Readonly<Partial<Record<Key, string>>>
  draft: CardDraft
  change: (key: Key, text: string) => void
}

/** The texts of a card, with what was typed over what is stored. */
export const DraftFields = <Key extends string>(props: DraftFieldsProps<Key>) =>
  props.of.map(({ key, label, rows, hint }) => (
    <div key={key} className={fields.group}>
      <Field
        label={label}
        rows={rows}
        value={props.draft[key] ?? props.stored[key] ?? ''}
        change={(text) => props.change(key, text)}
      />
      {hint && <p className={fields.hint}>{hint}</p>}
    </div>
  ))
