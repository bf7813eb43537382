import { read, safeWrite } from '../frame/pageStorage'
import { SharedState, usePart } from '../frame/SharedState'

const anonymisedKey = (projectId: string) => `kw-export-anonymised-${projectId}`

/** By study: every screen that exports shows and changes the same switch. */
const chosen = new SharedState<Record<string, boolean>>({})

/** Whether files and pages of the study are to have pseudonyms. */
export function loadExportAnonymised(projectId: string, fallback = false): boolean {
  const kept = read(anonymisedKey(projectId))
  return chosen.get()[projectId] ?? (kept ? kept === '1' : fallback)
}

export function saveExportAnonymised(projectId: string, isAnonymised: boolean): void {
  safeWrite(anonymisedKey(projectId), isAnonymised ? '1' : '0')
  chosen.set({ [projectId]: isAnonymised })
}

/** The switch as it stands, also when another screen or dialog turns it. */
export const useExportAnonymised = (
  projectId: string,
): [isAnonymised: boolean, choose: (isAnonymised: boolean) => void] => [
  usePart(chosen, () => loadExportAnonymised(projectId)),
  (isAnonymised) => saveExportAnonymised(projectId, isAnonymised),
]

const WORD_STYLE = 'kw-export-word-style'

/** One choice for all studies. */
export const loadWordStyle = (): 'styled' | 'plain' =>
  read(WORD_STYLE) === 'plain' ? 'plain' : 'styled'

export const saveWordStyle = (style: 'styled' | 'plain'): void => safeWrite(WORD_STYLE, style)

/** Whether content analysis counts by interview: a switch of its account, which its documents follow. */
export const contentCountsKey = (projectId: string): string => `kw-content-counts-${projectId}`
