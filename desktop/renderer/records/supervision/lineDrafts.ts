import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { Drafts } from '../../frame/saving/Drafts'
import { useBegunText } from '../../frame/saving/useBegunText'

/** Lines that were begun for a supervision: by the project's id, that of the meeting and their field, with colons between. */
const lineDrafts = new Drafts<string>('lines')

export const useBegunLine = (key: string) => useBegunText(lineDrafts, key)

/** Nobody can get at the lines of a meeting that is gone, and they would hold the window. */
export function forgetGoneLines(projectId: string, meetings: readonly SupervisionMeeting[]): void {
  const there = meetings.map(({ id }) => `${projectId}:${id}:`)
  for (const key of lineDrafts.keys(`${projectId}:`))
    if (!there.some((start) => key.startsWith(start))) lineDrafts.remove(key)
}
