/**
 * Defines the six codes for marking the interviews. The object has no type annotation, so that its
 * keys stay known to the compiler and can serve as a type.
 */
export const codes = {
  works: {
    name: 'Goes home working',
    short_definition: 'An object that does again what it is for.',
  },
  knowing: {
    name: 'Learnt something',
    short_definition: 'Knowledge or skill that could be used on another object.',
  },
  company: {
    name: 'Spoke to somebody',
    short_definition: 'Talk, names, applause, cake.',
  },
  money: {
    name: 'Didn’t have to pay',
    short_definition: 'A price that was quoted, avoided or doubted.',
  },
  room: {
    name: 'Warm and dry',
    short_definition: 'The room itself, and that one may sit in it.',
  },
  needed: {
    name: 'Would be missed',
    short_definition: 'Something would go wrong without this person.',
  },
}

/**
 * Interviews typed with this can’t use a misspelt code; a new entry above extends it by itself.
 */
export type Code = keyof typeof codes
