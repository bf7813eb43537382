import type { FormEvent } from 'react'
import { countOf } from '../../../../shared/plain/countOf'
import { api } from '../../../frame/api'
import buttons from '../../../frame/controls/buttons.module.css'
import { Fold } from '../../../frame/controls/Fold'
import fields from '../../../frame/controls/fields.module.css'
import { Select } from '../../../frame/controls/Select'
import type { CrossCaseEvidence, PersonalThemeEvidence } from '../evidence/crossCaseEvidence'
import type { GroupChanges } from '../useGroupChanges'
import styles from './CaseComparison.module.css'

interface GroupSelectedProps {
  model: CrossCaseEvidence
  selected: readonly PersonalThemeEvidence[]
  changes: GroupChanges
  /** By the ids of personal themes. */
  letGo: (petIds: readonly string[]) => void
  /** The group theme that they go to; empty for a new one. */
  getId: string
  setGetId: (getId: string) => void
  /** Of the new one, as it is typed. */
  name: string
  setName: (name: string) => void
}

/** Brings the selected personal themes together in a group theme. */
export function GroupSelected(props: GroupSelectedProps) {
  const { model, selected, changes, letGo, getId, setGetId, name, setName } = props
  const { isBusy } = changes
  const pets = selected.map(({ theme }) => theme)
  const linked = pets.filter(({ get }) => get)
  const count = countOf(pets.length, 'personal theme')
  const ids = pets.map(({ id }) => id)

  async function group(event: FormEvent) {
    event.preventDefault()
    if (isBusy || (!getId && !name.trim())) return
    const expected = Object.fromEntries(pets.map(({ id, get }) => [id, get]))
    const target = getId ? { id: getId } : { name }
    const get = await changes.change(
      (projectId) => api.ipaWorkspace.groupPets(projectId, ids, target, expected),
      (made) => `${count} linked to “${made.name}”.`,
    )
    if (!get) return
    setName('')
    // What was ticked while they were sent stays.
    letGo(ids)
  }
  return (
    <form aria-label="Group selected personal themes" className={styles.selected} onSubmit={group}>
      <div className={fields.row}>
        <strong>{count} selected</strong>
        <Select
          aria-label="Group theme destination"
          disabled={isBusy}
          value={getId}
          onChange={({ target }) => setGetId(target.value)}
        >
          <option value="">Create group theme…</option>
          {model.gets.map(({ theme }) => (
            <option key={theme.id} value={theme.id}>
              {theme.name}
            </option>
          ))}
        </Select>
        {!getId && (
          <input
            aria-label="New group theme name"
            placeholder="Name the connection you see"
            className={fields.field}
            autoComplete="off"
            disabled={isBusy}
            value={name}
            onChange={({ target }) => setName(target.value)}
          />
        )}
        <button
          type="submit"
          data-main-action=""
          className={buttons.primary}
          disabled={isBusy || (!getId && !name.trim())}
        >
          {getId ? 'Move to a group theme' : 'Create group theme and link'}
        </button>
        <button
          type="button"
          className={buttons.quiet}
          disabled={isBusy}
          onClick={() => letGo(ids)}
        >
          Clear
        </button>
      </div>
      {linked.length > 0 && (
        <Fold
          title={`Existing group theme links will change for ${countOf(linked.length, 'selected personal theme')}`}
        >
          <ul>
            {linked.map(({ id, name, get }) => (
              <li key={id}>
                {name}: {get}
              </li>
            ))}
          </ul>
        </Fold>
      )}
    </form>
  )
}
