/** The same for everybody, in this order. */
export const ASKED = {
  heard: 'How did you hear about the workshop, and what did you expect?',
  arriving: 'What are the first five minutes like?',
  cost: 'What does a Saturday there cost you?',
  deciding: 'Who decides what happens with a thing?',
  wrong: 'Has help there ever been the wrong help?',
  away: 'What has kept you away, or nearly?',
  home: 'What do you do differently at home?',
  change: 'If you could change one thing, what would it be?',
}
