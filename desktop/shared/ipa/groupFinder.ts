import type { Annotation } from '../coding/annotations'
import type { PersonalTheme } from './ipaThemes'

type Passage = Pick<Annotation, 'pet'> & Partial<Pick<Annotation, 'get'>>

/** Finds the group theme of a passage: its personal theme's, or one that it names itself, as in earlier versions. */
export function groupFinder(
  pets: readonly Pick<PersonalTheme, 'name' | 'get'>[],
): (passage: Passage) => string {
  const groups = new Map(pets.map(({ name, get }) => [name, get]))
  return ({ pet, get = '' }) => groups.get(pet) || get
}
