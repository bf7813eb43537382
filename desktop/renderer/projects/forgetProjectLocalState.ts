import { forgetKeysOf } from '../frame/pageStorage'
import { dropProject } from '../frame/saving/unsavedWork'
import { comparingDrafts } from '../framework/comparisons/comparingDrafts'
import { composerDrafts } from '../ipa/reading/composerDrafts'
import { cardDrafts } from '../records/cards/useCardDraft'
import { diaryDrafts } from '../records/diaryDrafts'
import { reasonDrafts } from '../reflexive/decisions/reasonDrafts'

/** Drops what the page keeps for a project. Called after the project has been deleted, never before. */
export function forgetProjectLocalState(projectId: string): void {
  if (!projectId) return
  dropProject(projectId)
  for (const drafts of [diaryDrafts, cardDrafts, composerDrafts, comparingDrafts, reasonDrafts]) {
    drafts.removeOf(projectId)
  }
  forgetKeysOf(projectId)
}
