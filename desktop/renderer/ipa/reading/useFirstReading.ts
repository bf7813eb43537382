import { useEffect, useEffectEvent } from 'react'
import { interviewInWords } from '../../../shared/speakers/whoseInterview'
import type { OpenInterview } from '../useInterview'
import type { Page } from './Page'
import { hasReadInterview, interviewWorked, markInterviewRead } from './pageChoices'

/** An interview that nobody has worked on yet is read undisturbed at first: only in this visit, and it says so. */
export function useFirstReading(page: Page, open: OpenInterview): void {
  const begin = useEffectEvent(() => {
    const { desk } = page
    const { interview, annotations, meta } = open
    const words = interview.getDocument() ?? open.words
    const { id } = desk.project
    if (!hasReadInterview(id, interview.id) && !interviewWorked(words, annotations, interview.id)) {
      page.readAs('reflect')
      desk.say(
        `A first reading of ${interviewInWords(meta)} opens in Read & reflect. Switch to Annotate when you’re ready.`,
      )
    }
    markInterviewRead(id, interview.id)
  })
  useEffect(() => begin(), [])
}
