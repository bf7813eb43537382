import { expect, test } from 'vitest'
import { type WorkspaceName, workspaceOf } from '../../../shared/studio/workspaceOf'
import { VALID_METHOD_TYPES } from '../../../shared/study/methodTypes'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { makeWholeStudy } from '../../../testing/wholeStudy'
import {
  ANN,
  wholeAnalytic,
  wholeFramework,
  wholeReflexive,
  ZOE,
} from '../../../testing/wholeWorkspaces'
import { doomed, withoutInterview } from '../../store/withoutInterview'
import { analyticWorkspace } from '../analytic/analyticWorkspace'
import { frameworkWorkspace } from '../framework/frameworkWorkspace'
import { reflexiveWorkspace } from '../reflexive/reflexiveWorkspace'
import { readWorkspace, type Workspace } from './workspaceStore'

temporaryDataFolder()

interface Revised {
  revision: string
}

const workspaces: Record<
  WorkspaceName,
  readonly [workspace: unknown, whole: (method: never) => Revised]
> = {
  framework: [frameworkWorkspace, () => wholeFramework],
  reflexive: [reflexiveWorkspace, () => wholeReflexive],
  analytic: [analyticWorkspace, wholeAnalytic],
}

for (const method_type of VALID_METHOD_TYPES) {
  const name = workspaceOf(method_type)
  if (!name) continue
  const [anyWorkspace, wholeOf] = workspaces[name]
  const whole = wholeOf(method_type as never)
  const workspace = anyWorkspace as Workspace<Revised>

  test(`a workspace with everything in it is read as it was saved: ${method_type}`, () => {
    const stored = readWorkspace(workspace, makeWholeStudy(method_type))
    expect(stored).toEqual({ ...whole, revision: stored.revision })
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
