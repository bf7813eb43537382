/*
 * Writes one diary entry for each interview, in the order of the ids, and ties it to that
 * interview by transcript_id.
 */
import type { DiaryEntry } from '../../desktop/shared/diary'
import type { Chance } from './chance'

/**
 * draw remembers this very array, so it must stay one constant: five entries get five different
 * texts, and the sixth starts the pack again.
 */
const REFLECTIONS = [
  'I liked this person at once, and I should read the interview again on a day when I don’t.',
  'Three people now have mentioned kettles. Nobody was asked about kettles.',
  'I keep hearing my father in this one. Put it aside until next week.',
  'The question about money comes too early. Ask about the last day first.',
  'What looked like a theme in spring is only a word I am fond of.',
]

export const makeDiary = (chance: Chance, interviewIds: readonly string[]): DiaryEntry[] =>
  interviewIds.map((transcript_id, index) => {
    const now = new Date().toISOString()
    return {
      id: chance.uuid(),
      title: `After interview ${index + 1}`,
      text: chance.draw(REFLECTIONS),
      tags: [],
      transcript_id,
      links: [],
      created_at: now,
      updated_at: now,
    }
  })
