import type { Annotation, AnnotationFlags } from '../../../shared/coding/annotations'
import { changeById } from '../../../shared/plain/changeById'
import { api } from '../../frame/api'
import { changePassages } from '../../studio/createWorkspaces'
import { stored } from '../../study/stored'

const beingMarked = new Set<string>()

/** Sets a mark of a passage. It is seen at once, and gone again when it can't be stored. */
export async function markPassage(
  projectId: string,
  { id, flags }: Annotation,
  mark: keyof AnnotationFlags,
  isOn: boolean,
  fail: (failure: unknown) => void,
): Promise<void> {
  if (beingMarked.has(id)) return
  beingMarked.add(id)
  const show = (flags: AnnotationFlags) =>
    stored.annotations.change([projectId], (list) => changeById(list, id, () => ({ flags })))
  show({ ...flags, [mark]: isOn })
  try {
    // Words that wait are stored first, so that Undo begins with the mark.
    await changePassages(projectId, () =>
      api.annotations.update(projectId, id, { flags: { [mark]: isOn } }),
    )
  } catch (failure) {
    show(flags)
    fail(failure)
  } finally {
    beingMarked.delete(id)
  }
}
