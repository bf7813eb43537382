/*
 * Answers the requests for previews, saving and printing. What goes wrong in a preview comes back
 * as a reply with a sentence, while saving, printing and a committed source fail with the error
 * itself.
 */
import type { paper } from '../../bridge/catalogue/paper'
import { failureFacts } from '../../bridge/messages'
import type { ProblemReply } from '../../bridge/replies'
import { sentenceFor } from '../requests/answerRequest'
import type { Handlers } from '../requests/handlers'
import type { ShellWindow } from '../shell/DesktopShell'
import { assertProject } from '../store/projects'
import { mapPaperSource } from './mapPages/mapPaperSource'
import { paperSource } from './paperSource'
import { savePdf } from './savePdf'

export const paperRequests: Handlers<typeof paper> = {
  source(_request, projectId, document) {
    assertProject(projectId)
    const source = () => paperSource(projectId, document)
    // The project was checked outside `orProblem`, so an unknown one is an error even for a
    // preview. For maps that check runs inside and becomes a problem.
    return document.commit ? source() : orProblem('paper.source', source)
  },
  savePdf,
  print: async ({ window }, projectId) => {
    assertProject(projectId)
    return { result: await printed(window) }
  },
  map: (_request, projectId, map) =>
    orProblem('paper.map', async () => {
      assertProject(projectId)
      return mapPaperSource(projectId, map)
    }),
}

/** A preview shows the sentence in place of its pages. */
async function orProblem<Reply>(
  operation: string,
  read: () => Promise<Reply>,
): Promise<Reply | ProblemReply> {
  try {
    // The `await` is needed: without it a rejected promise would leave this function past the
    // `catch`.
    return await read()
  } catch (error) {
    return { problem: sentenceFor(operation, error), ...failureFacts(error) }
  }
}

async function printed(window: ShellWindow): Promise<'printed' | 'cancelled'> {
  try {
    return await window.print()
  } catch (error) {
    const reason = error instanceof Error ? error.message.trim() : ''
    if (/cancel/i.test(reason)) return 'cancelled'
    // A reason that says more than that printing failed is passed on unchanged.
    if (reason && !/^print job failed$/i.test(reason)) throw error
    throw new Error('The pages could not be printed. Check the printer and try again.')
  }
}
