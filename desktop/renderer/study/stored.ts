import {
  ANNOTATIONS_FILE,
  ARRANGEMENTS_FILE,
  CODEBOOK_FILE,
  DIARY_FILE,
  IPA_FILE,
  STUDIO_NOTES_FILE,
  SUPERVISION_FILE,
  THEMES_FILE,
} from '../../shared/study/analysisFileNames'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../frame/api'
import { StoredCopies } from './StoredCopies'

const INTERVIEWS = 'transcripts/'

/** Jobs write and label interviews without being asked again. */
const listenToJobs = (changed: () => void) =>
  api.job.onProgress(({ status }) => {
    if (status !== 'running') changed()
  })

/** The check of a changed list of names takes marks from interviews after the change was answered. */
function listenToMarks(changed: () => void): () => void {
  const stops = [listenToJobs(changed), api.pseudonym.onChecked(changed)]
  return () => {
    for (const stop of stops) stop()
  }
}

/** Notes are files that other programs may write while this window is out of sight. */
function listenToReturn(changed: () => void) {
  addEventListener('focus', changed)
  return () => removeEventListener('focus', changed)
}

export const withoutTimes = (document: TranscriptDocument): TranscriptDocument => ({
  ...document,
  segments: document.segments.map(({ words, ...turn }) => turn),
})

/**
 * All that the page keeps of what is stored, while it is shown. Screens take it from `useStored`. How each
 * change reaches these copies stands in `layReply`.
 */
export const stored = {
  projects: new StoredCopies({ read: () => api.project.list(), listen: listenToJobs }),
  project: new StoredCopies({
    read: (projectId: string) => api.project.get(projectId),
    files: [INTERVIEWS],
    listen: listenToMarks,
  }),
  transcripts: new StoredCopies({
    read: (projectId: string, transcriptId: string) => api.transcript.load(projectId, transcriptId),
    files: [INTERVIEWS],
    listen: listenToJobs,
  }),
  /** Interviews without the times of their words, a fraction of the document: for screens that show many of them. */
  interviewTexts: new StoredCopies({
    read: async (projectId: string, transcriptId: string) =>
      withoutTimes(await api.transcript.load(projectId, transcriptId)),
    files: [INTERVIEWS],
    listen: listenToJobs,
  }),
  pseudonyms: new StoredCopies({ read: (projectId: string) => api.pseudonym.list(projectId) }),
  annotations: new StoredCopies({
    read: (projectId: string) => api.annotations.list(projectId),
    files: [ANNOTATIONS_FILE],
    // Extracts follow the speakers that a job has found.
    listen: listenToJobs,
  }),
  passageCounts: new StoredCopies({
    read: (projectId: string) => api.annotations.countsByTranscript(projectId),
    files: [ANNOTATIONS_FILE],
  }),
  quotationPlaces: new StoredCopies({
    read: (projectId: string) => api.quoteBank.places(projectId),
    files: [ANNOTATIONS_FILE, INTERVIEWS],
  }),
  passageClocks: new StoredCopies({
    async read(projectId: string) {
      const places = await api.quoteBank.places(projectId, true)
      return Object.fromEntries(places.map(({ id, timestamp }) => [id, timestamp]))
    },
    files: [ANNOTATIONS_FILE, INTERVIEWS],
  }),
  codes: new StoredCopies({
    read: (projectId: string) => api.codebook.list(projectId),
    files: [CODEBOOK_FILE],
  }),
  themes: new StoredCopies({
    read: (projectId: string) => api.themes.list(projectId),
    files: [THEMES_FILE],
  }),
  ipaThemes: new StoredCopies({
    read: (projectId: string) => api.ipa.list(projectId),
    // Themes that only extracts name are listed too.
    files: [IPA_FILE, ANNOTATIONS_FILE],
  }),
  arrangements: new StoredCopies({
    read: (projectId: string, transcriptId: string) =>
      api.ipaWorkspace.list(projectId, transcriptId),
    files: [ARRANGEMENTS_FILE],
  }),
  diary: new StoredCopies({
    read: (projectId: string) => api.diary.list(projectId),
    files: [DIARY_FILE],
  }),
  /** Reflections still being written, by their place of work. */
  studioNotes: new StoredCopies({
    read: (projectId: string, draftKey: string) => api.studioNotes.get(projectId, draftKey),
    // What is written about a theme follows its name, also when an undo changes that.
    files: [STUDIO_NOTES_FILE, IPA_FILE],
  }),
  supervision: new StoredCopies({
    read: (projectId: string) => api.supervision.read(projectId),
    files: [SUPERVISION_FILE],
  }),
  studyContext: new StoredCopies({
    read: (projectId: string) => api.studyContext.get(projectId),
  }),
  todos: new StoredCopies({ read: (projectId: string) => api.todos.list(projectId) }),
  todoPrefs: new StoredCopies({ read: (projectId: string) => api.todos.prefs.get(projectId) }),
  notes: new StoredCopies({
    read: (projectId: string) => api.analysis.ensure(projectId),
    listen: listenToReturn,
  }),
  /** What undo and redo would change next. */
  nextChanges: new StoredCopies({
    read: (projectId: string) => api.history.next(projectId),
    // Identified speakers can be undone too.
    listen: listenToJobs,
  }),
}
