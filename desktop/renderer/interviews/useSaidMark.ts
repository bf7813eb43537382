import { useState } from 'react'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { friendlyError } from '../frame/errorWords'
import { isDone, markDone, useDoneMarks } from './doneMarks'

interface SaidMark {
  transcriptId: string
  done: boolean
}

/** Says done marks in a view and remembers the last one, so that the view can offer to take it back. */
export function useSaidMark(onError: (sentence: string) => void) {
  useDoneMarks()
  const [said, setSaid] = useState<SaidMark>()
  /** A notice that goes late must not take the next one with it. */
  const forget = (mark: SaidMark) => setSaid((now) => (now === mark ? undefined : now))

  async function sayOpposite(interview: Pick<TranscriptMeta, 'id' | 'done'>) {
    const mark = { transcriptId: interview.id, done: !isDone(interview) }
    setSaid(mark)
    try {
      await markDone(mark.transcriptId, mark.done)
    } catch (failure) {
      forget(mark)
      onError(friendlyError(failure))
    }
  }

  return { said, forget, sayOpposite }
}
