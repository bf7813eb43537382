/*
 * Draws the transcript editor at its route over mocked requests, with `disk.file` as the stored
 * transcript. Loading answers it, while saving and renaming speakers replace it, so a test can
 * look there for what was stored, or change it before it opens the editor. The hook before each
 * test fills it and sets the mocks, and `openTranscriptEditor` relies on both.
 */
import { HashRouter, Route, Routes } from 'react-router'
import { afterEach, beforeEach, vi } from 'vitest'
import { page } from 'vitest/browser'
import '../renderer/frame/base.css'
import type { Kelpwick } from '../bridge/catalogue/catalogue'
import { SharedAudioProvider } from '../renderer/audio/SharedAudioProvider'
import { ConfirmHost } from '../renderer/frame/dialogs/ConfirmHost'
import type { TrackedJob } from '../renderer/jobs/trackedJobs'
import { JobsContext } from '../renderer/jobs/useJobs'
import { TranscriptEditor } from '../renderer/transcript/TranscriptEditor'
import { transcriptSaves } from '../renderer/transcript/transcriptSaves'
import type { JobStatus } from '../shared/study/jobRecords'
import { api } from './api'
import { makeAnnotation } from './makeAnnotation'
import { makeInterview, makeStudy } from './makeProject'
import { makeDocument } from './makeTurn'
import { clearPage, root } from './pageRoot'

export const interview = makeInterview()
export const study = makeStudy({ transcripts: [interview] })

/** What is stored of the interview that the editor shows. */
export const disk = { file: makeDocument() }

export const renameSpeakers: Kelpwick['transcript']['renameSpeakers'] = async (
  _tea,
  _ruth,
  names,
) => {
  // A speaker whom `names` leaves out keeps the old label: with only "Speaker 1" renamed, the
  // turns of "Speaker 2" stay as they are. Turns and file are made anew, so a document that was
  // answered earlier doesn't change in its reader's hands.
  const segments = disk.file.segments.map((turn) => ({
    ...turn,
    speaker: names[turn.speaker] ?? turn.speaker,
  }))
  disk.file = { ...disk.file, segments }
  return disk.file
}

/** What can be undone in the study, the newest first. Its steps are as old as the question for them, or of that time. */
export function undoable(labels: string[], time?: number): void {
  // The clock is read at each call and not when the mock is set, so without `time` the steps are
  // as fresh as the question. Labels serve as ids too, so they have to differ.
  api.history.list.mockImplementation(async () => {
    const at = new Date(time ?? Date.now()).toISOString()
    return { entries: labels.map((label) => ({ id: label, at, label, undone: false })) }
  })
}

beforeEach(() => {
  localStorage.clear()
  // `disk` lives as long as the module, so it needs a new file here, or a test would begin with
  // what the last one saved.
  disk.file = makeDocument(
    { speaker: 'Speaker 1', text: 'Why?' },
    { speaker: 'Speaker 2', text: 'I bought a kettel.' },
  )
  api.project.get.mockResolvedValue(study)
  api.analysis.ensure.mockResolvedValue({ notes: [] })
  api.annotations.list.mockResolvedValue([])
  api.annotations.add.mockResolvedValue(makeAnnotation())
  api.transcript.load.mockImplementation(async () => disk.file)
  api.transcript.save.mockImplementation(async (_project, _interview, document) => {
    disk.file = document
    return { ok: true }
  })
  api.transcript.renameSpeakers.mockImplementation(renameSpeakers)
  undoable(['Rename speakers'])
})

// The page is cleared first, so that a save which the editor still hands over as it goes is
// flushed as well.
afterEach(async () => {
  await clearPage()
  await transcriptSaves.flush()
})

export function openTranscriptEditor(query = '', status?: JobStatus): void {
  // Set before the render, so that the router finds the transcript's route at its first draw. The
  // query is joined as it is and has to bring its own question mark.
  location.hash = `/projects/tea/transcript/ruth${query}`
  const job = { id: 'job', kind: 'transcribe', label: 'Ruth', status } as TrackedJob
  const jobs = status ? [job] : []
  root.render(
    <HashRouter>
      <JobsContext value={{ jobs, dismiss: vi.fn(), clearInactive: vi.fn(), forget: vi.fn() }}>
        <ConfirmHost />
        <SharedAudioProvider>
          <Routes>
            <Route
              path="projects/:projectId/transcript/:transcriptId"
              element={<TranscriptEditor />}
            />
            <Route path="*" element={null} />
          </Routes>
        </SharedAudioProvider>
      </JobsContext>
    </HashRouter>,
  )
}

export const line = (number: number) => page.getByLabelText(`Text for line ${number}`)
/**
 * Exact, since a button whose name merely contains the words would match too.
 */
export const button = (name: string) => page.getByRole('button', { name, exact: true })
