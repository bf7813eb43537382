/** What an export says when the interview has to be put right first; previews show it as a notice. */
export class SourceRefusal extends Error {}

export const OUT_OF_STEP =
  'The list of names has changed since this interview was pseudonymised. Open Pseudonyms and apply pseudonymisation again before exporting with pseudonyms.'
