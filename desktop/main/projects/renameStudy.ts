import { existsSync } from 'node:fs'
import { setImmediate } from 'node:timers/promises'
import { emptyLog } from '../store/database'
import { projectDir } from '../store/dataFolder'
import { areTitlesUnfinished, beginTitles } from '../store/earlierTitles'
import { listTranscripts } from '../store/interviews'
import { getProjectMeta, renameProject } from '../store/projects'
import { refreshTitlesInSteps } from '../store/titlesInSteps'
import { loadTranscript, saveTranscript } from '../store/transcriptDocuments'

/** Renames a project and the copy of its title in every interview. */
export async function renameStudy(projectId: string, newTitle: string): Promise<void> {
  renameProject(projectId, newTitle)
  emptyLog()
  await giveTitle(projectId)
}

/** At start-up: what the end of the last session cut short. A study on a drive that is out of reach waits for the next one. */
export async function finishTitles(projectId: string): Promise<void> {
  const isThere = existsSync(projectDir(projectId))
  if (isThere && areTitlesUnfinished(projectId)) await giveTitle(projectId)
}

/**
 * Other requests are answered between two interviews; when one of them renames the project again, the rest is left
 * to it.
 */
async function giveTitle(projectId: string): Promise<void> {
  beginTitles(projectId)
  const { title } = getProjectMeta(projectId)
  const isLatest = () => getProjectMeta(projectId).title === title
  for (const { id } of listTranscripts(projectId)) {
    if (!isLatest()) return
    retitle(projectId, id, title)
    await setImmediate()
  }
  refreshTitlesInSteps(projectId)
}

/** An interview that can't be read or written keeps the earlier title, and nothing else changes for it. */
export function retitle(projectId: string, transcriptId: string, title: string): void {
  try {
    const document = loadTranscript(projectId, transcriptId)
    if (document.project_title === title) return
    saveTranscript(projectId, transcriptId, { ...document, project_title: title })
  } catch {}
}
