import { hashText } from '../../shared/plain/hashText'
import { readRecord, safeRemove, safeWrite } from '../frame/pageStorage'
import { isGenericSpeaker } from './speakerLabels'

const foldKey = (projectId: string, transcriptId: string) =>
  `kw-speakers-${projectId}-${transcriptId}`

/**
 * What was chosen counts only for these speakers. Not their names: the browser keeps in its files for weeks what
 * was removed from its storage, also once the interview is deleted.
 */
const signature = (labels: readonly string[]) => hashText([...labels].sort().join('\n'))

interface Speakers {
  projectId: string
  transcriptId: string
  labels: readonly string[]
}

export function rememberFold({ projectId, transcriptId, labels }: Speakers, open: boolean): void {
  const record = JSON.stringify({ open, labels: signature(labels) })
  safeWrite(foldKey(projectId, transcriptId), record)
}

/** As it was left, or else open while there is somebody to name. */
export function startsOpen(speakers: Speakers, needingSpeaker: number): boolean {
  const { labels } = speakers
  return (
    rememberedFold(speakers) ??
    (needingSpeaker > 0 || labels.some((label) => !label || isGenericSpeaker(label)))
  )
}

function rememberedFold({ projectId, transcriptId, labels }: Speakers): boolean | undefined {
  const key = foldKey(projectId, transcriptId)
  const stored = readRecord(key)
  if (typeof stored.open === 'boolean' && stored.labels === signature(labels)) return stored.open
  // Earlier versions kept the names themselves.
  safeRemove(key)
  return undefined
}
