import { frameworkCases } from '../../../shared/framework/frameworkCases'
import { changeCell } from '../../../shared/framework/frameworkChart'
import type {
  CellPlace,
  FrameworkCell,
  FrameworkState,
} from '../../../shared/framework/frameworkState'
import type { FrameworkHost } from '../FrameworkHost'

type CellChange = (cell: FrameworkCell) => Partial<FrameworkCell>

/** How cells of the chart are changed, wherever they are shown. */
export function cellChanges({ road, project }: Pick<FrameworkHost, 'road' | 'project'>) {
  /** Changes nothing once the case or the category has gone: an undo can take either away. */
  const inChart =
    ({ caseId, categoryId }: CellPlace, change: CellChange) =>
    (state: FrameworkState) =>
      state.categories.some(({ id }) => id === categoryId) &&
      frameworkCases(state, project.transcripts).some(({ id }) => id === caseId)
        ? changeCell(state, caseId, categoryId, change)
        : state

  return {
    write: (place: CellPlace, change: CellChange, label = 'Write charted summary') =>
      road.edit(inChart(place, change), { label }),

    /** A step of its own: the store takes no mark together with the words that it stands for. */
    review: (place: CellPlace, reviewed: boolean) =>
      road.act(
        reviewed ? 'Mark chart cell reviewed' : 'Reopen chart review',
        inChart(place, () => ({ reviewed })),
      ),

    /** For a quotation that is gone, also where earlier charting has it. */
    removeLink: ({ caseId, categoryId }: CellPlace, annotationId: string) =>
      road.edit(
        (state) =>
          state.cells[caseId]?.[categoryId]
            ? changeCell(state, caseId, categoryId, ({ evidenceIds }) => ({
                evidenceIds: evidenceIds.filter((id) => id !== annotationId),
              }))
            : state,
        { label: 'Remove unavailable chart link' },
      ),
  }
}
