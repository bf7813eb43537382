/*
 * Holds a completely filled workspace of each kind against its own reader, its check and the
 * removal of an interview. The tests are made in a loop over the study methods, so a method that
 * has a workspace is covered without a test of its own.
 */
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

/** Copies of a workspace, each with something in one place that can't stand there. */
function* spoilt(part: object): Generator<[place: string, copy: object]> {
  // Only single values are replaced, one for each copy: { a: 1, b: { c: 2 } } gives one copy with
  // `a` spoilt and one with `c` spoilt. Empty lists and records yield nothing. Copying each level
  // on the way leaves the original whole.
  for (const [name, value] of Object.entries(part)) {
    const isPart = typeof value === 'object' && value !== null
    for (const [place, other] of isPart ? spoilt(value) : [['', { odd: true }] as const]) {
      const copy = Array.isArray(part) ? [...part] : { ...part }
      yield [`${name} ${place}`, Object.assign(copy, { [name]: other })]
    }
  }
}

for (const method_type of VALID_METHOD_TYPES) {
  const name = workspaceOf(method_type)
  // Methods without a workspace have nothing to test.
  if (!name) continue
  const [anyWorkspace, wholeOf] = workspaces[name]
  const whole = wholeOf(method_type as never)
  const workspace = anyWorkspace as Workspace<Revised>

  test(`a workspace with everything in it is read as it was saved: ${method_type}`, () => {
    const stored = readWorkspace(workspace, makeWholeStudy(method_type))
    // The revision is the one thing that may differ, so it is taken from what was read.
    expect(stored).toEqual({ ...whole, revision: stored.revision })
  })

  test(`it is refused when any of it can't be what it should: ${method_type}`, () => {
    const check: (state: unknown) => void = workspace.check
    for (const [place, copy] of spoilt(whole)) expect(() => check(copy), place).toThrow()
  })

  test(`nothing in it points to a deleted interview: ${method_type}`, () => {
    const interview = { ...doomed(ANN.id, ''), extractIds: [ANN.extract] }
    const text = withoutInterview(workspace.file, JSON.stringify(whole), interview)
    const check: (state: unknown) => void = workspace.check
    // What remains must still be a valid workspace.
    check(JSON.parse(text))
    // The quotation marks make this look for whole ids, not for parts of longer words. The other
    // interview's extract must survive.
    for (const id of [ANN.id, ANN.extract, 'alone', 'hers']) expect(text).not.toContain(`"${id}"`)
    expect(text).toContain(ZOE.extract)
  })
}
