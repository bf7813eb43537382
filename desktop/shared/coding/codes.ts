import type { EmptyRecords } from '../study/emptyRecords'

/** What new codes and themes are coloured with, in turn. */
export const CODE_COLORS = [
  '#5f7457',
  '#7a6428',
  '#9a4a3b',
  '#4a6d8c',
  '#6d4a8c',
  '#8c6d4a',
] as const
export const THEME_COLORS = [
  '#4a6d8c',
  '#5f7457',
  '#7a6428',
  '#6d4a8c',
  '#9a4a3b',
  '#3b7a72',
] as const

/** An entry of the codebook. Extracts carry codes by id. */
export interface Code {
  id: string
  name: string
  short_definition: string
  detailed_definition: string
  inclusion_criteria: string
  exclusion_criteria: string
  example_quote: string
  /** Name of a legacy theme; empty for none. */
  linked_theme: string
  color: string
  created_at: string
  updated_at: string
  /** Oldest first; absent until the code is renamed. */
  previous_names?: string[]
  memo?: string
}

export const EMPTY_CODES: EmptyRecords<Code[]> = {
  '*': {
    name: '',
    short_definition: '',
    detailed_definition: '',
    inclusion_criteria: '',
    exclusion_criteria: '',
    example_quote: '',
    linked_theme: '',
    color: '',
  },
}

export type NewCode = Pick<Code, 'name'> &
  Partial<Omit<Code, 'id' | 'created_at' | 'updated_at' | 'previous_names' | 'memo'>>

export type CodePatch = Partial<Omit<Code, 'id' | 'created_at' | 'updated_at' | 'previous_names'>>

/** A theme of the simple list. Extracts and codes carry it by name. */
export interface LegacyTheme {
  id: string
  name: string
  description: string
  memo: string
  color: string
  created_at: string
  updated_at: string
}

export const EMPTY_THEMES: EmptyRecords<LegacyTheme[]> = {
  '*': { name: '', description: '', memo: '', color: '' },
}

export type NewTheme = Pick<LegacyTheme, 'name'> &
  Partial<Pick<LegacyTheme, 'description' | 'memo' | 'color'>>

export type ThemePatch = Partial<NewTheme>
