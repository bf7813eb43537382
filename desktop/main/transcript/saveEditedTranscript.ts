import type { Annotation } from '../../shared/coding/annotations'
import { readableSpeaker } from '../../shared/speakers/readableSpeaker'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { ANNOTATIONS_FILE, annotationsPath } from '../store/analysisFolder'
import { change } from '../store/change'
import { readJson } from '../store/jsonFiles'
import { hasJustChanged } from '../store/recordStep'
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
  const save = () => saveTranscript(projectId, transcriptId, document)
  const kind = kindOfSave(projectId, transcriptId, document)
  if (kind === 'follows identification') save()
  else {
    change(projectId, 'Edit transcript notes', [file], save, {
      joinsWithin: 20_000,
      ...(kind === 'follows extracts' && { follows: RECENT_EXTRACTS }),
    })
  }
  syncTranscriptMirrors(transcriptId, document)
}

const RECENT_EXTRACTS = { file: ANNOTATIONS_FILE, within: MIRROR_WINDOW }

/** What only follows from another change is undone with that. */
function kindOfSave(
  projectId: string,
  transcriptId: string,
  document: TranscriptDocument,
): 'edit' | 'follows extracts' | 'follows identification' {
  const followsExtracts = hasJustChanged(projectId, ANNOTATIONS_FILE, MIRROR_WINDOW)
  const followsIdentification = listSpeakers(transcriptId).some(
    (label) => label !== readableSpeaker(label),
  )
  // Reading the stored interview to compare it takes longer than saving: most saves do without.
  if (followsExtracts || followsIdentification) {
    const stored = storedDocument(projectId, transcriptId)
    const turns = (stored && changedTurns(stored, document)) ?? []
    if (onlySpeakersMadeReadable(turns)) return 'follows identification'
    if (followsExtracts && mirrorsExtracts(projectId, transcriptId, turns)) {
      return 'follows extracts'
    }
  }
  return 'edit'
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
