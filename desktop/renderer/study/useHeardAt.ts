import type { Annotation } from '../../shared/coding/annotations'
import { usePassageClocks } from './useStored'

/** Tells when the first word of a passage is heard. Until that is looked up, it is when its answer begins. */
export function useHeardAt(projectId: string | undefined) {
  const clocks = usePassageClocks(projectId).value
  return ({ id, timestamp }: Pick<Annotation, 'id' | 'timestamp'>): string =>
    clocks?.[id] ?? timestamp
}
