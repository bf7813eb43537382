import { operation } from '../operation'

/** Study titles. */
export interface ExamplesReply {
  created: string[]
  completed: string[]
  unchanged: string[]
}

export const demo = {
  create: operation<[], { projectId: string }>(),
  createExamples: operation<[], ExamplesReply>(),
}
