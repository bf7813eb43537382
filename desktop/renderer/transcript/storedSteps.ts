import { TYPING_STEP } from '../../shared/notes/noteChanges'
import type { HistoryListItem } from '../../shared/study/projectHistory'
import { api } from '../frame/api'

/** Those of the study that can be undone, the newest first. */
async function liveSteps(projectId: string): Promise<HistoryListItem[]> {
  const { entries } = await api.history.list(projectId)
  return entries.filter(({ undone }) => !undone)
}

/** The newest since a time, in milliseconds, but for what was typed. */
export async function findStepSince(
  projectId: string,
  time: number,
): Promise<HistoryListItem | undefined> {
  const live = await liveSteps(projectId)
  return live.find(({ at, label }) => Date.parse(at) >= time && label !== TYPING_STEP)
}

export async function findStepBefore(
  projectId: string,
  time: number,
): Promise<HistoryListItem | undefined> {
  const live = await liveSteps(projectId)
  return live.find(({ at }) => Date.parse(at) < time)
}

/**
 * How many steps lead back to before this one, which takes what was typed since along: 0 when anything else lies over it,
 * and none when the history doesn't reach back so far any more.
 */
export async function stepsBackOver(
  projectId: string,
  stepId: string,
): Promise<number | undefined> {
  const live = await liveSteps(projectId)
  const place = live.findIndex(({ id }) => id === stepId)
  if (place === -1) return undefined
  return live.slice(0, place).every(({ label }) => label === TYPING_STEP) ? place + 1 : 0
}

/** Whether nothing was stored since this step was taken back. */
export async function isNextToRedo(projectId: string, stepId: string): Promise<boolean> {
  const { entries } = await api.history.list(projectId)
  return entries.findLast(({ undone }) => undone)?.id === stepId
}
