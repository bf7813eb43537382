import { inUse } from '../../shared/coding/codeCategories'
import type { FrameworkState } from '../../shared/framework/frameworkState'

/** What most of the studio needs of the categories: writing in one then draws nothing else. */
export const namesInUse = ({ categories }: FrameworkState) =>
  inUse(categories).map(({ id, name, parentId, codeIds }) => ({ id, name, parentId, codeIds }))
