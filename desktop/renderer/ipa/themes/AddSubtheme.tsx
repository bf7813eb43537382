import { type FormEvent, useId, useState } from 'react'
import type { GroupTheme, Subtheme } from '../../../shared/ipa/ipaThemes'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import type { StudioDesk } from '../StudioDesk'
import { changeSubthemes } from '../subthemes'
import { Divergent } from './Divergent'

export type SubthemeDraft = Pick<Subtheme, 'name' | 'divergent'>

export const NO_SUBTHEME: SubthemeDraft = { name: '', divergent: false }

export interface AddSubthemeProps {
  desk: StudioDesk
  get: GroupTheme
  /** What is typed for the next one. */
  draft: SubthemeDraft
  onDraft: (draft: SubthemeDraft) => void
}

/** A new strand of a group theme. Its name stays in the field until it is stored. */
export function AddSubtheme({ desk, get, draft, onDraft }: AddSubthemeProps) {
  const id = useId()
  const [isAdding, setAdding] = useState(false)
  const { divergent } = draft
  const name = draft.name.trim()

  async function add(event: FormEvent) {
    event.preventDefault()
    if (!name || isAdding) return
    setAdding(true)
    const subtheme = { id: crypto.randomUUID(), name, divergent, pet_names: [] }
    const isAdded = await desk.change(() =>
      changeSubthemes(desk.project.id, get.id, (subthemes) => [...subthemes, subtheme]),
    )
    if (isAdded) onDraft(NO_SUBTHEME)
    setAdding(false)
  }
  return (
    <form className={fields.row} onSubmit={add}>
      <label htmlFor={id}>+ Add subtheme</label>
      <input
        id={id}
        className={fields.field}
        placeholder="Type subtheme name…"
        autoComplete="off"
        readOnly={isAdding}
        value={draft.name}
        onChange={({ target }) => onDraft({ name: target.value, divergent })}
      />
      <Divergent
        checked={divergent}
        onChange={(checked) => onDraft({ ...draft, divergent: checked })}
      />
      <button type="submit" className={buttons.button} disabled={!name || isAdding}>
        Add
      </button>
    </form>
  )
}
