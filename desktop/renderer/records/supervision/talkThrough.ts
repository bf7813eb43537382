import { api } from '../../frame/api'
import { InTurn } from '../../frame/saving/InTurn'
import { stored } from '../../study/stored'

const ticks = new InTurn()

/** Ticks what was talked through at a meeting, or takes the tick back: each in the list that the last one gave. */
export const talkThrough = (
  projectId: string,
  meetingId: string,
  entryId: string,
  isDone: boolean,
): Promise<void> =>
  ticks.run(async () => {
    const { meetings } = await stored.supervision.latest(projectId)
    const discussed = meetings.find(({ id }) => id === meetingId)?.discussed ?? []
    const others = discussed.filter((id) => id !== entryId)
    await api.supervision.update(projectId, meetingId, {
      discussed: isDone ? [...others, entryId] : others,
    })
  })
