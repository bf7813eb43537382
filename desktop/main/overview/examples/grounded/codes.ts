/**
 * The vocabulary for coding the grounded interviews: a key for the data to use, with a name and a
 * short definition for people to read. Interviews and categories cite the key, so a name can be
 * reworded freely.
 */
export const codes = {
  excusing: {
    name: 'Giving another reason',
    short_definition:
      'Handing work on, or leaving it be, with an explanation that isn’t the explanation.',
  },
  steering: {
    name: 'Steering work round somebody',
    short_definition: 'Seeing to it that a job doesn’t reach the person whom it would embarrass.',
  },
  wording: {
    name: 'Putting hands into words',
    short_definition:
      'Saying what one’s fingers know, finding out that one can’t, or finding out what is lost.',
  },
  staying: {
    name: 'Staying near without taking over',
    short_definition: 'Being at the table with nothing to do, and leaving it at that.',
  },
  practising: {
    name: 'Practising where it doesn’t matter',
    short_definition: 'Doing the real movement on a thing that can’t be spoiled.',
  },
  owning: {
    name: 'Putting one’s name to a mistake',
    short_definition:
      'Saying “that was me”, or seeing that a fault finds its way back to its author.',
  },
  keeping: {
    name: 'Keeping one job back',
    short_definition: 'Holding on to a piece of the work that others could do by now.',
  },
}

/**
 * Taken from the keys themselves, so a new entry joins the union unasked, and a removed one is
 * refused wherever a Code is required.
 */
export type Code = keyof typeof codes
