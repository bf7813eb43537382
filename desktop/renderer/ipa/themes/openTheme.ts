import type { Annotation } from '../../../shared/coding/annotations'
import { groupFinder } from '../../../shared/ipa/groupFinder'
import type { GroupTheme, IpaStore, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import type { NamedInterview } from '../../../shared/study/projectRecords'
import { extractsOfPet } from '../../coding/extractsWith'
import { recordIn } from '../../study/recordIn'
import { whoSaysIn } from '../../study/whoSaysIn'

/** A personal or group theme whose page is open, with all that was gathered under its name. */
export interface OpenTheme {
  kind: 'pet' | 'get'
  name: string
  /** Its record, by its kind. A name that only an old link still holds has none. */
  pet?: PersonalTheme
  get?: GroupTheme
  /** The personal themes of a group. */
  members: readonly PersonalTheme[]
  /** The names of all personal themes that feed a group, members or not. */
  petNames: readonly string[]
  passages: readonly Annotation[]
  /** Who answers in them, in the order in which they come up. */
  participants: readonly string[]
}

export function openTheme(
  { kind, name }: Pick<OpenTheme, 'kind' | 'name'>,
  { pets, gets }: IpaStore,
  annotations: readonly Annotation[],
  interviews: readonly NamedInterview[],
): OpenTheme {
  const isGroup = kind === 'get'
  const members = isGroup ? pets.filter(({ get }) => get === name) : []
  const groupOf = groupFinder(pets)
  const passages = isGroup
    ? annotations.filter((passage) => groupOf(passage) === name)
    : extractsOfPet(annotations, name)
  const named = passages.map(({ pet }) => pet).filter(Boolean)
  const answers = passages.filter(
    ({ transcript_id, speaker }) =>
      !recordIn(interviews, transcript_id)?.askers.includes(speaker.trim()),
  )
  const participants = answers.map((passage) => whoSaysIn(interviews, passage))
  return {
    kind,
    name,
    pet: isGroup ? undefined : pets.find((pet) => pet.name === name),
    get: isGroup ? gets.find((get) => get.name === name) : undefined,
    members,
    petNames: isGroup ? [...new Set([...members.map((pet) => pet.name), ...named])].sort() : [],
    passages,
    participants: [...new Set(participants)],
  }
}
