/*
 * Answers the demo requests: one makes the demo project and hands back its id alone, the other
 * adds or completes the worked examples and passes on their reply.
 */
import type { demo } from '../../bridge/catalogue/demo'
import type { Handlers } from '../requests/handlers'
import { createDemoProject } from './demo/createDemoProject'
import { createOrCompleteExamplePack } from './examples/addExamples'

export const demoRequests: Handlers<typeof demo> = {
  create: () => ({ projectId: createDemoProject().id }),
  createExamples: () => createOrCompleteExamplePack(),
}
