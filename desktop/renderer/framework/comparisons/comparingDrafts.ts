import { Drafts } from '../../frame/saving/Drafts'

/** What one compares, from one visit of the comparison to the next. */
export interface Comparing {
  /** Ids of the chosen cases; empty for all of them. */
  chosen: readonly string[]
  page: number
  /** Those being written, each between two other cases. */
  differences: readonly Difference[]
}

export interface Difference {
  /** Ids of the two cases, with a bar between them. */
  pair: string
  text: string
}

interface BegunDifferences {
  comparing: Comparing
  /** Id of the saved comparison in whose memo they belong, if one is shown. */
  savedId: string
}

/** Differences that were begun and not saved yet, with what was compared: they outlive the studio. */
export const comparingDrafts = new Drafts<BegunDifferences>('differences')

export const comparingKey = (projectId: string): string => `${projectId}:comparing`
