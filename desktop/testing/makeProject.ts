/*
 * Builds the rows of one small study for tests: the study itself, its list entry, its recording,
 * its interview and a pseudonym. The records fit together because they share the project id tea,
 * so a test that gives the study another id has to give it to the others too. Given fields are
 * spread last and win over the defaults.
 */
import type { ProjectDeletionResult } from '../shared/settings/storage'
import type {
  AudioFileRow,
  NamedInterview,
  ProjectDetailForScreens,
  ProjectListItem,
  ProjectMeta,
  PseudonymEntry,
} from '../shared/study/projectRecords'

/**
 * One moment for all records, so sorting by date can't tell them apart unless a test sets other
 * dates.
 */
const created = '2026-01-01T10:00:00.000Z'

/** A study named "Tea", with what the test is about laid over it, as below. */
export const makeProject = (fields: Partial<ProjectMeta> = {}): ProjectMeta => ({
  id: 'tea',
  title: 'Tea',
  researcher_name: '',
  study_title: '',
  method_type: 'ipa',
  participant_pseudonym: '',
  description: '',
  created_at: created,
  updated_at: created,
  scene_id: null,
  cover_id: null,
  cover_label: null,
  deadline: null,
  deadline_label: null,
  interviewer_name: null,
  interviewer_avatar_id: null,
  ...fields,
})

/**
 * The fields go over the finished study, so a title given here replaces Tea just as a count
 * replaces 0.
 */
export const makeListedProject = (fields: Partial<ProjectListItem> = {}): ProjectListItem => ({
  ...makeProject(),
  interview_count: 0,
  ...fields,
})

/** The same study as its screens read it, without recordings and interviews. */
export const makeStudy = (
  fields: Partial<ProjectDetailForScreens> = {},
): ProjectDetailForScreens => ({
  ...makeProject(),
  audioFiles: [],
  transcripts: [],
  transcribing: [],
  ...fields,
})

/**
 * An interview belongs to it only when the test sets its audio_file_id to tape.
 */
export const makeRecording = (fields: Partial<AudioFileRow> = {}): AudioFileRow => ({
  id: 'tape',
  project_id: 'tea',
  original_filename: 'Tape.wav',
  stored_path: 'audio/tape.wav',
  size_bytes: 5000,
  duration_seconds: null,
  format: 'wav',
  sample_rate: null,
  processed_path: null,
  imported_at: created,
  ...fields,
})

/** An interview of that study, without a recording. */
export const makeInterview = (fields: Partial<NamedInterview> = {}): NamedInterview => ({
  id: 'ruth',
  project_id: 'tea',
  audio_file_id: null,
  json_path: 'transcripts/ruth.json',
  title: 'Ruth',
  language: null,
  model_size: null,
  diarized: false,
  pseudonymised: false,
  status: 'final',
  created_at: created,
  updated_at: created,
  color: null,
  participant_details: null,
  avatar_id: null,
  done: false,
  lost_names: false,
  participant: '',
  askers: [],
  ...fields,
})

/**
 * Its real value is the title of the interview above, so the two together make a study in which a
 * title gives a name away.
 */
export const makePseudonym = (fields: Partial<PseudonymEntry> = {}): PseudonymEntry => ({
  id: 'name',
  project_id: 'tea',
  real_value: 'Ruth',
  pseudonym: 'Mia',
  category: 'person',
  notes: '',
  created_at: created,
  ...fields,
})

/** What is said of a study that is deleted. */
export const makeDeletion = (title: string): ProjectDeletionResult => ({
  ok: true,
  title,
  filesRemoved: 1,
  bytesFreed: 5000,
})
