/**
 * Gives the eight codes of the reflexive example as one object, each key carrying a display name
 * and a short definition. Interviews and themes refer to a code by its key, while some memos and
 * notes quote the name itself, so rewording a name means looking for those quotations too.
 */
export const codes = {
  pass: {
    name: 'Something to arrive with',
    short_definition: 'A broken thing, or the pretext of one, that gets somebody through the door.',
  },
  beside: {
    name: 'Side by side, looking elsewhere',
    short_definition:
      'Company that needs no conversation, because there is something on the table to look at.',
  },
  expected: {
    name: 'Already in the book',
    short_definition: 'Signs that one is expected, and what it is like when they are missing.',
  },
  unnamed: {
    name: 'No word for what I am there',
    short_definition: `Refusing a name for one’s part, or failing to find one: not a volunteer, not
      a customer, not good.`,
  },
  hands: {
    name: 'Told where, not done for',
    short_definition: 'Help that comes in words while the work stays in the other person’s hands.',
  },
  square: {
    name: 'Keeping it square',
    short_definition: 'Lending, counting, writing down: ways of taking help without owing for it.',
  },
  straight: {
    name: 'A straight no',
    short_definition:
      'Hearing that a thing can’t or won’t be mended, and what becomes of its owner then.',
  },
  left: {
    name: 'Left as it is, on purpose',
    short_definition: 'Things that could be mended, or could be brought, and are not.',
  },
}

/**
 * Derived from the keys, so adding an entry widens the union and removing one narrows it. The
 * three interviews pass it to ExampleInterview.
 */
export type Code = keyof typeof codes
