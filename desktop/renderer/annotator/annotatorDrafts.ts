import { Drafts } from '../frame/saving/Drafts'
import type { AnnotatorTarget, PassageSource } from './AnnotatorTarget'
import type { Draft } from './Draft'

/** What is being written in the annotator of an interview, with the words that it is about. */
export interface BegunAnnotation {
  target: AnnotatorTarget
  draft: Draft
}

/** It is there only for as long as the panel is open, and so for a panel that a power cut has closed. */
export const annotatorDrafts = new Drafts<BegunAnnotation>('annotations')

export const annotatorKey = ({ projectId, transcriptId }: PassageSource): string =>
  `${projectId}:${transcriptId}:open`
