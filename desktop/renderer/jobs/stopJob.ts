/*
 * Asks whether a job should really be stopped and, on a yes, requests its cancellation. The
 * question names the interview and says what will be kept, which depends on the job's kind and,
 * for a transcription, on its stage.
 */
import { api } from '../frame/api'
import { type ConfirmRequest, confirmDialog } from '../frame/dialogs/confirmDialog'
import { type KnownJobKind, tellsVoicesApart } from './jobWords'

interface StoppableJob {
  id: string
  kind: KnownJobKind
  label: string
  stage?: string
}

/** Asks first. False when the job was kept going; a refused request is thrown on to the caller. */
export async function stopJob(job: StoppableJob): Promise<boolean> {
  if (!(await confirmDialog({ ...question(job), cancelLabel: 'Keep going', danger: true }))) {
    return false
  }
  // Awaited, so that true is returned once the request has gone through and a rejection reaches
  // the caller.
  await api.job.cancel(job.id)
  return true
}

function question(job: StoppableJob): ConfirmRequest {
  const name = job.label || 'this interview'
  const identification = { title: `Stop identifying speakers in ${name}?`, confirmLabel: 'Stop' }
  if (job.kind === 'diarize') {
    return { ...identification, body: 'The transcript stays as it is.' }
  }
  if (job.kind !== 'transcribe') {
    return {
      title: 'Stop this job?',
      body: 'Nothing already saved is changed.',
      confirmLabel: 'Stop',
    }
  }
  // A transcription at the stage "diarizing", say, gets the title for identification, since its
  // words already exist.
  if (tellsVoicesApart(job)) {
    return {
      ...identification,
      body: 'The words are already written and stay as they are, without speaker labels.',
    }
  }
  return {
    title: `Stop transcribing ${name}?`,
    body: 'The recording stays in the study, ready to transcribe again. The words so far are not kept.',
    confirmLabel: 'Stop transcribing',
  }
}
