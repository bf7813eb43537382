/*
 * Connects the page's mocked requests to the main process's own handlers, group by group. Handlers
 * and mocks are paired by name, and a call then runs the handler in the same process and hands
 * back a copy of its answer.
 */
import type { Mock } from 'vitest'
import { annotationsRequests } from '../main/analysis/coding/annotationsRequests'
import { ipaRequests } from '../main/analysis/ipa/ipaRequests'
import { codebookRequests } from '../main/analysis/records/codebookRequests'
import { diaryRequests } from '../main/analysis/records/diaryRequests'
import { themesRequests } from '../main/analysis/records/themesRequests'
import { projectRequests } from '../main/projects/projectRequests'
import { api } from './api'

type Handler = (request: never, ...args: never[]) => unknown

function answerFrom(handlers: object, requests: object): void {
  const mocks = new Map<string, Mock>(Object.entries(requests))
  for (const [name, handler] of Object.entries<Handler>(handlers as Record<string, Handler>)) {
    // A handler without a mock of its name is passed over. The clone keeps page and store from
    // sharing objects, and a handler that throws becomes a rejected promise.
    mocks
      .get(name)
      ?.mockImplementation(async (...args: unknown[]) =>
        structuredClone(await handler({} as never, ...(args as never[]))),
      )
  }
}

/** Lets the real stores answer what the page asks of projects and their analysis, in the test's own process. */
export function answerFromStores(): void {
  answerFrom(annotationsRequests, api.annotations)
  answerFrom(codebookRequests, api.codebook)
  answerFrom(diaryRequests, api.diary)
  answerFrom(ipaRequests, api.ipa)
  answerFrom(projectRequests, api.project)
  answerFrom(themesRequests, api.themes)
}
