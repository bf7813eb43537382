/** Where Markdown notes stand in a study's analysis folder. */
export const ANALYSIS_FOLDER_LABELS = {
  memos: 'Memos',
  codes: 'Codes',
  themes: 'Themes',
  ipa: 'IPA',
  'reflexive-notes': 'Reflexive notes',
} as const

export type AnalysisFolder = keyof typeof ANALYSIS_FOLDER_LABELS

export const ANALYSIS_FOLDERS = Object.keys(ANALYSIS_FOLDER_LABELS) as AnalysisFolder[]
