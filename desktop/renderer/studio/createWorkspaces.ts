import type { SaveState } from '../frame/saving/createSaveQueue'
import { flushProject, joinUnsavedWork, type UnsavedWork } from '../frame/saving/unsavedWork'
import { type Revised, WorkspaceController, type WorkspaceKind } from './WorkspaceController'

/** Of every method. */
const methods: Workspaces<never>[] = []

/** All studies of one method that were opened in the page. What they have not stored yet outlives their studio. */
class Workspaces<State extends Revised> implements UnsavedWork {
  private readonly controllers = new Map<string, WorkspaceController<State>>()

  constructor(private readonly kind: WorkspaceKind<State>) {}

  /** A draft that could not be stored comes back as it was left; any other study is read anew. */
  async open(projectId: string): Promise<WorkspaceController<State>> {
    // Corrections that are still on their way to the store take reading notes along.
    await flushProject(projectId).catch(() => undefined)
    const known = this.controllers.get(projectId)
    if (known) {
      await known.refresh()
      return known
    }
    const stored = await this.kind.read(projectId)
    const controller =
      this.controllers.get(projectId) ?? new WorkspaceController(this.kind, projectId, stored)
    this.controllers.set(projectId, controller)
    return controller
  }

  find(projectId: string): WorkspaceController<State> | undefined {
    return this.controllers.get(projectId)
  }

  keys(): string[] {
    return this.unsaved().map(([projectId]) => projectId)
  }

  getState(projectId?: string): SaveState {
    if (projectId !== undefined) return this.find(projectId)?.getState() ?? 'saved'
    const states = this.unsaved().map(([, controller]) => controller.getState())
    return states.includes('error') ? 'error' : (states[0] ?? 'saved')
  }

  getError(projectId: string): unknown {
    return this.find(projectId)?.getError()
  }

  async flush(projectId?: string): Promise<boolean> {
    if (projectId !== undefined) return (await this.find(projectId)?.flush()) ?? true
    const written = await Promise.all(this.keys().map((id) => this.flush(id)))
    return written.every(Boolean)
  }

  drop(projectId: string): void {
    this.find(projectId)?.forget()
    this.controllers.delete(projectId)
  }

  private unsaved() {
    return [...this.controllers].filter(([, controller]) => controller.getState() !== 'saved')
  }
}

export type { Workspaces }

export function createWorkspaces<State extends Revised>(kind: WorkspaceKind<State>) {
  const workspaces = joinUnsavedWork(new Workspaces(kind), () => kind.exportRefusal)
  methods.push(workspaces as unknown as Workspaces<never>)
  return workspaces
}

/**
 * Runs what changes a study's workspace on another road than its studio's, such as an undo or two merged codes, once
 * all that waits in the study is written. What is typed from then on is laid over what then is stored.
 */
export async function changeStoredStudy<Result>(
  projectId: string,
  change: () => Promise<Result>,
): Promise<Result> {
  const controller = openController(projectId)
  const writeFirst = () => flushProject(projectId)
  return controller ? controller.during(change, writeFirst) : writeFirst().then(change)
}

/** The same for coding and other changes of passages, which words that the store refuses don't hold up. */
export async function changePassages<Result>(
  projectId: string,
  change: () => Promise<Result>,
): Promise<Result> {
  const controller = openController(projectId)
  return controller ? controller.beside(change) : change()
}

const openController = (projectId: string) =>
  methods.map((method) => method.find(projectId)).find(Boolean)
