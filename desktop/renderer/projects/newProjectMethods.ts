/*
 * Holds, for each method that a new project can be given, how far it has come and the sentence
 * that describes it. The record's type ties it to the shared list of methods: one added there
 * fails the type check here until it has a profile or is excluded.
 */
import type { MethodType } from '../../shared/study/methodTypes'

interface MethodProfile {
  /**
   * An early method says at the end of its description what it still lacks.
   */
  availability: 'ready' | 'early'
  description: string
}

/** Studies of the other two are older ones. */
export type NewProjectMethod = Exclude<MethodType, 'custom' | 'other'>

/** In the order in which they are offered. */
export const METHOD_PROFILES: Record<NewProjectMethod, MethodProfile> = {
  ipa: {
    availability: 'ready',
    description: 'Develop experiential statements, personal themes and group themes.',
  },
  reflexive_ta: {
    availability: 'ready',
    description: 'Code material, develop patterns of meaning and write with selected evidence.',
  },
  framework: {
    availability: 'ready',
    description: 'Build an analytical framework, chart source-linked summaries and compare cases.',
  },
  general: {
    availability: 'ready',
    description: 'Read sources, apply codes and keep analytic memos.',
  },
  content_analysis: {
    availability: 'early',
    description:
      'Define categories, review meaning units and write with evidence. Descriptive counts cover reviewed units only. Summative keyword analysis is not implemented.',
  },
  grounded_theory: {
    availability: 'early',
    description:
      'Compare incidents and categories, develop their relationships, and find category, comparison and sampling writing in a linked memo library. Diagramming and advanced memo sorting are still to come.',
  },
  narrative: {
    availability: 'early',
    description:
      'Retain whole accounts, arrange source-linked episodes, compare accounts and write contextual interpretations. Multimodal annotation and parallel story timelines are still to come.',
  },
}

/**
 * Object.keys keeps the order in which such keys are written, so moving an entry above moves it
 * here too. It answers plain strings, hence the cast, which holds while the record has no further
 * keys.
 */
export const NEW_PROJECT_METHODS = Object.keys(METHOD_PROFILES) as NewProjectMethod[]
