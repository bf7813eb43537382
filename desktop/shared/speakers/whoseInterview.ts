import type { NamedInterview } from '../study/projectRecords'

type Interview = Pick<NamedInterview, 'participant' | 'title'> | undefined

/** What an interview is called where somebody's name would stand: by its participant's, or else by its title. */
export const whoseInterview = (interview: Interview): string =>
  interview?.participant || interview?.title?.trim() || 'Interview'

/** The same where it is spoken of: "Ruth’s interview". */
export const interviewInWords = (interview: Interview): string =>
  interview?.participant ? `${interview.participant}’s interview` : whoseInterview(interview)
