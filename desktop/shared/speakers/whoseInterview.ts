import { sameName } from '../plain/sameName'
import type { NamedInterview } from '../study/projectRecords'

type Named = Pick<NamedInterview, 'participant' | 'title'>
type Interview = Named | undefined

/** What an interview is called where somebody's name would stand: by its participant's, or else by its title. */
export const whoseInterview = (interview: Interview): string =>
  interview?.participant || interview?.title?.trim() || 'Interview'

/** The same where it is spoken of: "Ruth’s interview". */
export const interviewInWords = (interview: Interview): string =>
  interview?.participant ? `${interview.participant}’s interview` : whoseInterview(interview)

/** An interview as it is called beside others: whoever was interviewed twice is known by the titles. */
export function amongOthers<One extends Named>(interview: One, all: readonly Named[]): One {
  const { participant, title } = interview
  const isTwice = all.filter((one) => sameName(one.participant, participant)).length > 1
  return isTwice && title?.trim() ? { ...interview, participant: '' } : interview
}
