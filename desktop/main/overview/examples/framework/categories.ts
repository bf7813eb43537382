/*
 * Defines the columns of the framework: what belongs in each, how the three people compare, and
 * the code that it grew from. The framework study stores these and also builds the table of its
 * first note from them, so a change here shows in both. The keys are what the cells in the chart
 * are filed under.
 */
import type { ExampleFrameworkCategory } from '../ExampleStudy'

/**
 * The order of the keys is the order of the rows in both tables of the notes. There are six
 * categories for five codes, because “back” shares the code “door”. It has no comparison and no
 * cells, and framework.ts leaves it out of the chart note by its key. Keys are plain strings to
 * the compiler, so a category renamed here has to be renamed in the chart by hand.
 */
export const categories: Record<string, ExampleFrameworkCategory> = {
  door: {
    name: 'Getting through the door',
    definition:
      'What makes it easier or harder to arrive: the notice, the building, the first question.',
    comparison: `All three came on a thread: a cutting, a misprint, a misunderstanding. Once inside,
      what kept them was small and exact. Odile asks what a thing is called, and Kezia remembers
      being asked what it does. The building is less tactful than the people in it: Len names a step
      and a flight of stairs, Odile now warns of the step herself.`,
    code: 'door',
  },
  cost: {
    name: 'What a Saturday takes',
    definition: 'What coming costs: time, sleep, money, and what others do without.',
    comparison: `“Free” means three things. For Len it is a bus pass, and a question he hasn’t put
      to his wife. For Kezia it is four hours awake after a night shift. For Odile it is eleven
      hours a quarter, spent on proving that the room is worth heating. The cost falls where it is
      least seen from the door.`,
    code: 'cost',
  },
  say: {
    name: 'Who decides about the thing',
    definition:
      'How choices about the work are made, by whom, and what that is like for the others.',
    comparison: `The principle is that the owner decides. Odile guards it, and has seen what it
      costs the repairer. Kezia, asked to choose, would rather have been told. Len lives with a
      third arrangement that is no rule at all: small work is quietly steered round him. A
      principle, a burden and a courtesy, at one table.`,
    code: 'say',
  },
  wrong: {
    name: 'Help that was the wrong help',
    definition: 'Good work or good will that took something away.',
    comparison: `Only Len tells of it when asked. Odile passes the question to those who repair.
      Kezia says no, and a minute later describes a thank-you that kept her away for three weeks.
      Whether that belongs here is still to be decided.`,
    code: 'wrong',
  },
  back: {
    name: 'Being asked back',
    definition: `What makes a second visit more than a repetition of the first. Split off from
      “Getting through the door” when three passages there turned out to be about returning.`,
    comparison: '',
    code: 'door',
  },
  home: {
    name: 'What goes home',
    definition: 'What people do, know or keep differently when they aren’t there.',
    comparison: `The workshop hopes for people who mend more at home. Len mends less and saves it
      up. Kezia has mended nothing, and carries a screwdriver. Neither of them would score on a
      questionnaire, and both would be missed by it.`,
    code: 'home',
  },
}
