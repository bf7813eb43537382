import { useEffect, useState } from 'react'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { friendlyError } from '../frame/errorWords'
import { stored } from '../study/stored'
import { storeCorrections } from './loadAnalysisTranscript'

/** Interviews that are read at the same time, so that other requests are answered in between. */
const AT_ONCE = 3

export interface InterviewTexts {
  /** By interview, without the times of their words. Those that are still to be read are missing. */
  readonly texts: Readonly<Partial<Record<string, TranscriptDocument>>>
  /** Why one of them could not be read the last time. */
  readonly error?: string
}

const NONE: InterviewTexts = { texts: {} }

/** What was said and noted in several interviews, as it is stored, with every correction in it. */
export function useInterviewTexts(
  projectId: string,
  transcriptIds: readonly string[],
): InterviewTexts & { reload: () => void } {
  const [known, setKnown] = useState(NONE)
  const [attempt, setAttempt] = useState(0)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same interviews come in another list each time.
  useEffect(() => {
    const { interviewTexts } = stored
    const stops: (() => void)[] = []
    const errors: Partial<Record<string, string>> = {}
    let isShown = true

    function show() {
      if (!isShown) return
      const copies = transcriptIds.map((id) => [id, interviewTexts.get([projectId, id])] as const)
      const read = copies.flatMap(([id, { value }]) => (value ? [[id, value] as const] : []))
      const error = copies.map(([id, copy]) => errors[id] ?? copy.error).find(Boolean)
      setKnown({ texts: Object.fromEntries(read), error })
    }
    const keep = (id: string) => stops.push(interviewTexts.subscribe([projectId, id], show))

    async function readInTurn(waiting: Iterable<string>) {
      for (const id of waiting) {
        try {
          await storeCorrections(projectId, id)
          if (!isShown) return
          keep(id)
          await interviewTexts.latest(projectId, id)
        } catch (failure) {
          errors[id] = friendlyError(failure)
          show()
        }
      }
    }
    const isKept = (id: string) => interviewTexts.get([projectId, id]).value !== undefined
    for (const id of transcriptIds.filter(isKept)) keep(id)
    show()
    const waiting = transcriptIds.filter((id) => !isKept(id)).values()
    for (let reader = 0; reader < AT_ONCE; reader++) void readInTurn(waiting)
    return () => {
      isShown = false
      for (const stop of stops) stop()
    }
  }, [projectId, transcriptIds.join(), attempt])

  /** Reads again what could not be read. */
  function reload() {
    for (const id of transcriptIds) void stored.interviewTexts.get([projectId, id]).reload()
    setAttempt(attempt + 1)
  }
  return { ...known, reload }
}
