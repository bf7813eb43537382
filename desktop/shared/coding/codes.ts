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

type CodeText = Exclude<
  keyof Code,
  'id' | 'name' | 'color' | 'previous_names' | 'created_at' | 'updated_at'
>

interface CodeField {
  label: string
  /** Lines that its field in the codebook begins with. */
  rows: number
  /** Its name in the exported codebook; empty for what doesn't leave. */
  exportedAs: string
}

/** All that can be written about a code beside its name, in the order in which it is shown. */
export const CODE_FIELDS: Record<CodeText, CodeField> = {
  short_definition: { label: 'Short definition', rows: 2, exportedAs: 'Short definition' },
  detailed_definition: { label: 'Detailed definition', rows: 3, exportedAs: 'Detailed definition' },
  inclusion_criteria: { label: 'Inclusion criteria', rows: 2, exportedAs: 'Inclusion criteria' },
  exclusion_criteria: { label: 'Exclusion criteria', rows: 2, exportedAs: 'Exclusion criteria' },
  example_quote: { label: 'Example quotation', rows: 2, exportedAs: 'Example quote' },
  linked_theme: { label: 'Linked theme', rows: 1, exportedAs: 'Linked theme' },
  memo: { label: 'Researcher memo', rows: 2, exportedAs: '' },
}

export const CODE_TEXTS = Object.keys(CODE_FIELDS) as CodeText[]

/** Something for each text of a code. */
export const eachCodeText = <Value>(valueFor: (name: CodeText) => Value): Record<CodeText, Value> =>
  Object.fromEntries(CODE_TEXTS.map((name) => [name, valueFor(name)])) as Record<CodeText, Value>

export const EMPTY_CODES: EmptyRecords<Code[]> = {
  '*': { name: '', ...eachCodeText(() => ''), color: '' },
}

export type NewCode = Pick<Code, 'name'> &
  Partial<Omit<Code, 'id' | 'created_at' | 'updated_at' | 'previous_names'>>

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
