import { api } from '../../frame/api'
import { stored } from '../../study/stored'

let last: Promise<unknown> = Promise.resolve()

/** Ticks what was talked through at a meeting, or takes the tick back: each in the list that the last one gave. */
export function talkThrough(
  projectId: string,
  meetingId: string,
  entryId: string,
  isDone: boolean,
): Promise<unknown> {
  const tick = async () => {
    const { meetings } = await stored.supervision.latest(projectId)
    const discussed = meetings.find(({ id }) => id === meetingId)?.discussed ?? []
    const others = discussed.filter((id) => id !== entryId)
    await api.supervision.update(projectId, meetingId, {
      discussed: isDone ? [...others, entryId] : others,
    })
  }
  // One that failed has told its own control.
  last = last.then(tick, tick)
  return last
}
