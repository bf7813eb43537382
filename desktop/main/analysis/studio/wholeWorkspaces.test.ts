import { expect, test } from 'vitest'
import { type WorkspaceName, workspaceOf } from '../../../shared/studio/workspaceOf'
import { VALID_METHOD_TYPES } from '../../../shared/study/methodTypes'
import { addInterview } from '../../../testing/addInterview'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import {
  ANN,
  wholeAnalytic,
  wholeFramework,
  wholeReflexive,
  ZOE,
} from '../../../testing/wholeWorkspaces'
import { codebookPath } from '../../store/analysisFolder'
import { writeJson } from '../../store/jsonFiles'
import { createProject } from '../../store/projects'
import { doomed, withoutInterview } from '../../store/withoutInterview'
import { withoutUndo } from '../../store/writeRecords'
import { analyticWorkspace, saveAnalytic } from '../analytic/analyticWorkspace'
import { writeAnnotations } from '../coding/annotations'
import { frameworkWorkspace, saveFramework } from '../framework/frameworkWorkspace'
import { reflexiveWorkspace, saveReflexive } from '../reflexive/reflexiveWorkspace'
import { readWorkspace, type Workspace } from './workspaceStore'

temporaryDataFolder()

interface Revised {
  revision: string
}
type Save = (projectId: string, expected: string, draft: never, label: string) => Revised

const workspaces: Record<
  WorkspaceName,
  readonly [workspace: unknown, Save, whole: (method: never) => Revised]
> = {
  framework: [frameworkWorkspace, saveFramework, () => wholeFramework],
  reflexive: [reflexiveWorkspace, saveReflexive, () => wholeReflexive],
  analytic: [analyticWorkspace, saveAnalytic, wholeAnalytic],
}

for (const method_type of VALID_METHOD_TYPES) {
  const name = workspaceOf(method_type)
  if (!name) continue
  const [anyWorkspace, save, wholeOf] = workspaces[name]
  const whole = wholeOf(method_type as never)
  const workspace = anyWorkspace as Workspace<Revised>

  test(`a workspace with everything in it is read as it was saved: ${method_type}`, () => {
    const project = withoutUndo(createProject({ title: 'Tides', method_type }).id)
    const document = makeDocument({ text: 'At low tide.' })
    for (const { id } of [ANN, ZOE]) addInterview(project, id, document)
    writeJson(codebookPath(project), [{ id: 'sea', name: 'Sea' }])
    writeAnnotations(
      project,
      [ANN, ZOE].map(({ id, extract }) =>
        makeAnnotation({ id: extract, transcript_id: id, segment_id: 'turn-1', quote: 'low' }),
      ),
    )
    const { revision } = readWorkspace(workspace, project)
    const saved = save(project, revision, whole as never, 'Write everything')
    expect(saved).toEqual({ ...whole, revision: saved.revision })
    expect(readWorkspace(workspace, project)).toEqual(saved)
  })

  test(`nothing in it points to a deleted interview: ${method_type}`, () => {
    const interview = { ...doomed(ANN.id, ''), extractIds: [ANN.extract] }
    const text = withoutInterview(workspace.file, JSON.stringify(whole), interview)
    const check: (state: unknown) => void = workspace.check
    check(JSON.parse(text))
    for (const id of [ANN.id, ANN.extract, 'alone', 'hers']) expect(text).not.toContain(`"${id}"`)
    expect(text).toContain(ZOE.extract)
  })
}
