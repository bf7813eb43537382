/*
 * Deletes a project's folder and then its database records, and refuses while a worker or a copy
 * is using it. A setting marks the deletion from before the first file goes until it has succeeded
 * or failed. If the application ends in between, the mark stays, and the next start removes the
 * records and whatever is left of the folder. Records go last in an ordinary deletion, so that a
 * project whose files are stuck remains listed and can be tried again.
 */
import { existsSync, rmSync } from 'node:fs'
import { countOf } from '../../shared/plain/countOf'
import type { ProjectDeletionResult } from '../../shared/settings/storage'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { runningWorkersForProject } from '../jobs/runningWorkers'
import { getDb } from '../store/database'
import { projectDir } from '../store/dataFolder'
import { endTitles } from '../store/earlierTitles'
import { folderSize } from '../store/folderSize'
import { deleteProject, getProjectMeta, isProject } from '../store/projects'
import { removeFolder } from '../store/removeFolder'
import { deleteSetting, getAllSettings, setSetting } from '../store/settings'
import { isCopying } from './copyInProgress'

/** Begins the setting that stands while a project is being deleted, and stays when the application ends. */
const UNFINISHED = 'deleting:'

export async function deleteProjectCompletely(projectId: string): Promise<ProjectDeletionResult> {
  const project = getProjectMeta(projectId)
  refuseWhileInUse(project)
  // Stored before anything is removed; the key alone carries the meaning.
  setSetting(`${UNFINISHED}${projectId}`, '')
  try {
    return await removeProject(project)
  } finally {
    // Goes after a failure too: the project is then still listed, and the next start must not
    // delete it unasked.
    deleteSetting(`${UNFINISHED}${projectId}`)
  }
}

/** Once, at start-up: projects whose deletion the end of the last session cut short. None of them is listed again. */
export async function finishProjectDeletions(): Promise<void> {
  // From "deleting:abc" the first nine characters are cut, which leaves the id "abc".
  const unfinished = Object.keys(getAllSettings())
    .filter((key) => key.startsWith(UNFINISHED))
    .map((key) => key.slice(UNFINISHED.length))
  // Runs before the first await, so these projects are off the list as soon as the call returns
  // its promise. Those whose records went in an earlier session are skipped.
  unfinished.filter(isProject).forEach(deleteRecords)
  for (const projectId of unfinished) {
    const folder = projectDir(projectId)
    await removeFolder(folder)
    // The mark stays as long as the folder does, so that a later start tries again.
    if (!existsSync(folder)) deleteSetting(`${UNFINISHED}${projectId}`)
  }
}

/** The folder first, without holding other projects up; its records go once no file is left. */
async function removeProject(project: ProjectMeta): Promise<ProjectDeletionResult> {
  const projectId = project.id
  const folder = projectDir(projectId)
  // Measured before the removal, as there is nothing left to count afterwards.
  const { files, bytes } = await folderSize(folder)
  await removeFolder(folder)

  // Asked again because a worker or a copy may have begun during the awaits above. From here to
  // the deletion of the records nothing is awaited unless files are left, so no other request can
  // come between.
  refuseWhileInUse(project)
  removeLateSaves(folder)
  if (existsSync(folder)) {
    const left = await folderSize(folder)
    throw new Error(
      `Some of the project's files could not be removed (${countOf(left.files, 'file remains', 'files remain')} in projects/${projectId}). The project is still listed, so you can try again or remove that folder yourself in Finder.`,
    )
  }
  deleteRecords(projectId)
  return { ok: true, title: project.title, filesRemoved: files, bytesFreed: bytes }
}

function refuseWhileInUse({ id, title }: ProjectMeta): void {
  if (runningWorkersForProject(id) > 0) {
    throw new Error(
      `A transcription or export is still running for “${title}”. Cancel it from the processing bar first, then delete the project.`,
    )
  }
  if (isCopying(id)) {
    throw new Error(`“${title}” is being copied. Wait until that is done, then delete the project.`)
  }
}

/** A page that had something to save may have written it while the folder was going. */
function removeLateSaves(folder: string): void {
  // A failure is passed over here because the caller looks next whether the folder still exists,
  // and reports what is left.
  try {
    rmSync(folder, { recursive: true, force: true })
  } catch {}
}

/**
 * Counts the rows afterwards instead of relying on the deletion, and names each table that still
 * has some, as in "jobs: 2, exports: 1".
 */
function deleteRecords(projectId: string): void {
  endTitles(projectId)
  deleteProject(projectId)
  const left = Object.entries(countProjectRows(projectId)).filter(([, count]) => count > 0)
  if (left.length > 0) {
    const list = left.map(([table, count]) => `${table}: ${count}`).join(', ')
    throw new Error(
      `The project's files were removed, but some of its records could not be deleted from the database (${list}). Try again.`,
    )
  }
}

/** Rows that still belong to a project, by table. */
function countProjectRows(projectId: string): Record<string, number> {
  // A table or a condition can't be bound as a parameter, so both are put into the text and must
  // stay constants from this function. Only the id is bound.
  const count = (table: string, condition: string) =>
    getDb().prepare(`SELECT COUNT(*) FROM ${table} WHERE ${condition}`).pluck().get(projectId)
  // Speakers are reached through the project's transcripts, the other tables by their own column.
  return Object.fromEntries([
    ['projects', count('projects', 'id = ?')],
    ...['audio_files', 'transcripts', 'jobs', 'exports', 'pseudonym_map'].map((table) => [
      table,
      count(table, 'project_id = ?'),
    ]),
    [
      'speakers',
      count('speakers', 'transcript_id IN (SELECT id FROM transcripts WHERE project_id = ?)'),
    ],
  ])
}
