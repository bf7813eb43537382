import { constants } from 'node:fs'
import { copyFile, mkdir } from 'node:fs/promises'
import { join } from 'node:path'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { addCopiedProject } from './addCopiedProject'
import { whileCopying } from './copyInProgress'
import { type ProjectRows, type Row, readProjectRows, titleOfCopy } from './projectRows'
import { takeSnapshot } from './projectSnapshot'
import { inScratchFolder } from './scratchFolders'

/** What the copy's own row takes over; its cover, date and interviewer are chosen anew. */
const KEPT = [
  'researcher_name',
  'study_title',
  'method_type',
  'participant_pseudonym',
  'description',
]

/** Copies a project as it is now, whatever is done in it meanwhile. */
export const duplicateProject = (projectId: string): Promise<ProjectMeta> =>
  whileCopying(projectId, (signal) =>
    inScratchFolder(async (scratch) => {
      const rows = readProjectRows(projectId)
      const { folders, files } = takeSnapshot(projectId, join(scratch, 'kept'))
      const copy = join(scratch, 'copy')
      await mkdir(copy)
      for (const name of folders) await mkdir(join(copy, name))
      for (const { name, path } of files) {
        signal.throwIfAborted()
        // Takes no room where the disk can share what is the same.
        await copyFile(path, join(copy, name), constants.COPYFILE_FICLONE)
      }
      return addCopiedProject(copy, { ...rows, project: copiedRow(rows) }, signal)
    }),
  )

function copiedRow({ project }: ProjectRows): Row {
  const kept = KEPT.map((column) => [column, project[column]])
  return { ...Object.fromEntries(kept), title: titleOfCopy(project.title, '(copy)') }
}
