import { type Catalogue, catalogue } from '../../bridge/catalogue/catalogue'
import { isOperation, isPush } from '../../bridge/operation'
import { analysisRequests } from '../analysis/analysisRequests'
import { analyticRequests } from '../analysis/analyticRequests'
import { annotationsRequests } from '../analysis/annotationsRequests'
import { codebookRequests } from '../analysis/codebookRequests'
import { diaryRequests } from '../analysis/diaryRequests'
import { frameworkRequests } from '../analysis/frameworkRequests'
import { ipaRequests } from '../analysis/ipaRequests'
import { ipaWorkspaceRequests } from '../analysis/ipaWorkspaceRequests'
import { quoteBankRequests } from '../analysis/quoteBankRequests'
import { reflexiveRequests } from '../analysis/reflexiveRequests'
import { studioNotesRequests } from '../analysis/studioNotesRequests'
import { studyContextRequests } from '../analysis/studyContextRequests'
import { supervisionRequests } from '../analysis/supervisionRequests'
import { themesRequests } from '../analysis/themesRequests'
import { todosRequests } from '../analysis/todosRequests'
import { dataRequests } from '../data/dataRequests'
import { audioRequests } from '../jobs/audioRequests'
import { jobRequests } from '../jobs/jobRequests'
import { modelRequests } from '../jobs/modelRequests'
import { diarizationRequests, transcriptionRequests } from '../jobs/transcriptionRequests'
import { historyRequests } from '../projects/historyRequests'
import { projectRequests } from '../projects/projectRequests'
import { pseudonymRequests } from '../transcript/pseudonymRequests'
import { transcriptRequests } from '../transcript/transcriptRequests'
import type { Route } from './answerRequest'
import { appRequests } from './appRequests'
import type { Handlers } from './handlers'
import { notBuiltGroup } from './notBuilt'
import { profileRequests, settingsRequests } from './settingsRequests'

/** What answers each request of the catalogue. */
const requestHandlers: Handlers<Catalogue> = {
  project: projectRequests,
  analytic: analyticRequests,
  framework: frameworkRequests,
  reflexive: reflexiveRequests,
  ipaWorkspace: ipaWorkspaceRequests,
  ipa: ipaRequests,
  diary: diaryRequests,
  supervision: supervisionRequests,
  studyContext: studyContextRequests,
  demo: notBuiltGroup(catalogue.demo),
  pseudonym: pseudonymRequests,
  audio: audioRequests,
  transcription: transcriptionRequests,
  diarization: diarizationRequests,
  job: jobRequests,
  transcript: transcriptRequests,
  annotations: annotationsRequests,
  codebook: codebookRequests,
  themes: themesRequests,
  quoteBank: quoteBankRequests,
  todos: todosRequests,
  analysis: analysisRequests,
  export: notBuiltGroup(catalogue.export),
  paper: notBuiltGroup(catalogue.paper),
  history: historyRequests,
  profile: profileRequests,
  settings: settingsRequests,
  model: modelRequests,
  studioNotes: studioNotesRequests,
  data: dataRequests,
  focus: notBuiltGroup(catalogue.focus),
  app: appRequests,
}

/** Kinds and handler of every operation, by its full name. */
export const routes: ReadonlyMap<string, Route> = new Map(routesOf(catalogue, requestHandlers, ''))

function routesOf(group: object, handlers: object, path: string): [string, Route][] {
  return Object.entries(group).flatMap(([name, entry]): [string, Route][] => {
    if (isPush(entry)) return []
    const handler = handlers[name as keyof object]
    if (!isOperation(entry)) return routesOf(entry, handler, `${path}${name}.`)
    return [[path + name, { kinds: entry.kinds, handler }]]
  })
}
