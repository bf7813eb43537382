import { existsSync, mkdirSync } from 'node:fs'
import { isAbsolute, join, relative, resolve } from 'node:path'
import type { app } from '../../bridge/catalogue/app'
import { type Handlers, OK } from '../requests/handlers'
import type { DesktopShell } from '../shell/DesktopShell'
import { projectDir, projectsRoot, userDataDir } from '../store/dataFolder'
import { getProjectMeta } from '../store/projects'

export const appRequests: Handlers<typeof app> = {
  paths: () => ({ userData: userDataDir(), projectsRoot: projectsRoot() }),

  revealPath({ desktop }, path) {
    if (!isLocalPath(path)) throw new Error('Only a location on this computer can be revealed.')
    desktop.revealPath(path)
    return OK
  },

  async openPath({ desktop }, path) {
    if (!isLocalPath(path)) throw new Error('Only a file on this computer can be opened.')
    const resolved = resolve(path)
    if (!isInProjects(resolved) || !existsSync(resolved)) {
      throw new Error('That file is not in this project any more.')
    }
    await open(desktop, resolved)
    return OK
  },

  async revealExports({ desktop }, projectId) {
    getProjectMeta(projectId)
    const path = join(projectDir(projectId), 'exports')
    mkdirSync(path, { recursive: true })
    await open(desktop, path)
    return { ...OK, path }
  },
}

const isLocalPath = (path: unknown): boolean =>
  typeof path === 'string' && isAbsolute(path) && !/^[a-z][a-z0-9+.-]*:\/\//i.test(path)

function isInProjects(path: string): boolean {
  const inside = relative(projectsRoot(), path)
  return inside.split(/[/\\]/)[0] !== '..' && !isAbsolute(inside)
}

async function open(desktop: DesktopShell, path: string): Promise<void> {
  const problem = await desktop.openPath(path)
  if (problem) throw new Error(problem)
}
