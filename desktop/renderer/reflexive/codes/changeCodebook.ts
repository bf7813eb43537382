import { onceDrawn } from '../../frame/motion/onceDrawn'
import { changeStoredStudy } from '../../studio/createWorkspaces'
import { stored } from '../../study/stored'
import type { ThemeDesk } from '../themes/ThemeDesk'

/** Runs what changes codes with the passages and themes that have them; fails with why it couldn't. */
export async function changeCodebook<Result>(
  projectId: string,
  change: () => Promise<Result>,
): Promise<Result> {
  const result = await changeStoredStudy(projectId, change)
  // So that a new code can be taken in hand.
  await stored.codes.latest(projectId)
  return result
}

/**
 * Takes the code in hand that came of another one. The keyboard goes on where codes are organised: in the field for its
 * label, Undo would change words instead of taking that step back.
 */
export function goOnAtCode(desk: ThemeDesk, codeId: string): void {
  desk.set({ codeId })
  onceDrawn(() => {
    if (document.activeElement !== document.body) return
    const places = document.querySelectorAll<HTMLElement>(
      '[data-organise-code] > summary, [data-edit-code] > summary',
    )
    const seen = [...places].find((place) => place.checkVisibility())
    seen?.focus({ preventScroll: true })
  })
}
