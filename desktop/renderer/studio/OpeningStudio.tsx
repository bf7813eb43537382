import type { ReactNode } from 'react'
import { Page } from '../frame/Page'
import { ReadState } from '../study/ReadState'
import { useAnnotations, useCodes, useStudyContext } from '../study/useStored'
import type { Workspaces } from './createWorkspaces'
import { useOpenWorkspace } from './useWorkspace'
import type { Revised, WorkspaceController } from './WorkspaceController'

interface OpeningStudioProps<State extends Revised> {
  workspaces: Workspaces<State>
  projectId: string
  /** Said until it is open. */
  waiting: string
  children: (controller: WorkspaceController<State>) => ReactNode
}

/**
 * Opens a study's workspace together with the codes and passages it links. Without them a studio would look as if they
 * were all gone.
 */
export function OpeningStudio<State extends Revised>(props: OpeningStudioProps<State>) {
  const { workspaces, projectId, waiting, children } = props
  const workspace = useOpenWorkspace(workspaces, projectId)
  const annotations = useAnnotations(projectId)
  const codes = useCodes(projectId)
  const context = useStudyContext(projectId)
  // The research question stands above the work, which doesn't need it.
  const hasQuestion = context.value || context.error !== undefined
  if (workspace.value && annotations.value && codes.value && hasQuestion)
    return children(workspace.value)
  return (
    <Page>
      <ReadState of={[workspace, annotations, codes]} waiting={waiting} />
    </Page>
  )
}
