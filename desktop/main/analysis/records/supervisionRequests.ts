import type { supervision } from '../../../bridge/catalogue/supervision'
import type { MeetingPatch } from '../../../shared/records/supervision'
import { type Handlers, OK } from '../../requests/handlers'
import { notBuilt } from '../../requests/notBuilt'
import { DIARY_FILE, SUPERVISION_FILE } from '../../store/analysisFolder'
import { changeTogether } from '../../store/changeTogether'
import { recordChange, recordChangeCoalesced } from '../../store/history'
import { layOver } from '../../store/storedRecords'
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
const MEETINGS_AND_NOTES = [SUPERVISION_FILE, DIARY_FILE]

/** Milliseconds in which ticks are undone together. */
const TICKING = 20_000

export const supervisionRequests: Handlers<typeof supervision> = {
  read: (_request, projectId) => readSupervision(projectId),
  add: (_request, projectId, input) =>
    changeTogether(projectId, 'Set a supervision', MEETINGS_AND_NOTES, () =>
      addMeeting(projectId, input),
    ),
  update(_request, projectId, meetingId, patch) {
    if (onlyTicks(patch)) {
      recordChangeCoalesced(projectId, 'Tick what you brought', MEETINGS, TICKING)
    } else recordChange(projectId, 'Change a supervision', MEETINGS)
    return updateMeeting(projectId, meetingId, patch ?? {})
  },
  remove(_request, projectId, meetingId) {
    changeTogether(projectId, 'Remove a supervision', MEETINGS_AND_NOTES, () =>
      removeMeeting(projectId, meetingId),
    )
    return OK
  },
  place(_request, projectId, entryId, link) {
    recordChange(projectId, 'Move supervision notes', [DIARY_FILE])
    return placeEntry(projectId, entryId, link)
  },
  agree(_request, projectId, meetingId, text) {
    recordChange(projectId, 'Add an agreed line', MEETINGS)
    return agree(projectId, meetingId, text)
  },
  tick(_request, projectId, meetingId, agreedId, done) {
    recordChangeCoalesced(projectId, 'Tick an agreed line', MEETINGS, TICKING)
    return tickAgreed(projectId, meetingId, agreedId, Boolean(done))
  },
  unagree(_request, projectId, meetingId, agreedId) {
    recordChange(projectId, 'Remove an agreed line', MEETINGS)
    return unagree(projectId, meetingId, agreedId)
  },
  exportDocx: notBuilt,
}

const onlyTicks = (patch: MeetingPatch | undefined): boolean =>
  Object.keys(layOver<MeetingPatch>({}, patch ?? {})).join() === 'discussed'
