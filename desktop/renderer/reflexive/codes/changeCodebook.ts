import { changeStoredStudy } from '../../studio/createWorkspaces'
import { stored } from '../../study/stored'
import type { ThemeDesk } from '../themes/ThemeDesk'

/** Runs what changes codes with the passages and themes that have them; fails with why it couldn't. */
export async function changeCodebook<Result>(
  desk: ThemeDesk,
  change: () => Promise<Result>,
): Promise<Result> {
  desk.set({ busy: true })
  try {
    const result = await changeStoredStudy(desk.road.projectId, change)
    // So that a new code can be taken in hand.
    await stored.codes.latest(desk.road.projectId)
    return result
  } finally {
    desk.set({ busy: false })
  }
}
