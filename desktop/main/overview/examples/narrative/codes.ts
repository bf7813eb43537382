/**
 * Defines the codes of the narrative example, each with a name and a short definition. The
 * interviews cite them by key, and Code is derived from these keys.
 */
export const codes = {
  start: {
    name: 'Where it is made to begin',
    short_definition: 'Beginnings, second beginnings, and the one that comes last.',
  },
  other: {
    name: 'The other one’s part',
    short_definition: 'Where the other teller walks through this story, mostly without a name.',
  },
  aside: {
    name: 'Said as if it didn’t belong',
    short_definition: 'Asides, afterthoughts, and “that’s not part of it”.',
  },
  eyes: {
    name: 'For somebody’s eyes',
    short_definition: 'Things that are done or told because somebody is looking.',
  },
  end: {
    name: 'An ending turned down',
    short_definition: 'An end, or a moral, that is offered and refused.',
  },
}

/**
 * Taken from the object, so a key added or renamed there changes the type with no second list to
 * keep.
 */
export type Code = keyof typeof codes
