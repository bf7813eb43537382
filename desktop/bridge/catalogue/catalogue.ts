import type { Methods, Operation } from '../operation'
import type { OutputPathReply } from '../replies'
import { analysis } from './analysis'
import { analytic } from './analytic'
import { annotations } from './annotations'
import { app } from './app'
import { audio } from './audio'
import { codebook } from './codebook'
import { data } from './data'
import { demo } from './demo'
import { diarization } from './diarization'
import { diary } from './diary'
import { exports } from './exports'
import { focus } from './focus'
import { framework } from './framework'
import { history } from './history'
import { ipa } from './ipa'
import { ipaWorkspace } from './ipaWorkspace'
import { job } from './job'
import { model } from './model'
import { paper } from './paper'
import { profile } from './profile'
import { project } from './project'
import { pseudonym } from './pseudonym'
import { quoteBank } from './quoteBank'
import { reflexive } from './reflexive'
import { settings } from './settings'
import { studioNotes } from './studioNotes'
import { studyContext } from './studyContext'
import { supervision } from './supervision'
import { themes } from './themes'
import { todos } from './todos'
import { transcript } from './transcript'
import { transcription } from './transcription'

/** Every request the page can make, by group and operation. The bridge object, the registry and the page's handle are made from it. */
export const catalogue = {
  project,
  analytic,
  framework,
  reflexive,
  ipaWorkspace,
  ipa,
  diary,
  supervision,
  studyContext,
  demo,
  pseudonym,
  audio,
  transcription,
  diarization,
  job,
  transcript,
  annotations,
  codebook,
  themes,
  quoteBank,
  todos,
  analysis,
  export: exports,
  paper,
  history,
  profile,
  settings,
  model,
  studioNotes,
  data,
  focus,
  app,
}

export type Catalogue = typeof catalogue

/** The one object through which the page reaches the main process. */
export type Kelpwick = Methods<Catalogue>

type WritesFile<Entry> =
  Entry extends Operation<infer _Args, infer Reply>
    ? [Extract<Reply, OutputPathReply>] extends [never]
      ? false
      : true
    : false

type FileRequestsOf<Group, Path extends string> = {
  [Name in keyof Group & string]: WritesFile<Group[Name]> extends true ? `${Path}.${Name}` : never
}[keyof Group & string]

/** "reflexive.export", and every other request that answers with the path of a file. */
export type FileRequest = {
  [Group in keyof Catalogue]: FileRequestsOf<Catalogue[Group], Group>
}[keyof Catalogue]
