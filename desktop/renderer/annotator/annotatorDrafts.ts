import { Drafts } from '../frame/saving/Drafts'
import type { AnnotatorTarget, PassageSource } from './AnnotatorTarget'
import type { Draft } from './Draft'

/** What is being written in the annotator of an interview, with the words that it is about. */
interface BegunAnnotation {
  target: AnnotatorTarget
  draft: Draft
}

/** They are there only for as long as their panels are open, and so for those that a power cut has closed. */
export const annotatorDrafts = new Drafts<BegunAnnotation>('annotations')

/** What the keys of an interview begin with. */
export const annotatorKeys = ({ projectId, transcriptId }: PassageSource): string =>
  `${projectId}:${transcriptId}:`
