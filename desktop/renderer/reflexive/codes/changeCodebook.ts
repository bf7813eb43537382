import { flushProject } from '../../frame/saving/unsavedWork'
import { changeStoredStudy } from '../../studio/createWorkspaces'
import type { ThemeDesk } from '../themes/ThemeDesk'

/** Runs what changes codes with the passages and themes that have them; fails with why it couldn't. */
export async function changeCodebook<Result>(
  desk: ThemeDesk,
  change: () => Promise<Result>,
): Promise<Result> {
  desk.set({ busy: true })
  try {
    await flushProject(desk.road.projectId)
    return await changeStoredStudy(desk.road.projectId, change)
  } finally {
    desk.set({ busy: false })
  }
}
