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
 * The steps that lead back to before this one, the newest first, which take what was typed since along: [] when anything
 * else lies over it, and none when the history doesn't reach back so far any more.
 */
export async function stepsBackOver(
  projectId: string,
  stepId: string,
): Promise<string[] | undefined> {
  const live = await liveSteps(projectId)
  const place = live.findIndex(({ id }) => id === stepId)
  if (place === -1) return undefined
  const since = live.slice(0, place)
  return since.every(({ label }) => label === TYPING_STEP)
    ? [...since.map(({ id }) => id), stepId]
    : []
}
