/*
 * Runs one export at a time through saving or printing and keeps two pieces of state: the way in
 * progress, and what came of it.
 */
import { useState } from 'react'
import type { MapRequest } from '../../../shared/paper/paper'
import { friendlyError } from '../../frame/errorWords'
import { printMap, saveMapPdf } from '../../paper/cards/sendMap'
import type { PageList } from '../../paper/ScaledPage'

export type Way = 'pdf' | 'print'

export interface Outcome {
  error?: string
  note?: string
  /** Of the last file that was saved. */
  path?: string
}

/** Saves pages as a file or prints them, one after the other, and says what came of it. */
export function useSendPages(projectId: string) {
  const [way, setWay] = useState<Way>()
  const [outcome, setOutcome] = useState<Outcome>({})

  async function send(how: Way, request: MapRequest, pages: PageList, label: string) {
    setWay(how)
    // Clears the last error and note but keeps the path, so a file saved earlier can still be
    // named after printing.
    setOutcome(({ path }) => ({ path }))
    try {
      if (how === 'pdf') {
        const { output_path: path } = await saveMapPdf(projectId, request, pages, label)
        setOutcome({ path })
      } else if ((await printMap(projectId, pages, label)) === 'printed') {
        // Any other answer from printMap leaves neither a note nor an error.
        setOutcome(({ path }) => ({ path, note: 'Sent to the printer.' }))
      }
    } catch (failure) {
      fail(friendlyError(failure))
    }
    // Reached after success and failure alike, since the catch above ends every failure.
    setWay(undefined)
  }
  const fail = (error: string) => setOutcome(({ path }) => ({ path, error }))
  const forgetSaved = () => setOutcome(({ path: _path, ...others }) => others)

  return { way, outcome, send, fail, forgetSaved }
}
