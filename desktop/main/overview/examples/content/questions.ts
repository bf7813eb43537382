/** The same for everybody, in this order. */
export const ASKED = {
  last: 'What did you work on, or bring, last time?',
  worth: 'Was it worth the morning?',
  leaving: 'What did you leave with?',
  price: 'What would it have cost anywhere else?',
  learnt: 'What do you know now that you didn’t a year ago?',
  talked: 'Whom did you talk to?',
  nothing: 'Was there a time when it gave you nothing?',
  because: 'Finish the sentence for me: I go because …',
}
