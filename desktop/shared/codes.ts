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

export type NewTheme = Pick<LegacyTheme, 'name'> &
  Partial<Pick<LegacyTheme, 'description' | 'memo' | 'color'>>

export type ThemePatch = Partial<NewTheme>
