/*
 * Offers the places that a personal theme can be sent to and passes the chosen one to `move` as a
 * string. The values are those that the group actions understand: `NEW`, `NOWHERE`, or what
 * `placeIn` gives.
 */
import { useState } from 'react'
import buttons from '../../../frame/controls/buttons.module.css'
import { SearchMenu } from '../../../frame/menus/SearchMenu'
import type { SearchOption } from '../../../frame/menus/SearchMenuPanel'
import type { CrossCaseEvidence, PersonalThemeEvidence } from '../evidence/crossCaseEvidence'
import { NEW, NOWHERE, placeIn } from './groupActions'

interface MoveMenuProps {
  model: CrossCaseEvidence
  pet: PersonalThemeEvidence
  move: (pet: PersonalThemeEvidence, place: string) => void
}

/** Sends a personal theme to a group theme or one of its subthemes, or out of its own. */
export function MoveMenu({ model, pet, move }: MoveMenuProps) {
  // The places are worked out only while the menu is open, since each row has a menu of its own
  // and would otherwise build the full list at every render.
  const [isOpen, setOpen] = useState(false)
  return (
    <SearchMenu
      label={`Move ${pet.theme.name} to a group theme`}
      buttonText="Move…"
      className={buttons.quiet}
      options={isOpen ? placesFor(pet, model) : []}
      onOpenChange={setOpen}
      onSelect={(place) => move(pet, place)}
    />
  )
}

/**
 * Each group theme is followed by its own subthemes. With "g1" holding "s1" and "s2", and "g2"
 * holding none, a grouped personal theme gets the values `NEW`, "g1", "g1/s1", "g1/s2", "g2" and
 * `NOWHERE`, in that order. An ungrouped one gets no `NOWHERE`, as it has nothing to leave.
 */
function placesFor({ theme }: PersonalThemeEvidence, { gets }: CrossCaseEvidence): SearchOption[] {
  const groups = gets.flatMap(({ theme: get }) => [
    { value: placeIn(get), label: get.name, detail: 'Group theme' },
    ...(get.subthemes ?? []).map((subtheme) => ({
      value: placeIn(get, subtheme),
      label: subtheme.name,
      detail: `Subtheme in ${get.name}`,
    })),
  ])
  const out = {
    value: NOWHERE,
    label: 'Remove from group theme',
    detail: 'Keep the personal theme and all its evidence',
  }
  return [
    { value: NEW, label: 'Create group theme…', detail: 'Start with this personal theme' },
    ...groups,
    ...(theme.get ? [out] : []),
  ]
}
