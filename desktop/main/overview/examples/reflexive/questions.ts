/** The same for everybody, in this order. */
export const ASKED = {
  first: 'What brought you to the workshop the first time?',
  saturday: 'Take me through last Saturday.',
  beyond: 'Can you think of something that couldn’t be mended?',
  shown: 'What is it like to be shown something there, or to show somebody?',
  called: 'When people ask what you do there, what do you say?',
  away: 'What happens when you miss a week?',
  home: 'Is there anything at home you wouldn’t take?',
  unasked: 'What did you expect me to ask?',
}
