import { setTimeout } from 'node:timers/promises'
import { setInstallation } from '../../desktop/main/jobs/installation'
import { startTranscription } from '../../desktop/main/jobs/transcriptionJob'
import { listActiveJobs } from '../../desktop/main/store/jobs'
import { setSetting } from '../../desktop/main/store/settings'
import { longRecording } from './longRecording'
import { longestHold, milliseconds, report } from './report'

const desktop = new URL('../../desktop', import.meta.url).pathname

export default async function measureJobs(): Promise<void> {
  const { id, project_id } = longRecording()
  setInstallation({ packaged: false, applicationFolder: desktop, resourcesFolder: desktop })
  setSetting('transcription_engine', 'mock')
  const transcribeFour = async () => {
    for (let job = 0; job < 4; job++) {
      startTranscription(project_id, id, { language: 'en', diarize: true })
    }
    while (listActiveJobs().length > 0) await setTimeout(100)
  }
  report(
    'Longest hold while four long recordings are transcribed',
    milliseconds(await longestHold(transcribeFour)),
    'under 100 ms',
  )
}
