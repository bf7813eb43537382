import type { EmptyRecords } from '../study/emptyRecords'

/** Personal and group experiential themes. They know each other by name, not by id. */
export interface IpaStore {
  pets: PersonalTheme[]
  gets: GroupTheme[]
}

/** A personal experiential theme (PET), built within one interview. */
export interface PersonalTheme {
  id: string
  name: string
  /** Empty when the theme belongs to no interview. */
  transcript_id: string
  participant_pseudonym: string
  memo: string
  /** Name of its group theme; empty for none. */
  get: string
  created_at: string
  updated_at: string
  summary?: string
  color?: string
}

/** A group experiential theme (GET), which brings personal themes of several interviews together. */
export interface GroupTheme {
  id: string
  name: string
  memo: string
  convergence_notes: string
  divergence_notes: string
  created_at: string
  updated_at: string
  subthemes?: Subtheme[]
  color?: string
}

export interface Subtheme {
  id: string
  name: string
  divergent: boolean
  pet_names: string[]
}

export const EMPTY_IPA: EmptyRecords<IpaStore> = {
  '': { pets: [], gets: [] },
  'pets.*': { name: '', transcript_id: '', participant_pseudonym: '', memo: '', get: '' },
  'gets.*': { name: '', memo: '', convergence_notes: '', divergence_notes: '' },
  'gets.*.subthemes.*': { name: '', divergent: false, pet_names: [] },
}

export interface NewPersonalTheme {
  name: string
  transcript_id?: string
  participant_pseudonym?: string
}

export type PersonalThemePatch = Partial<
  Pick<PersonalTheme, 'name' | 'memo' | 'get' | 'summary' | 'color'>
>

export type GroupThemePatch = Partial<Omit<GroupTheme, 'id' | 'created_at' | 'updated_at'>>
