import { sameName } from '../plain/sameName'

const INTERVIEWER = /^(?:interviewer|researcher|facilitator|moderator|int\.?|iv|i|q)\s*\d*\s*:?$/i

/** Whether a speaker label is a usual one for the person who asks: "Interviewer", "INT.", "Q1:". */
const readsAsInterviewer = (label: string): boolean => INTERVIEWER.test(label.trim())

/** The same, or the interviewer's own name in any case. */
export function isInterviewerLabel(label: string, interviewerName = ''): boolean {
  const [speaker, name] = [label, interviewerName].map((text) => text.trim().toLocaleLowerCase())
  return speaker !== '' && (speaker === name || readsAsInterviewer(label))
}

/** Whether a turn is the interviewer's. A participant can be called "Q". */
export const isInterviewerTurn = (speaker: string, participant = ''): boolean =>
  !sameName(speaker, participant) && readsAsInterviewer(speaker)
