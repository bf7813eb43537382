import { randomUUID } from 'node:crypto'
import { setImmediate } from 'node:timers/promises'
import { byId } from '../../../shared/plain/byId'
import type { AnalysisFileName } from '../../../shared/study/analysisFileNames'
import type { EmptyRecords } from '../../../shared/study/emptyRecords'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { ensureAnalysis } from '../../store/analysisFolder'
import { auditLog } from '../../store/auditTrail'
import { change } from '../../store/change'
import { completeRecords } from '../../store/completeRecords'
import { parseOrNull } from '../../store/jsonFiles'
import { readProjectFile } from '../../store/projectFiles'
import { type ChangingStudy, withoutUndo, writeRecords } from '../../store/writeRecords'
import { tieReflections } from '../records/diary'

interface Revised {
  revision: string
}

interface Named {
  id: string
  name: string
}

/** With every field, even one that may be missing: what is written is put together from each by name. */
export type EachField<State> = { [Field in keyof Required<State>]: State[Field] }

/** How one method keeps a whole analysis in one file. Every write gives the file a new revision. */
export interface Workspace<State extends Revised> {
  file: AnalysisFileName
  /** What records of an earlier version lack, so that it is there before they are checked. */
  empty: EmptyRecords<State>
  /** Answers the study, or refuses one of another method. */
  study(projectId: string): ProjectDetail
  /** What a study has before its first save. */
  begin(study: ProjectDetail): State
  /** Refuses what was stored or sent with the sentence for its first fault. */
  check(state: unknown): asserts state is State
  /** Faults that a draft only has beside what is stored. */
  compare?(draft: State, before: State): void
  /** What the file says, as the study stands now. */
  refresh?(state: State, study: ProjectDetail): State
  /** Gives marks of an earlier version the form of today. The state itself is answered when there are none. */
  renew?(state: State, study: ProjectDetail): State
  /** Reads the interviews that both need, one with each step. */
  readAhead?(state: State, study: ProjectDetail): Iterable<unknown>
  /** What a reflection can be about. */
  items(state: State): readonly Named[]
  /** Saves under it only move things about: they leave no undo step and no line in the audit trail. */
  arrangeLabel: string
  /** The refusal of a draft that began from another revision. */
  changedElsewhere: string
}

interface WorkspaceSave {
  projectId: string
  /** The revision that the draft began from. */
  expected: string
  draft: unknown
  label: string
  /** Saves under one label within a second are one step. */
  coalesce: boolean | undefined
}

export const readWorkspace = <State extends Revised>(
  workspace: Workspace<State>,
  projectId: string,
): State => readOf(workspace, workspace.study(projectId))

/** For whoever can wait: the first time it can take seconds, and others are answered in between. */
export async function openWorkspace<State extends Revised>(
  workspace: Workspace<State>,
  projectId: string,
): Promise<State> {
  const study = workspace.study(projectId)
  for (const _ of workspace.readAhead?.(storedIn(workspace, study), study) ?? []) {
    await setImmediate()
  }
  storeRenewed(workspace, study)
  return readWorkspace(workspace, projectId)
}

/** Nothing else is changed, so that drafts which began from this revision can still be saved. */
function storeRenewed<State extends Revised>(
  workspace: Workspace<State>,
  study: ProjectDetail,
): void {
  const state = storedIn(workspace, study)
  const renewed = workspace.renew?.(state, study) ?? state
  if (renewed !== state) writeRecords(withoutUndo(study.id), workspace.file, renewed)
}

function readOf<State extends Revised>(workspace: Workspace<State>, study: ProjectDetail): State {
  const stored = storedIn(workspace, study)
  const state = workspace.renew?.(stored, study) ?? stored
  return workspace.refresh?.(state, study) ?? state
}

function storedIn<State extends Revised>(workspace: Workspace<State>, study: ProjectDetail): State {
  const text = readProjectFile(study.id, workspace.file)
  if (text === null) return workspace.begin(study)
  const state = completeRecords<unknown>(parseOrNull(text), workspace.empty)
  workspace.check(state)
  return state
}

/**
 * Saves a whole draft unless the workspace has changed since it was read. Faults of the draft are
 * told first. What `accept` answers is written: it refuses links that the draft adds and that lead
 * nowhere, and those that were stored before may stay.
 */
export function saveWorkspace<State extends Revised>(
  workspace: Workspace<State>,
  { projectId, expected, draft, label, coalesce }: WorkspaceSave,
  accept: (draft: State, before: State, study: ProjectDetail) => State,
): State {
  const study = workspace.study(projectId)
  const before = readOf(workspace, study)
  workspace.check(draft)
  workspace.compare?.(draft, before)
  if (before.revision !== expected) throw new Error(workspace.changedElsewhere)
  const state = accept(draft, before, study)
  if (label === workspace.arrangeLabel) {
    return writeWorkspace(workspace, withoutUndo(projectId), state)
  }
  const items = byId(workspace.items(state))
  for (const item of workspace.items(before)) {
    const now = items.get(item.id)
    if (now && now.name !== item.name) tieReflections(projectId, item)
  }
  const write = (changing: ChangingStudy) => {
    const saved = writeWorkspace(workspace, changing, state)
    auditLog(projectId, label)
    return saved
  }
  return change(projectId, label, [workspace.file], write, coalesce ? { joinsWithin: 1000 } : {})
}

/** Answers the state as it was written, with its new revision. */
export function writeWorkspace<State extends Revised>(
  { file }: Workspace<State>,
  projectId: ChangingStudy,
  state: State,
): State {
  const saved = { ...state, revision: randomUUID() }
  ensureAnalysis(projectId)
  writeRecords(projectId, file, saved)
  return saved
}
