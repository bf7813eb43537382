/*
 * Turns a draft's link to supervision into a kind, a link and the facts for a line, and a chosen
 * kind back into a change of the draft. Choosing supervision only raises a flag; the draft is
 * filed on a later render, once the meetings are read or have failed, since a new entry's link
 * depends on them.
 */
import { useState } from 'react'
import { calendarDay } from '../../../shared/plain/calendarDay'
import type { SupervisionLink } from '../../../shared/records/diary'
import { useToday } from '../../frame/timeOfDay'
import { useDiary, useSupervision } from '../../study/useStored'
import { startingLink } from '../supervision/meetings'
import { asReflection, type DiaryDraft, forSupervision, isForSupervision } from './diaryDraft'
import type { KINDS } from './diaryWords'

/** Whether an entry is for supervision, and for which one. */
export function useFiling(
  projectId: string,
  draft: DiaryDraft,
  change: (next: (draft: DiaryDraft) => DiaryDraft) => void,
  isNew: boolean,
) {
  /** Asked for while nobody knows yet which one comes next. */
  const [isAsked, ask] = useState(false)
  const isFiled = isForSupervision(draft)
  // Undefined for a plain reflection, so that neither store is given a project until supervision
  // matters.
  const wanted = isFiled || isAsked ? projectId : undefined
  const supervision = useSupervision(wanted)
  const entries = useDiary(wanted).value ?? []
  const today = calendarDay(useToday())
  const meetings = supervision.value?.meetings ?? []
  // A failed read counts as known too, or the request would wait forever.
  const isKnown = supervision.value !== undefined || supervision.error !== undefined
  const undated: SupervisionLink = { meeting_id: '', part: isNew ? 'bring' : 'notes' }

  if (isAsked && isKnown) {
    ask(false)
    const link = isNew ? startingLink(meetings, today) : undated
    change((now) => forSupervision(now, link))
  }

  const kind: keyof typeof KINDS = isFiled || isAsked ? 'supervision' : 'reflection'
  return {
    kind,
    setKind(next: keyof typeof KINDS) {
      // Choosing reflection also withdraws a request that still waits.
      ask(next === 'supervision')
      if (next === 'reflection') change(asReflection)
    },
    isAsked,
    /** For the line that says which supervision, once it can. */
    line: isFiled && isKnown ? { meetings, entries, today } : undefined,
    link: draft.supervision ?? undated,
  }
}
