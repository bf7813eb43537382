import { has } from '../../shared/plain/has'
import { read, safeRemove, safeWrite } from '../frame/pageStorage'
import { STUDIO_PAGES } from './studioSession'

const DESTINATIONS = [...STUDIO_PAGES, 'read', 'notes', 'statements'] as const

/** Where a studio is asked to open, once. */
export interface StudioRequest {
  /** An interview; empty for none. */
  caseId: string
  destination: (typeof DESTINATIONS)[number]
}

/** Where a route asks the studio to open. */
export type OpeningHint = 'themes' | 'findings'

const requestKey = (projectId: string) => `kw-studio-open-${projectId}`

/** Leaves word for the studio that opens next: it holds over where the researcher last was. */
export const requestStudioOpen = (projectId: string, request: StudioRequest): void =>
  safeWrite(requestKey(projectId), JSON.stringify(request))

/** Takes the request away, so that it is followed once and an odd one never comes back. */
export function takeStudioRequest(projectId: string): StudioRequest | undefined {
  const text = read(requestKey(projectId))
  if (!text) return
  safeRemove(requestKey(projectId))
  // Earlier requests were a bare interview id.
  if (text === '__crosscase__') return { caseId: '', destination: 'getbuilder' }
  if (!text.startsWith('{')) return { caseId: text, destination: 'annotate' }
  try {
    const { caseId, destination } = JSON.parse(text)
    if (typeof caseId === 'string' && has(DESTINATIONS, destination)) return { caseId, destination }
  } catch {}
}
