import { useCallback, useState } from 'react'
import { inUse } from '../../shared/coding/codeCategories'
import type { FrameworkState } from '../../shared/framework/frameworkState'
import { read, safeWrite } from '../frame/pageStorage'
import { useDraft } from '../studio/useWorkspace'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { recordIn } from '../study/recordIn'

/** The category that the stages are about. When it goes, as an undo can have it, the first one is. */
export function useCategoryInHand(
  projectId: string,
  controller: WorkspaceController<FrameworkState>,
) {
  const key = `kw-framework-category-${projectId}`
  const [chosen, choose] = useState(() => {
    const current = inUse(controller.get().categories)
    return (recordIn(current, read(key)) ?? current[0])?.id ?? ''
  })
  const find = ({ categories }: FrameworkState) =>
    recordIn(categories, chosen) ?? inUse(categories)[0]
  const selected = useDraft(controller, (draft) => find(draft)?.id ?? '')
  const name = useDraft(controller, (draft) => find(draft)?.name)

  const select = useCallback(
    (categoryId: string) => {
      choose(categoryId)
      if (categoryId) safeWrite(key, categoryId)
    },
    [key],
  )
  /** For stages that have no place for an archived category. */
  const leaveArchived = useCallback(() => {
    const { categories } = controller.get()
    if (recordIn(categories, selected)?.archived) select(inUse(categories)[0]?.id ?? '')
  }, [controller, selected, select])
  return { selected, name, select, leaveArchived }
}
