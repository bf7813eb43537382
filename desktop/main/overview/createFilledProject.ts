import { rmSync } from 'node:fs'
import type { NewProject, ProjectMeta } from '../../shared/study/projectRecords'
import { getDb } from '../store/database'
import { projectDir } from '../store/dataFolder'
import { createProject } from '../store/projects'
import { type ChangingStudy, withoutUndo } from '../store/writeRecords'

/**
 * A new study with all that `fill` gives it, or none: it is listed only once it is whole, even when
 * the application ends halfway.
 */
export function createFilledProject(
  input: NewProject,
  fill: (project: ChangingStudy) => void,
): ProjectMeta {
  let folder: string | undefined
  try {
    return getDb().transaction(() => {
      const project = createProject(input)
      folder = projectDir(project.id)
      fill(withoutUndo(project.id))
      return project
    })()
  } catch (error) {
    if (folder) rmSync(folder, { recursive: true, force: true })
    throw error
  }
}
