import type { Annotation } from '../../shared/coding/annotations'
import { isNoteKind } from '../../shared/coding/noteFields'
import { isPureNote } from '../../shared/ipa/turnExtracts'
import { type ChangedNote, type NoteChanges, WITHOUT_NOTE } from '../../shared/notes/noteChanges'
import { changeLabel, removeLabel } from '../analysis/coding/annotationLabels'
import { patchRecord } from '../store/storedRecords'
import { isPassageInUse } from '../store/uses/isPassageInUse'

interface ChangedNotes {
  extracts: Annotation[]
  /** The records as they are from now on, by id; null for those that are gone. */
  records: Record<string, Annotation | null>
  /** Of the undo step. */
  label: string
}

/** Notes that change with their lines in an interview; nothing when none of them has a record there any more. */
export function changeNotes(
  projectId: string,
  extracts: readonly Annotation[],
  transcriptId: string,
  changes: NoteChanges,
): ChangedNotes | undefined {
  const records: ChangedNotes['records'] = {}
  let label = ''
  const changed = extracts.flatMap((extract) => {
    const { id, transcript_id, note_kind } = extract
    const change = Object.hasOwn(changes, id) ? changes[id] : undefined
    if (change === undefined || transcript_id !== transcriptId || !isNoteKind(note_kind)) {
      return [extract]
    }
    if (change && !isWritten(change)) throw new Error('A note needs its words and its kind.')
    label ||= labelOf(extract, change)
    const goes = !change && isPureNote(extract) && !isPassageInUse(projectId, id)
    records[id] = goes ? null : patchRecord(extract, change ?? WITHOUT_NOTE)
    return records[id] ?? []
  })
  return label ? { extracts: changed, records, label } : undefined
}

/** It comes from the page. */
const isWritten = ({ note_kind, note_text }: NonNullable<ChangedNote>): boolean =>
  isNoteKind(note_kind) && typeof note_text === 'string' && note_text.trim() !== ''

const labelOf = ({ note_kind }: Annotation, change: ChangedNote): string =>
  change
    ? changeLabel(
        change.note_kind === note_kind ? { note_text: change.note_text } : change,
        note_kind,
      )
    : removeLabel(note_kind)
