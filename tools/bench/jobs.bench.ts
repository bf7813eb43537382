/*
 * Queues twelve transcriptions on the mock engine at once and reports how long the event loop
 * stood still until the last had ended. The installation and the engine setting must be in place
 * before the first job starts, since the jobs run within the measured task.
 */
import { setTimeout } from 'node:timers/promises'
import { setInstallation } from '../../desktop/main/jobs/installation'
import { startTranscription } from '../../desktop/main/jobs/transcriptionJob'
import { listActiveJobs } from '../../desktop/main/store/jobs'
import { setSetting } from '../../desktop/main/store/settings'
import { longRecording, recordFirstInterview } from './longRecording'
import { longestHold, milliseconds, report } from './report'

const desktop = new URL('../../desktop', import.meta.url).pathname

export default async function measureJobs(): Promise<void> {
  const { id, project_id } = longRecording()
  const threeHours = recordFirstInterview(3 * 3600)
  setInstallation({ packaged: false, applicationFolder: desktop, resourcesFolder: desktop })
  setSetting('transcription_engine', 'mock')
  const transcribeTwelve = async () => {
    for (const recording of [threeHours.id, ...Array<string>(11).fill(id)]) {
      startTranscription(project_id, recording, { language: 'en', diarize: true })
    }
    // Sleeping between looks leaves the event loop free for the jobs themselves, which are started
    // without being awaited.
    while (listActiveJobs().length > 0) await setTimeout(100)
  }
  report(
    'Longest hold while twelve recordings of up to three hours are transcribed',
    milliseconds(await longestHold(transcribeTwelve)),
    'under 100 ms',
  )
}
