import type { Annotation } from '../../shared/annotations'
import type { TranscriptDocument } from '../../shared/transcriptDocument'
import { ANNOTATIONS_FILE, annotationsPath } from '../store/analysisFolder'
import { attachToLastChange, recordChangeCoalesced } from '../store/history'
import { readJson } from '../store/jsonFiles'
import {
  hasSegments,
  loadTranscript,
  saveTranscript,
  syncTranscriptMirrors,
} from '../store/transcriptDocuments'
import { changedTurns } from './changedTurns'
import { clearLastNoteChange, lastNoteChange } from './lastNoteChange'
import {
  isNoteChangeMirror,
  isNoteMirror,
  onlySpeakersMadeReadable,
  onlyStatementMirrorsChanged,
} from './noteMirrors'
import { ownInterview } from './ownInterview'

/** Stores what an editor sends, with the step that undoes it. */
export function saveEditedTranscript(
  projectId: string,
  transcriptId: string,
  document: TranscriptDocument,
): void {
  const file = ownInterview(projectId, transcriptId).json_path
  if (!hasSegments(document)) throw new Error('Invalid transcript document.')
  // An editor's copy from before a speaker identification is brought up to date here, before it is compared.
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
  const stored = storedDocument(projectId, transcriptId)
  const turns = stored && changedTurns(stored, document)
  if (turns && onlySpeakersMadeReadable(turns)) return
  const isMirror = turns && mirrorsExtracts(projectId, transcriptId, turns)
  if (isMirror && attachToLastChange(projectId, [file], ANNOTATIONS_FILE, 5000)) return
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
  turns: NonNullable<ReturnType<typeof changedTurns>>,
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
