import { read, safeWrite } from '../../frame/pageStorage'
import { type StudioDesk, useDesk } from '../StudioDesk'

// How the personal themes of each interview are looked at: in a table, or on a map.

type CaseThemeView = 'table' | 'map'

const caseThemeViewKey = (projectId: string, transcriptId: string) =>
  `kw-case-theme-view:${projectId}:${transcriptId}`

const readCaseThemeView = (projectId: string, transcriptId: string): CaseThemeView =>
  read(caseThemeViewKey(projectId, transcriptId)) === 'map' ? 'map' : 'table'

/** Chosen in this visit, or else the last time. */
export function useCaseThemeView(
  desk: StudioDesk,
  caseId: string,
): [view: CaseThemeView, choose: (view: CaseThemeView) => void] {
  const projectId = desk.project.id
  const chosen = useDesk(desk, ({ caseViews }) => caseViews[caseId])
  return [
    chosen ?? readCaseThemeView(projectId, caseId),
    (view) => {
      safeWrite(caseThemeViewKey(projectId, caseId), view)
      desk.set({ caseViews: { ...desk.get().caseViews, [caseId]: view } })
    },
  ]
}
