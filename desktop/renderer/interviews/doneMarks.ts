import { useSyncExternalStore } from 'react'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { api } from '../frame/api'

export const DONE_WORDS = {
  word: 'Done',
  mark: 'Mark as done',
  unmark: 'Not done after all',
}

/** What can be said next of an interview. */
export const doneAction = (done: boolean): string => (done ? DONE_WORDS.unmark : DONE_WORDS.mark)

export const doneNotice = (name: string, done: boolean): string =>
  done ? `${name} marked as done.` : `${name} no longer marked as done.`

/** What was said since the page was loaded, by interview: it holds over what is read of them later. */
const said = new Map<string, boolean>()
const listeners = new Set<() => void>()
let version = 0

function say(transcriptId: string, done: boolean | undefined): void {
  if (done === undefined) said.delete(transcriptId)
  else said.set(transcriptId, done)
  version += 1
  for (const listener of listeners) listener()
}

export function isDone(interview?: Pick<TranscriptMeta, 'id' | 'done'>): boolean {
  if (!interview) return false
  return said.get(interview.id) ?? interview.done
}

/** Shows the mark everywhere at once, and what was said before when it can't be stored. */
export async function markDone(transcriptId: string, done: boolean): Promise<void> {
  const before = said.get(transcriptId)
  say(transcriptId, done)
  try {
    await api.transcript.setDone(transcriptId, done)
  } catch (failure) {
    say(transcriptId, before)
    throw failure
  }
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

/** Draws the part that asks `isDone` again whenever a mark changes. */
export const useDoneMarks = (): number => useSyncExternalStore(subscribe, () => version)
