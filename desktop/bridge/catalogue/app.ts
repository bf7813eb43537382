import { operation } from '../operation'
import type { OkReply } from '../replies'

export const app = {
  paths: operation<[], { userData: string; projectsRoot: string }>(),
  revealPath: operation<[path: string], OkReply>('any'),
  openPath: operation<[path: string], OkReply>('any'),
  revealExports: operation<[projectId: string], OkReply & { path: string }>('project'),
}
