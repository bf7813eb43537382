import { annotationsRequests } from '../main/analysis/coding/annotationsRequests'
import { ipaRequests } from '../main/analysis/ipa/ipaRequests'
import { codebookRequests } from '../main/analysis/records/codebookRequests'
import { themesRequests } from '../main/analysis/records/themesRequests'
import { projectRequests } from '../main/projects/projectRequests'

type Handler = (request: never, ...args: never[]) => unknown

/** Requests of a group as the page sends them, answered in the test's own process. */
const answered = (handlers: object) =>
  Object.fromEntries(
    Object.entries(handlers).map(([name, handler]: [string, Handler]) => [
      name,
      async (...args: never[]) => structuredClone(await handler({} as never, ...args)),
    ]),
  )

/** What a page's test can put in place of its requests, to work on the real stores. */
export const storedAnalysis = {
  annotations: answered(annotationsRequests),
  codebook: answered(codebookRequests),
  ipa: answered(ipaRequests),
  project: answered(projectRequests),
  themes: answered(themesRequests),
}
