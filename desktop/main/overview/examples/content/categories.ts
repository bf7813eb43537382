/*
 * Holds the coding frame of the content analysis: six categories with their rules, reasoning, text
 * and evidence. The content study hands the record on whole as its categories and also draws on it
 * for its notes, where name, definition, inclusion and exclusion fill the frame table and the
 * names label the units and the counts. A category is joined to the interviews in two ways, by the
 * code keys that lead to it and by the passages that it cites.
 */
import type { ExampleCategory } from '../ExampleStudy'

/**
 * Each key is also the key of the one code listed under it, and the content study relies on that:
 * it looks a category up directly by an answer’s code. The record accepts any string, so a key
 * renamed here alone still compiles, and its units lose their category name. Passages count
 * answers from 1: Len-7 is the seventh answer in his interview, the one about the heating. The
 * type accepts any number after the name, so after an answer is inserted or moved, the evidence
 * has to be adjusted by hand. The order of the entries is the order of the table rows.
 */
export const categories: Record<string, ExampleCategory> = {
  works: {
    name: 'Something works again',
    definition: 'An object can be used again after the visit.',
    inclusion: 'Anybody’s object, and the workshop’s own.',
    exclusion: 'Objects that only serve to tell of something else, such as a cake tin.',
    memo: `The category that the workshop would put first. People name it readily and leave it
      quickly.`,
    writing: `Lamps, straighteners, a book. Each is told in a sentence, and then the sentence turns
      to whoever brought it: she had polished it, she had an interview at two.`,
    codes: ['works'],
    evidence: ['Len-1'],
  },
  knowing: {
    name: 'Knowing how',
    definition: 'Knowledge or skill that could be used on another object.',
    inclusion: 'Also one fact, if it would help to find a fault.',
    exclusion: 'Knowing people; knowing about pigeons.',
    memo: `Narrow on purpose. When I let “knowledge” mean everything that one gets to know, half the
      units went in and the category stopped saying anything.`,
    writing: `The newest of the three names the most skills, and the oldest, who teaches them, names
      none. He has learnt names.`,
    codes: ['knowing'],
    evidence: ['Odile-5'],
  },
  company: {
    name: 'People to talk to',
    definition: 'Contact with others, in however many sentences.',
    inclusion: 'Talk, applause, food that can’t be refused. Also when it is missed.',
    exclusion: 'Being relied on: see “Being needed”.',
    memo: `The largest category, and nobody would call it a reason. When I ask why they go, nobody
      says “for the company”.`,
    writing: `Talk takes up more of these answers than repair does. It is about pigeons. On the day
      on which the workshop mended the most, Odile missed it.`,
    codes: ['company'],
    evidence: ['Len-6'],
  },
  money: {
    name: 'Money not spent',
    definition: 'A price that somebody would have paid elsewhere.',
    inclusion: 'Sums that the speaker doubts.',
    exclusion: 'What it costs to come, unless it is set against what is saved.',
    memo: `Three units, and all three answer the question about money. Nobody raised it by
      themselves.`,
    writing: `Everybody can name a sum and nobody believes in it. Kezia takes off the chips.`,
    codes: ['money'],
    evidence: ['Odile-4'],
  },
  room: {
    name: 'A warm, dry room',
    definition: 'The place itself, and leave to be in it.',
    inclusion: 'Also when it is only noticed because it failed.',
    exclusion: 'The people in it.',
    memo: `I added this after Len’s answer about the heating and then went through everything again.
      It was in Kezia’s interview all the time.`,
    writing: `When the heating was off, it turned out that half of the visitors had brought nothing
      to be mended. What they came for had been counted as nothing.`,
    codes: ['room'],
    evidence: ['Len-7', 'Kezia-2'],
  },
  needed: {
    name: 'Being needed',
    definition: 'Something would go wrong, or undone, without this person.',
    inclusion: 'Keys, duties, looking after somebody who mustn’t notice.',
    exclusion: 'Being welcome.',
    memo: `It sits badly under “what it gives you”. A key is a burden as well, and both women tell
      of it as something that they have.`,
    writing: `Odile can’t be ill and Kezia can’t stay in bed. Neither complains. Asked to finish the
      sentence “I go because”, both name somebody or something that would be worse off.`,
    codes: ['needed'],
    evidence: ['Kezia-8'],
  },
}
