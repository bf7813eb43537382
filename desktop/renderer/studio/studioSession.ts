import { has } from '../../shared/plain/has'
import { isRecord, read, readRecord, type StoredRecord, safeWrite } from '../frame/pageStorage'

export const STUDIO_PAGES = ['annotate', 'petbuilder', 'getbuilder', 'findings', 'exports'] as const
const COLUMNS = ['all', 'notes', 'statements'] as const
const FILTERS = [
  'all',
  'notes',
  'nonotes',
  'statements',
  'needsstatement',
  'needspet',
  'bank',
  'flagged',
] as const
const LONGEST_ID = 200

export interface StudioPosition {
  /** The line to return to. */
  line: number | null
  /** Pixels scrolled, in the table and in the reading view. */
  matrixTop: number
  readingTop: number
  /** The annotation picked last; empty for none. */
  picked: string
  /** What stands at the top of a table or a text whose rows are drawn as they come near: pixels say nothing there. */
  top: { line: number; letter: number } | null
  /** What stands at the top where the interview is corrected. */
  corrected: { line: number; letter: number } | null
}

/** Where the researcher last was in a project's studio. */
export interface StudioSession {
  /** The interview worked on last; empty for none. */
  caseId: string
  page: (typeof STUDIO_PAGES)[number]
  viewMode: 'matrix' | 'read'
  /** The researcher chose the view; until then it may be chosen for them. */
  viewChosen: boolean
  columns: (typeof COLUMNS)[number]
  filter: (typeof FILTERS)[number]
  /** By interview id. */
  positions: Record<string, StudioPosition>
}

export const emptyPosition: StudioPosition = {
  line: null,
  matrixTop: 0,
  readingTop: 0,
  picked: '',
  top: null,
  corrected: null,
}

const sessionKey = (projectId: string) => `kw-studio-session-${projectId}`

/** Always complete: what is missing or odd starts afresh. */
export function loadStudioSession(projectId: string): StudioSession {
  const key = sessionKey(projectId)
  if (read(key)) return sessionFrom(readRecord(key))
  // Before there were sessions, only the view was kept.
  const earlierView = read(`kw-ipa-view-${projectId}`)
  return sessionFrom(has(['read', 'reading', 'split'], earlierView) ? { viewMode: 'read' } : {})
}

export const saveStudioSession = (projectId: string, session: StudioSession): void =>
  safeWrite(sessionKey(projectId), JSON.stringify(session))

/** Keeps a part of where the researcher is in one interview. */
export function saveStudioPosition(
  projectId: string,
  interviewId: string,
  patch: Partial<StudioPosition>,
): void {
  const session = loadStudioSession(projectId)
  const position = { ...emptyPosition, ...session.positions[interviewId], ...patch }
  const positions = { ...session.positions, [interviewId]: position }
  saveStudioSession(projectId, { ...session, positions })
}

function sessionFrom(stored: StoredRecord): StudioSession {
  const { caseId, page, viewMode, viewChosen, columns, filter, positions } = stored
  return {
    caseId: typeof caseId === 'string' ? caseId : '',
    page: has(STUDIO_PAGES, page) ? page : 'annotate',
    viewMode: viewMode === 'read' ? 'read' : 'matrix',
    viewChosen: viewChosen === true,
    columns: has(COLUMNS, columns) ? columns : 'all',
    filter: has(FILTERS, filter) ? filter : 'all',
    positions: Object.fromEntries(
      Object.entries(isRecord(positions) ? positions : {}).flatMap(([id, position]) =>
        isRecord(position) ? [[id, positionFrom(position)]] : [],
      ),
    ),
  }
}

const positionFrom = ({
  line,
  matrixTop,
  readingTop,
  picked,
  top,
  corrected,
}: StoredRecord): StudioPosition => ({
  line: lineFrom(line),
  matrixTop: pixels(matrixTop),
  readingTop: pixels(readingTop),
  picked: typeof picked === 'string' ? picked.slice(0, LONGEST_ID) : '',
  top: isRecord(top) ? topFrom(top) : null,
  corrected: isRecord(corrected) ? topFrom(corrected) : null,
})

const lineFrom = (line: unknown) =>
  Number.isInteger(line) && Number(line) > 0 ? Number(line) : null

function topFrom({ line, letter }: StoredRecord): StudioPosition['top'] {
  const known = lineFrom(line)
  return known === null ? null : { line: known, letter: pixels(letter) }
}

const pixels = (value: unknown) => (Number.isFinite(value) ? Math.max(0, Number(value)) : 0)
