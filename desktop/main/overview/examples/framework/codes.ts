/**
 * Defines the five codes of the framework study, each with a rule for what goes in and what stays
 * out. The keys tie the study together: interviews and categories refer to them, while addCodes
 * matches the stored codes by name. Renaming a code that is already stored therefore makes a
 * second one.
 */
export const codes = {
  door: {
    name: 'Getting through the door',
    short_definition:
      'Hearing of the workshop, arriving, being received; steps, forms and first questions.',
    inclusion_criteria: 'Whatever makes arriving easier or harder, also for a second time.',
    exclusion_criteria: 'Time, sleep or money: those are costs.',
  },
  cost: {
    name: 'What a Saturday takes',
    short_definition: 'Time, sleep, money, effort, and what people at home do without.',
    inclusion_criteria: 'Costs that are named, and jokes about them.',
    exclusion_criteria: 'Feeling unwelcome.',
  },
  say: {
    name: 'Who decides about the thing',
    short_definition: 'Who chooses the work, how far it goes, and when it stops.',
    inclusion_criteria: 'Decisions left open too, when somebody would rather have been told.',
    exclusion_criteria: 'Decisions about the workshop as a whole.',
  },
  wrong: {
    name: 'Help that was the wrong help',
    short_definition: 'Good work or good will that took something away.',
    inclusion_criteria: 'Thanks, praise and attention count as help.',
    exclusion_criteria: 'Repairs that simply failed.',
  },
  home: {
    name: 'What goes home',
    short_definition: 'What people do, know or keep differently outside the workshop.',
    inclusion_criteria: 'Also when it is less than before.',
    exclusion_criteria: 'The mended object itself.',
  },
}

/**
 * Derived from the keys above, so a new code can be used in the interviews without a second list.
 */
export type Code = keyof typeof codes
