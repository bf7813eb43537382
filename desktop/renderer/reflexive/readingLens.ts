import type { Annotation } from '../../shared/coding/annotations'
import type { FamiliarisationJournal } from '../../shared/studio/methodWorkspace'
import { read, safeWrite } from '../frame/pageStorage'

/** With which eyes an interview is read: to get to know it, or to code it. */
type RtaLens = 'familiarise' | 'code'

const lensKey = (projectId: string) => `kw-rta-lens-${projectId}`
const readKey = (projectId: string) => `kw-rta-read-${projectId}`

/** The one chosen last. */
export const readRtaLens = (projectId: string): RtaLens =>
  read(lensKey(projectId)) === 'familiarise' ? 'familiarise' : 'code'

export const saveRtaLens = (projectId: string, lens: RtaLens): void =>
  safeWrite(lensKey(projectId), lens)

/** Whether there is anything yet that the researcher made of an interview. */
export const rtaInterviewWorked = (
  extracts: readonly Pick<Annotation, 'transcript_id'>[],
  journal: Pick<FamiliarisationJournal, 'text' | 'observations'> | undefined,
  interviewId: string,
): boolean =>
  extracts.some(({ transcript_id }) => transcript_id === interviewId) ||
  Boolean(journal?.text.trim() || journal?.observations.length)

/** An interview met for the first time opens in the lens that has no codes in it. */
export function rtaEntryLens(
  projectId: string,
  interviewId: string,
  worked: boolean,
): { lens: RtaLens; firstReading: boolean } {
  const interviewsRead = readInterviews(projectId)
  const firstReading =
    interviewId !== '' && !worked && interviewsRead?.includes(interviewId) === false
  return { lens: firstReading ? 'familiarise' : readRtaLens(projectId), firstReading }
}

export function markRtaInterviewRead(projectId: string, interviewId: string): void {
  const interviewsRead = readInterviews(projectId)
  if (!interviewsRead || interviewsRead.includes(interviewId)) return
  safeWrite(readKey(projectId), JSON.stringify([...interviewsRead, interviewId]))
}

/** None when the list can't be read: then no interview counts as new, or each would for ever. */
function readInterviews(projectId: string): string[] | undefined {
  try {
    const list: unknown = JSON.parse(localStorage.getItem(readKey(projectId)) ?? '[]')
    return Array.isArray(list) ? list : undefined
  } catch {
    return undefined
  }
}
