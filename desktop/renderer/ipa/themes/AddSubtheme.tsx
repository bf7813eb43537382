import { type Dispatch, type FormEvent, type SetStateAction, useId } from 'react'
import { flushSync } from 'react-dom'
import type { GroupTheme, Subtheme } from '../../../shared/ipa/ipaThemes'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import type { StudioDesk } from '../StudioDesk'
import { changeSubthemes } from '../subthemes'
import { Divergent } from './Divergent'

type SubthemeDraft = Pick<Subtheme, 'name' | 'divergent'>

export const NO_SUBTHEME: SubthemeDraft = { name: '', divergent: false }

export interface AddSubthemeProps {
  desk: StudioDesk
  get: GroupTheme
  /** What is typed for the next one. */
  draft: SubthemeDraft
  onDraft: Dispatch<SetStateAction<SubthemeDraft>>
}

/** A new strand of a group theme. The next one can be typed at once; a name that is refused comes back before it. */
export function AddSubtheme({ desk, get, draft, onDraft }: AddSubthemeProps) {
  const id = useId()
  const { divergent } = draft
  const name = draft.name.trim()

  async function add(event: FormEvent) {
    event.preventDefault()
    if (!name) return
    onDraft(NO_SUBTHEME)
    const subtheme = { id: crypto.randomUUID(), name, divergent, pet_names: [] }
    const isAdded = await desk.change(() =>
      changeSubthemes(desk.project.id, get.id, (subthemes) => [...subthemes, subtheme]),
    )
    if (isAdded) return
    // At once, or the next key would write over it.
    flushSync(() =>
      onDraft((now) => ({
        name: [name, now.name].filter(Boolean).join(' '),
        divergent: divergent || now.divergent,
      })),
    )
  }
  return (
    <form className={fields.row} onSubmit={add}>
      <label htmlFor={id}>+ Add subtheme</label>
      <input
        id={id}
        className={fields.field}
        placeholder="Type subtheme name…"
        autoComplete="off"
        value={draft.name}
        onChange={({ target }) => onDraft({ name: target.value, divergent })}
      />
      <Divergent
        checked={divergent}
        onChange={(checked) => onDraft({ ...draft, divergent: checked })}
      />
      <button type="submit" className={buttons.button} disabled={!name}>
        Add
      </button>
    </form>
  )
}
