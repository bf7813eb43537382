import { readableSpeaker } from '../../shared/speakers/readableSpeaker'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { listSpeakers } from '../store/speakers'
import { storedDocument } from '../store/transcriptDocuments'
import { type ChangedTurn, changedMembers, changedTurns } from './changedTurns'

/** The editor shows "SPEAKER_00" as "Speaker 1" and saves that on opening: nobody's change. */
export function onlySpeakersMadeReadable(
  projectId: string,
  transcriptId: string,
  document: TranscriptDocument,
): boolean {
  // Reading the stored interview to compare it takes longer than saving: most saves do without.
  if (listSpeakers(transcriptId).every((label) => label === readableSpeaker(label))) return false
  const stored = storedDocument(projectId, transcriptId)
  const turns = (stored && changedTurns(stored, document)) ?? []
  return turns.length > 0 && turns.every(isMadeReadable)
}

function isMadeReadable([before, after]: ChangedTurn): boolean {
  const others = changedMembers(before, after).filter(
    (name) => name !== 'speaker' && (name !== 'anonymised_speaker' || after[name]),
  )
  const readable = readableSpeaker(before.speaker)
  return others.length === 0 && before.speaker !== readable && after.speaker === readable
}
