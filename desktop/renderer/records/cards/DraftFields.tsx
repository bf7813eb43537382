/*
 * Lays out the editable texts of a card from a list of field descriptions. The draft and the
 * stored record stay with the caller: a field shows one laid over the other and reports typing
 * through change with its key. A field with suggestions becomes a name box, and its rows are then
 * not used.
 */
import { type ComponentProps, useId } from 'react'
import fields from '../../frame/controls/fields.module.css'
import { NameField } from '../../frame/controls/NameField'
import { Field } from '../../studio/Field'
import type { CardDraft } from './useCardDraft'

interface DraftField<Key extends string> {
  key: Key
  label: string
  /** One for a name. */
  rows: number
  hint?: string
  /** Names to choose from. */
  suggestions?: readonly string[]
}

interface DraftFieldsProps<Key extends string> {
  of: readonly DraftField<Key>[]
  stored: Readonly<Partial<Record<Key, string>>>
  draft: CardDraft
  change: (key: Key, text: string) => void
}

/** The texts of a card, with what was typed over what is stored. */
export const DraftFields = <Key extends string>(props: DraftFieldsProps<Key>) =>
  props.of.map(({ key, label, rows, hint, suggestions }) => {
    // An emptied field holds '' in the draft, which ?? keeps. With || the stored text would come
    // back as soon as the last letter was deleted.
    const value = props.draft[key] ?? props.stored[key] ?? ''
    const change = (text: string) => props.change(key, text)
    return (
      <div key={key} className={fields.group}>
        {suggestions ? (
          <SuggestedName label={label} value={value} suggestions={suggestions} onChange={change} />
        ) : (
          <Field label={label} rows={rows} value={value} change={change} />
        )}
        {hint && <p className={fields.hint}>{hint}</p>}
      </div>
    )
  })

/**
 * NameField gets no label here, so a generated id ties one to it, distinct even when several cards
 * are open.
 */
function SuggestedName({ label, ...field }: ComponentProps<typeof NameField>) {
  const id = useId()
  return (
    <>
      <label htmlFor={id} className={fields.label}>
        {label}
      </label>
      <NameField {...field} id={id} />
    </>
  )
}
