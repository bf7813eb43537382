import { useState } from 'react'
import type { SupervisionMeeting } from '../../shared/records/supervision'
import { api } from '../frame/api'
import { useAtOnce } from '../frame/saving/useAtOnce'
import { useSupervision } from '../study/useStored'
import { type AgreedStep, agreedSteps, type Change } from './nextSteps'

/** What was agreed in supervision and is still to be done. */
export function useAgreedSteps(projectId: string, change: Change) {
  const { value } = useSupervision(projectId)
  const [meetings, changeMeetings] = useAtOnce(value?.meetings ?? [])

  /** The line that was ticked last, with a way back before it goes. */
  const [justDone, setJustDone] = useState<string>()

  function tick({ meetingId, id, done }: AgreedStep) {
    setJustDone(done ? undefined : id)
    const lay = (meeting: SupervisionMeeting) =>
      meeting.id === meetingId
        ? {
            ...meeting,
            agreed: meeting.agreed.map((line) =>
              line.id === id ? { ...line, done: !done } : line,
            ),
          }
        : meeting
    const request = api.supervision.tick(projectId, meetingId, id, !done)
    return change(changeMeetings((now) => now.map(lay), request))
  }

  /** A time that is over must not take the next line with it. */
  const letGo = (id: string) => setJustDone((now) => (now === id ? undefined : now))
  return {
    isRead: value !== undefined,
    steps: agreedSteps(meetings, justDone),
    tick,
    justDone,
    letGo,
  }
}
