/*
 * Gathers the themes for an interpretative study from its finished extracts. Personal themes come
 * first, one for each name found in the extracts, and the group themes are then chosen by what
 * those refer to.
 */
import type { Annotation } from '../../desktop/shared/coding/annotations'
import {
  EMPTY_IPA,
  type GroupTheme,
  type IpaStore,
  type PersonalTheme,
} from '../../desktop/shared/ipa/ipaThemes'
import type { Chance } from './chance'
import { personalThemeName } from './extracts'
import { TOPICS } from './topics'

/** The personal themes that statements name, each in the group theme of its topic. */
export function makeIpaThemes(chance: Chance, extracts: readonly Annotation[]): IpaStore {
  const now = new Date().toISOString()
  const made = () => ({ id: chance.uuid(), created_at: now, updated_at: now })
  // Statements that share a name become one personal theme, and the last of them supplies its
  // interview and participant.
  const named = new Map(extracts.map((extract) => [extract.pet, extract]))
  named.delete('')
  const pets = [...named.values()].map(
    (extract): PersonalTheme => ({
      ...made(),
      ...EMPTY_IPA['pets.*'],
      name: extract.pet,
      transcript_id: extract.transcript_id,
      participant_pseudonym: extract.participant_pseudonym,
      get: TOPICS.find((topic) => personalThemeName(extract, topic) === extract.pet)?.theme ?? '',
    }),
  )
  // Leaves out topics that no personal theme belongs to. The link is the theme's name, so name
  // here must equal get above.
  const gets = TOPICS.filter(({ theme }) => pets.some((pet) => pet.get === theme)).map(
    ({ theme, description }): GroupTheme => ({
      ...made(),
      name: theme,
      memo: description,
      convergence_notes: 'Most people tell it as something that happened to them.',
      divergence_notes: 'A few tell it as something they did.',
    }),
  )
  return { pets, gets }
}
