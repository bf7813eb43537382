import { useSyncExternalStore } from 'react'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { Drafts } from '../../frame/saving/Drafts'

/** Lines that were begun for a supervision: by the project's id, that of the meeting and their field, with colons between. */
const lineDrafts = new Drafts<string>('lines')

/** What is being written in a field, whatever else is opened meanwhile, and what writes it. */
export function useBegunLine(key: string) {
  const text = useSyncExternalStore(lineDrafts.subscribe, () => lineDrafts.get(key) ?? '')
  const write = (change: (text: string) => string) => {
    const next = change(lineDrafts.get(key) ?? '')
    if (next) lineDrafts.set(key, next)
    else lineDrafts.remove(key)
  }
  return [text, write] as const
}

/** Nobody can get at the lines of a meeting that is gone, and they would hold the window. */
export function forgetGoneLines(projectId: string, meetings: readonly SupervisionMeeting[]): void {
  const there = meetings.map(({ id }) => `${projectId}:${id}:`)
  for (const key of lineDrafts.keys(`${projectId}:`))
    if (!there.some((start) => key.startsWith(start))) lineDrafts.remove(key)
}
