import { useState } from 'react'
import { calendarDay } from '../../../shared/plain/calendarDay'
import type { SupervisionLink } from '../../../shared/records/diary'
import { useToday } from '../../frame/timeOfDay'
import { startingLink } from '../../records/supervision/meetings'
import { dayName, dayPlain } from '../../records/supervision/meetingWords'
import { useSupervision } from '../../study/useStored'

export const KINDS = { reflection: 'Reflection', supervision: 'For supervision' }

/** Where in the diary a reflection goes, and what the panel calls that. */
export function useFiling(projectId: string) {
  const [kind, setKind] = useState<keyof typeof KINDS>('reflection')
  const [chosen, setLink] = useState<SupervisionLink>()
  const today = calendarDay(useToday())
  const isForSupervision = kind === 'supervision'
  const { value, error } = useSupervision(isForSupervision ? projectId : undefined)
  const meetings = value?.meetings ?? []
  const isKnown = !isForSupervision || value !== undefined || error !== undefined
  const link = isForSupervision && isKnown ? (chosen ?? startingLink(meetings, today)) : undefined
  const date = meetings.find(({ id }) => id === link?.meeting_id)?.date

  function begin() {
    setKind('reflection')
    setLink(undefined)
  }

  return {
    kind,
    setKind,
    setLink,
    begin,
    today,
    meetings,
    /** Only for supervision. */
    link,
    isKnown,
    ...(isForSupervision ? supervisionWords(link, date, today) : DIARY_WORDS),
  }
}

interface FilingWords {
  /** In the empty box; for a reflection there are many. */
  question?: string
  /** On the button. */
  action: string
  /** Afterwards. */
  told: string
}

const DIARY_WORDS: FilingWords = {
  action: 'Save to diary',
  told: 'Saved in your Reflexive diary',
}

const supervisionWords = (
  link: SupervisionLink | undefined,
  date: string | undefined,
  today: string,
): FilingWords => ({
  question: link?.part === 'notes' ? 'What came of it?' : 'What do you want to bring?',
  action: date ? `Add to ${dayPlain(date)}` : 'Add to supervision',
  told: date ? `Added to ${dayName(date, today)}` : 'Kept for your next supervision',
})
