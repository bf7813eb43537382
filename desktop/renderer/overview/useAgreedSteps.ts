import type { SupervisionMeeting } from '../../shared/records/supervision'
import { api } from '../frame/api'
import { useAtOnce } from '../frame/saving/useAtOnce'
import { useSupervision } from '../study/useStored'
import { type AgreedStep, agreedSteps, type Change } from './nextSteps'

/** What was agreed in supervision and is still to be done. */
export function useAgreedSteps(projectId: string, change: Change) {
  const { value, error } = useSupervision(projectId)
  const [meetings, changeMeetings] = useAtOnce(value?.meetings ?? [])

  function tick({ meetingId, id, done }: AgreedStep) {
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

  return { isRead: value !== undefined, error, steps: agreedSteps(meetings), tick }
}
