/*
 * Offers the existing group themes in a select box and moves the personal theme under the one
 * chosen. The box keeps no choice of its own: its value is derived from pet.get, so it shows the
 * new group theme only once a changed personal theme is passed in. The local state is just the
 * message and the error of the last attempt.
 */
import { useId, useState } from 'react'
import type { GroupTheme, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { api } from '../../frame/api'
import { Failure } from '../../frame/controls/Failure'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { useAttempt } from '../../frame/saving/useAttempt'
import { whileLinking } from '../themes/linking/changeLinks'
import { type ThemeMap, useIsBlocked } from './ThemeMap'

interface GroupOfPetProps {
  map: ThemeMap
  pet: PersonalTheme
  gets: readonly GroupTheme[]
}

/** Puts a personal theme under a group theme that there is. */
export function GroupOfPet({ map, pet, gets }: GroupOfPetProps) {
  const [message, setMessage] = useState('')
  const { error, attempt } = useAttempt()
  const blocked = useIsBlocked(map)
  const id = useId()

  // The target goes out as an id, while the present link is sent beside it as a name, keyed by the
  // personal theme's id.
  const moveTo = (getId: string) =>
    attempt(async () => {
      // Cleared first, so that the success of an earlier move does not stand beside the failure of
      // this one.
      setMessage('')
      const { desk } = map
      const { id: projectId } = desk.project
      const moved = await whileLinking(desk, () =>
        desk.inTurn(() =>
          api.ipaWorkspace.groupPets(projectId, [pet.id], { id: getId }, { [pet.id]: pet.get }),
        ),
      )
      // Success is reported only when whileLinking gives back a result; otherwise the message
      // stays empty.
      if (moved) setMessage('Personal theme moved. Recorded in Undo history.')
    })
  return (
    <div className={fields.group}>
      <label htmlFor={id} className={fields.label}>
        Group theme
      </label>
      <Select
        id={id}
        aria-label="Move to a group theme"
        disabled={blocked || gets.length === 0}
        value={gets.find(({ name }) => name === pet.get)?.id ?? ''}
        onChange={({ target }) => void moveTo(target.value)}
      >
        <option value="" disabled>
          Choose a group theme…
        </option>
        {gets.map(({ id, name }) => (
          <option key={id} value={id}>
            {name}
          </option>
        ))}
      </Select>
      {message && <p role="status">{message}</p>}
      <Failure error={error} />
    </div>
  )
}
