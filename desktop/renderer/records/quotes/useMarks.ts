import type { Annotation, AnnotationPatch } from '../../../shared/coding/annotations'
import { changeById } from '../../../shared/plain/changeById'
import { api } from '../../frame/api'
import { useAtOnce } from '../../frame/saving/useAtOnce'
import type { useActions } from '../useActions'

/** Changes one mark of a quotation alone, so that another one on its way isn't taken back. */
export type Mark = (id: string, patch: AnnotationPatch) => void

/** The extracts with every mark as it was last set, also while that is being stored. */
export function useMarks(
  projectId: string,
  stored: Annotation[] | undefined,
  act: ReturnType<typeof useActions>['act'],
): [annotations: Annotation[] | undefined, mark: Mark] {
  const [annotations, change] = useAtOnce(stored)
  const mark: Mark = (id, patch) => {
    const control = [id, ...Object.keys(patch), ...Object.keys(patch.flags ?? {})].join(' ')
    const lay = (list: Annotation[] | undefined) =>
      list &&
      changeById(list, id, ({ flags }) => ({ ...patch, flags: { ...flags, ...patch.flags } }))
    void act(control, () => change(lay, api.annotations.update(projectId, id, patch)))
  }
  return [annotations, mark]
}
