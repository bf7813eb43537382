import type { Annotation } from '../../shared/coding/annotations'
import { readableSpeaker } from '../../shared/speakers/readableSpeaker'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { ANNOTATIONS_FILE, annotationsPath } from '../store/analysisFolder'
import { attachToLastChange, hasJustChanged, recordChangeCoalesced } from '../store/history'
import { readJson } from '../store/jsonFiles'
import { listSpeakers } from '../store/speakers'
import {
  assertDocument,
  loadTranscript,
  saveTranscript,
  syncTranscriptMirrors,
} from '../store/transcriptDocuments'
import { type ChangedTurn, changedTurns } from './changedTurns'
import { upToDateWithIdentification } from './identificationWatch'
import { clearLastNoteChange, lastNoteChange } from './lastNoteChange'
import {
  isNoteChangeMirror,
  isNoteMirror,
  MIRROR_WINDOW,
  onlySpeakersMadeReadable,
  onlyStatementMirrorsChanged,
} from './noteMirrors'
import { ownInterview } from './ownInterview'

/** Stores what an editor sends, with the step that undoes it. */
export function saveEditedTranscript(
  projectId: string,
  transcriptId: string,
  incoming: TranscriptDocument,
): void {
  const file = ownInterview(projectId, transcriptId).json_path
  assertDocument(incoming)
  const document = upToDateWithIdentification(transcriptId, incoming)
  recordSave(projectId, transcriptId, file, document)
  saveTranscript(projectId, transcriptId, document)
  syncTranscriptMirrors(transcriptId, document)
}

function recordSave(
  projectId: string,
  transcriptId: string,
  file: string,
  document: TranscriptDocument,
): void {
  const followsExtracts = hasJustChanged(projectId, ANNOTATIONS_FILE, MIRROR_WINDOW)
  const followsIdentification = listSpeakers(transcriptId).some(
    (label) => label !== readableSpeaker(label),
  )
  // Reading the stored interview to compare it takes longer than saving: most saves do without.
  if (followsExtracts || followsIdentification) {
    const stored = storedDocument(projectId, transcriptId)
    const turns = (stored && changedTurns(stored, document)) ?? []
    if (onlySpeakersMadeReadable(turns)) return
    const isMirror = followsExtracts && mirrorsExtracts(projectId, transcriptId, turns)
    if (isMirror && attachToLastChange(projectId, [file], ANNOTATIONS_FILE, MIRROR_WINDOW)) return
  }
  recordChangeCoalesced(projectId, 'Edit transcript notes', [file], 20_000)
}

/** A file that can't be read has nothing to compare with, and must not keep the words from being saved. */
function storedDocument(projectId: string, transcriptId: string): TranscriptDocument | null {
  try {
    return loadTranscript(projectId, transcriptId)
  } catch {
    return null
  }
}

/** Whether the save only repeats in the interview what was just changed in the extracts. */
function mirrorsExtracts(
  projectId: string,
  transcriptId: string,
  turns: readonly ChangedTurn[],
): boolean {
  const now = Date.now()
  const noteMoved = isNoteChangeMirror(turns, transcriptId, lastNoteChange(projectId), now)
  if (noteMoved) clearLastNoteChange()
  const newest = () => readJson<Annotation[]>(annotationsPath(projectId), []).at(-1)
  return (
    onlyStatementMirrorsChanged(turns) ||
    noteMoved ||
    isNoteMirror(turns, transcriptId, newest, now)
  )
}
