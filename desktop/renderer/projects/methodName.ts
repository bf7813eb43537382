import { METHOD_TYPE_LABELS } from '../../shared/study/methodTypes'

/** How a method is called on screen; an unknown one keeps its key. */
export const methodName = (method: string): string =>
  (METHOD_TYPE_LABELS as Record<string, string>)[method] ?? method
