/**
 * Holds the labels of the methods, from whose keys both the type and the list of valid methods
 * derive, so that a new entry here extends both.
 */
export const METHOD_TYPE_LABELS = {
  general: 'General qualitative analysis',
  ipa: 'Interpretative phenomenological analysis (IPA)',
  reflexive_ta: 'Reflexive thematic analysis',
  framework: 'Framework analysis',
  grounded_theory: 'Grounded theory',
  narrative: 'Narrative analysis',
  content_analysis: 'Qualitative content analysis',
  custom: 'Custom project',
  other: 'Other / mixed',
} as const

export type MethodType = keyof typeof METHOD_TYPE_LABELS

/**
 * Object.keys is typed as plain strings, hence the cast.
 */
export const VALID_METHOD_TYPES = Object.keys(METHOD_TYPE_LABELS) as MethodType[]

const IPA_TOOLS: ReadonlySet<MethodType> = new Set(['ipa', 'custom', 'other'])

/** Whether screens show the tools of interpretative phenomenological analysis. */
export const methodShowsIpaTools = (method: MethodType): boolean => IPA_TOOLS.has(method)
