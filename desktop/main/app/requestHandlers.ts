import { type Catalogue, catalogue } from '../../bridge/catalogue/catalogue'
import { isOperation, isPush } from '../../bridge/operation'
import { analyticRequests } from '../analysis/analytic/analyticRequests'
import { annotationsRequests } from '../analysis/coding/annotationsRequests'
import { frameworkRequests } from '../analysis/framework/frameworkRequests'
import { ipaRequests } from '../analysis/ipa/ipaRequests'
import { ipaWorkspaceRequests } from '../analysis/ipa/ipaWorkspaceRequests'
import { analysisRequests } from '../analysis/notes/analysisRequests'
import { studioNotesRequests } from '../analysis/notes/studioNotesRequests'
import { codebookRequests } from '../analysis/records/codebookRequests'
import { diaryRequests } from '../analysis/records/diaryRequests'
import { quoteBankRequests } from '../analysis/records/quoteBankRequests'
import { studyContextRequests } from '../analysis/records/studyContextRequests'
import { supervisionRequests } from '../analysis/records/supervisionRequests'
import { themesRequests } from '../analysis/records/themesRequests'
import { todosRequests } from '../analysis/records/todosRequests'
import { reflexiveRequests } from '../analysis/reflexive/reflexiveRequests'
import { dataRequests } from '../data/dataRequests'
import { exportRequests } from '../export/exportRequests'
import { paperRequests } from '../export/paperRequests'
import { focusRequests } from '../focus/focusRequests'
import { audioRequests } from '../jobs/audioRequests'
import { jobRequests } from '../jobs/jobRequests'
import { modelRequests } from '../jobs/modelRequests'
import { diarizationRequests, transcriptionRequests } from '../jobs/transcriptionRequests'
import { demoRequests } from '../overview/demoRequests'
import { historyRequests } from '../projects/historyRequests'
import { projectRequests } from '../projects/projectRequests'
import type { Route } from '../requests/answerRequest'
import type { Handlers } from '../requests/handlers'
import { pseudonymRequests } from '../transcript/pseudonymRequests'
import { transcriptRequests } from '../transcript/transcriptRequests'
import { appRequests } from './appRequests'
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
  demo: demoRequests,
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
  export: exportRequests,
  paper: paperRequests,
  history: historyRequests,
  profile: profileRequests,
  settings: settingsRequests,
  model: modelRequests,
  studioNotes: studioNotesRequests,
  data: dataRequests,
  focus: focusRequests,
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
