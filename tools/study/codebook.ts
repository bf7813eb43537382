/*
 * Turns the topics into the codebook of a study: a theme for each topic, and a code for each name
 * that the topic lists. Ids come from the shared chance, so the order of calls decides them, while
 * the times come from the clock.
 */
import {
  CODE_COLORS,
  type Code,
  EMPTY_CODES,
  type LegacyTheme,
  THEME_COLORS,
} from '../../desktop/shared/coding/codes'
import type { Chance } from './chance'
import { TOPICS, type Topic } from './topics'

/**
 * Colours go round: with 8 of them, index 9 takes the second.
 */
const details = (chance: Chance, colors: readonly string[], index: number) => {
  const now = new Date().toISOString()
  const color = colors[index % colors.length] as string
  return { id: chance.uuid(), color, created_at: now, updated_at: now }
}

export const makeThemes = (chance: Chance): LegacyTheme[] =>
  TOPICS.map(({ theme, description }, index) => ({
    ...details(chance, THEME_COLORS, index),
    name: theme,
    description,
    memo: '',
  }))

/** The codes of each topic. */
export const makeCodes = (chance: Chance): Map<Topic, Code[]> =>
  new Map(TOPICS.map((topic) => [topic, makeCodesOf(chance, topic)]))

/**
 * linked_theme holds the theme's name and not its id, so it has to match what makeThemes writes.
 */
const makeCodesOf = (chance: Chance, topic: Topic): Code[] =>
  topic.codes.map((name, index) => ({
    ...EMPTY_CODES['*'],
    ...details(chance, CODE_COLORS, index),
    name,
    short_definition: `Part of “${topic.theme}”.`,
    detailed_definition: topic.description,
    inclusion_criteria: 'Told about oneself, in any tense.',
    exclusion_criteria: 'Told about somebody else.',
    linked_theme: topic.theme,
  }))
