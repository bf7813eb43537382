import type { FrameworkComparison, FrameworkState } from '../../../shared/framework/frameworkState'
import { changeById } from '../../../shared/plain/changeById'
import type { StudioRoad } from '../../studio/useWorkspace'

type Edit = Pick<StudioRoad<FrameworkState>, 'edit'>

/** On a line of its own, after what is there. */
export const addLine = (text: string, line: string): string =>
  text.trim() ? `${text.trim()}\n${line}` : line

export const writeComparison = (
  { edit }: Edit,
  id: string,
  change: (comparison: FrameworkComparison) => Partial<FrameworkComparison>,
  label?: string,
): void =>
  edit(
    (state) => {
      const comparisons = changeById(state.comparisons ?? [], id, change)
      return comparisons.some((comparison) => comparison.id === id)
        ? { ...state, comparisons }
        : state
    },
    { label },
  )

export const saveComparison = ({ edit }: Edit, comparison: FrameworkComparison): void =>
  edit((state) => ({ ...state, comparisons: [...(state.comparisons ?? []), comparison] }), {
    label: 'Create linked comparison',
  })
