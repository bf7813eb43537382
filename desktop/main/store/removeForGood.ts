import { rmSync } from 'node:fs'
import { dirname, parse } from 'node:path'
import { projectFile } from './dataFolder'
import { DELETED_FILE } from './historySteps'
import { deleteTranscript } from './interviews'
import { forgetInterviewName } from './jobs'
import { parseOrNull } from './jsonFiles'
import { readProjectFile, writeProjectFile } from './projectFiles'
import { type DeletedInterview, removeFromHistory } from './removeFromHistory'
import { unfinishedFiles } from './unfinishedFiles'

const inProgress = new Set<{ projectId: string; ended: Promise<void> }>()

/**
 * Deletes an interview with every copy of its words. It is gone at once; to go through the undo steps can take
 * seconds, in which others are answered. Should the application end meanwhile, the next start goes on.
 */
export async function removeForGood(projectId: string, interview: DeletedInterview): Promise<void> {
  const others = () => readDeleted(projectId).filter(({ id }) => id !== interview.id)
  writeDeleted(projectId, [...others(), interview])
  try {
    forgetInterviewName(interview.id)
    deleteTranscript(interview.id)
  } catch (error) {
    // The researcher still has it, and the next start must not go on with this.
    writeDeleted(projectId, others())
    throw error
  }
  removeDocument(projectId, interview)
  const removal = { projectId, ended: removeFromHistory(projectId, interview) }
  inProgress.add(removal)
  try {
    await removal.ended
  } finally {
    inProgress.delete(removal)
  }
  writeDeleted(projectId, others())
}

/**
 * Uses or copies whole undo steps, once none holds the words of a deleted interview. That is at once as a
 * rule, so that requests keep their order.
 */
export function withHistory<Result>(
  projectId: string | undefined,
  use: () => Result,
): Result | Promise<Awaited<Result>> {
  const removal = [...inProgress].find((one) => one.projectId === projectId)
  if (!removal) return use()
  const again = () => withHistory(projectId, use)
  return removal.ended.then(again, again) as Promise<Awaited<Result>>
}

/** Once, at start-up: deletions that the end of the last session cut short. */
export function finishDeletions(projectId: string): void {
  for (const interview of readDeleted(projectId)) {
    removeForGood(projectId, interview).catch((error) =>
      console.error('[kelpwick] A deleted interview still stands in undo steps:', error),
    )
  }
}

const readDeleted = (projectId: string): DeletedInterview[] =>
  (parseOrNull(readProjectFile(projectId, DELETED_FILE)) ?? []) as DeletedInterview[]

const writeDeleted = (projectId: string, interviews: DeletedInterview[]): void =>
  writeProjectFile(
    projectId,
    DELETED_FILE,
    interviews.length > 0 ? JSON.stringify(interviews) : null,
  )

function removeDocument(projectId: string, { json_path }: DeletedInterview): void {
  const path = projectFile(projectId, json_path)
  if (!path) return
  // Workers shorten a long name for what they have not finished.
  const beginning = [...parse(path).name].slice(0, 60).join('')
  const besides = unfinishedFiles(dirname(path), `${beginning}.`)
  for (const file of [`${path}.tmp`, `${path}.diarised.json`, ...besides, path]) {
    rmSync(file, { force: true })
  }
}
