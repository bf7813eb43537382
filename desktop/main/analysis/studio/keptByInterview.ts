import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'
import { versionOf } from '../../store/jsonFiles'
import { loadTranscript, transcriptAbsolutePath } from '../../store/transcriptDocuments'

/**
 * Keeps what is made of an interview for as long as its file stays the same, for one study at a time:
 * a save compares all its interviews, and reading them again would take seconds. Null is answered for one
 * that is missing or damaged, and nothing for one that only can't be read now, as while it is locked.
 */
export function keptByInterview<Made>(make: (document: TranscriptDocument) => Made) {
  const kept = new Map<string, { version: string | undefined; made: Made }>()
  let keptFor = ''
  return (projectId: string, transcriptId: string): Made | null | undefined => {
    if (keptFor !== projectId) kept.clear()
    keptFor = projectId
    try {
      const version = versionOf(transcriptAbsolutePath(projectId, transcriptId))
      const known = kept.get(transcriptId)
      if (version && known?.version === version) return known.made
      const made = make(loadTranscript(projectId, transcriptId))
      kept.set(transcriptId, { version, made })
      return made
    } catch (error) {
      return (error as NodeJS.ErrnoException).code === undefined ? null : undefined
    }
  }
}

/** Why nothing can be marked as reviewed then. */
export const UNREADABLE = 'An interview can’t be read at the moment. Wait a little, then try again.'
