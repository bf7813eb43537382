import { transcriptKey, transcriptSaves } from '../transcript/transcriptSaves'

/** What is still waiting to be saved may hold other names, and would go over the pseudonyms later. */
export async function saveCorrections(projectId: string, interviewId: string): Promise<void> {
  if (await transcriptSaves.flush(transcriptKey(projectId, interviewId))) return
  throw new Error(
    'This interview has corrections waiting to save. Open it and retry the save, then check its names.',
  )
}
