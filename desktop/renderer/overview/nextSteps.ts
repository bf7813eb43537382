import { byText } from '../../shared/plain/byText'
import type { AgreedLine, SupervisionMeeting } from '../../shared/records/supervision'
import type { Todo } from '../../shared/records/todos'

/** A next step that follows from where the study stands. */
export interface SuggestedStep {
  /** Stored once it is dismissed, so that it stays the same. */
  key: string
  text: string
  /** The page where it is done. */
  to: string
}

/** Waits for a change, and says why it could not be made. */
export type Change = (request: Promise<unknown>) => Promise<void>

export interface AgreedStep extends AgreedLine {
  meetingId: string
}

/** What is still open of all that was agreed, and the whole of what was agreed last. What was just done stays a while. */
export function agreedSteps(
  meetings: readonly SupervisionMeeting[],
  justDone?: string,
): AgreedStep[] {
  const latest = meetings.findLast(({ agreed }) => agreed.length > 0)
  return meetings.flatMap((meeting) =>
    meeting.agreed
      .filter(({ id, done }) => !done || meeting === latest || id === justDone)
      .map((line) => ({ ...line, meetingId: meeting.id })),
  )
}

/** What is to be done before what is done, each in the order in which it was written down. */
export const todosInOrder = (todos: readonly Todo[]): Todo[] =>
  todos.toSorted(byText(({ done, created_at }) => `${Number(done)}${created_at}`))
