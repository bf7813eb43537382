/*
 * Answers the requests about supervision by passing them to the functions that do the work.
 * Writing goes through change, which gets a label for the history, the files concerned and a
 * callback that receives the study to write to. Reading and exporting change nothing and go
 * without it.
 */
import type { supervision } from '../../../bridge/catalogue/supervision'
import type { MeetingPatch } from '../../../shared/records/supervision'
import { DIARY_FILE, SUPERVISION_FILE } from '../../../shared/study/analysisFileNames'
import { exportStudyDocument } from '../../export/exportStudyDocument'
import { type Handlers, OK } from '../../requests/handlers'
import { change } from '../../store/change'
import { layOver } from '../../store/storedRecords'
import type { ChangingStudy } from '../../store/writeRecords'
import {
  addMeeting,
  agree,
  placeEntry,
  removeMeeting,
  tickAgreed,
  unagree,
  updateMeeting,
} from './supervision'
import { readSupervision } from './supervisionFile'

const MEETINGS = [SUPERVISION_FILE]
/**
 * Adding, changing and removing a meeting can alter diary notes too. Both files are named so that
 * one undo restores them together.
 */
const MEETINGS_AND_NOTES = [SUPERVISION_FILE, DIARY_FILE]

/** Ticks are undone together. */
const TICKING = { joinsWithin: 20_000 }

export const supervisionRequests: Handlers<typeof supervision> = {
  read: (_request, projectId) => readSupervision(projectId),
  add: (_request, projectId, input) =>
    change(projectId, 'Set a supervision', MEETINGS_AND_NOTES, (study) => addMeeting(study, input)),
  update(_request, projectId, meetingId, patch) {
    const update = (study: ChangingStudy) => updateMeeting(study, meetingId, patch ?? {})
    // Ticking leaves the notes alone, so it names one file and may join the tick before it.
    return onlyTicks(patch)
      ? change(projectId, 'Tick what you brought', MEETINGS, update, TICKING)
      : change(projectId, 'Change a supervision', MEETINGS_AND_NOTES, update)
  },
  // The callback's result is dropped: the caller learns that it worked, not what was removed.
  remove(_request, projectId, meetingId) {
    change(projectId, 'Remove a supervision', MEETINGS_AND_NOTES, (study) =>
      removeMeeting(study, meetingId),
    )
    return OK
  },
  place: (_request, projectId, entryId, link) =>
    change(projectId, 'Move supervision notes', [DIARY_FILE], (study) =>
      placeEntry(study, entryId, link),
    ),
  agree: (_request, projectId, meetingId, text) =>
    change(projectId, 'Add an agreed line', MEETINGS, (study) => agree(study, meetingId, text)),
  tick: (_request, projectId, meetingId, agreedId, done) =>
    change(
      projectId,
      'Tick an agreed line',
      MEETINGS,
      (study) => tickAgreed(study, meetingId, agreedId, Boolean(done)),
      TICKING,
    ),
  unagree: (_request, projectId, meetingId, agreedId) =>
    change(projectId, 'Remove an agreed line', MEETINGS, (study) =>
      unagree(study, meetingId, agreedId),
    ),
  exportDocx: (request, projectId, options) =>
    exportStudyDocument(request, projectId, { kind: 'supervision' }, options),
}

/**
 * layOver leaves out undefined fields, so { discussed, with: undefined } counts as ticking. An
 * empty patch joins to '' and { date, discussed } to 'date,discussed', and neither matches.
 */
const onlyTicks = (patch: MeetingPatch | undefined): boolean =>
  Object.keys(layOver<MeetingPatch>({}, patch ?? {})).join() === 'discussed'
