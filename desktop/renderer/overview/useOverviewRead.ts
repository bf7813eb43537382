import {
  useDiary,
  usePassageCounts,
  useStudyContext,
  useSupervision,
  useTodoPrefs,
  useTodos,
} from '../study/useStored'

/** Whether what the overview is drawn from is here, so that nothing moves once it is seen, and what is damaged of it. */
export function useOverviewRead(projectId: string) {
  // A damaged one would pass for an empty one.
  const told = [useStudyContext(projectId), useDiary(projectId), usePassageCounts(projectId)]
  // These say it where their lines would stand.
  const steps = [useSupervision(projectId), useTodos(projectId), useTodoPrefs(projectId)]
  return {
    isRead: [...told, ...steps].every(
      ({ value, error }) => value !== undefined || error !== undefined,
    ),
    damaged: told.filter(({ error }) => error !== undefined),
  }
}
