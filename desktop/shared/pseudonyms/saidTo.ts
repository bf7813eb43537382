/** Verbs of whoever stands before them. "Will" and "may" have others: "will she know", "will it succeed". */
export const VERBS = String.raw`says|said|tells|told|comes|came|goes|went|gets|got|left|took|gave|met|knew|felt|thought|made|rang|agreed|(?:ask|describ|explain|feel|liv|lov|speak|talk|think|want|work)e?s|\p{Ll}{3,}(?<!e)ed`
const HELPERS = String.raw`am|is|are|was|were|has|had|did|do(?=\s(?:they|we|you)(?!\p{L}))|does|can|could|may|must|shall|should|will|would|\p{L}+n['’]t`
const VERB = String.raw`(?:${HELPERS}|${VERBS})(?!\p{L})`
const PRONOUN = 'I|it|s?he|they|we|you'
/** After these, other verbs can follow: "Will she know what he said?", "Will she be asked?" */
const BEGINS_CLAUSE =
  'be|believe|feel|get|have|how|if|I|know|make|mean|need|or|remember|say|see|s?he|that|they|think|want|we|what|when|where|who|why|you'

const SAID_TO: readonly RegExp[] = [
  // "Will thank you for coming", "Will yeah what was it like?"
  /^\s+(?:after|and|as|before|but|for|great|hello|hi|if|in|just|let|now|oh|okay|or|please|so|sorry|tell|thanks?|um|well|when|wow|yeah|yes)(?!\p{L})/u,
  // "Will what about you?", but not "Will what I say be written down?"
  /^\s+(?:how|what|where|which|why)\s(?!(?:I|s?he|they|we|you)\s)/u,
  // "Will it’s your turn"
  /^\s+(?:\p{L}+['’](?:d|ll|m|re|ve)|(?:s?he|it|that|there|what|where|who)['’]s)(?!\p{L})/u,
  // "Will you just said so", but not "Will you find it was worth it?"
  new RegExp(
    String.raw`^\s+(?:${PRONOUN})(?:\s+(?:also|always|just|never|only|still|\p{L}+ly))?\s+${VERB}`,
    'u',
  ),
  // "Will how did it feel?", "Will the nurse was nice?"
  new RegExp(
    String.raw`^(?:\s+(?!(?:not|${PRONOUN})\s)\p{L}+(?:\s+(?!(?:${BEGINS_CLAUSE})\s)\p{L}+){0,4})?\s+${VERB}`,
    'u',
  ),
  // "Will as a nurse how did you feel?", but not "May I ask how did you feel?", nor "Will that do or do you need more?"
  /^(?!\s+(?:I|it|s?he|they|we|you)\s)[^.?!…,]*(?<!\sor)\s(?:how(?:\slong)?\s(?:are|did|is|was)|(?:are|can|could|did|do|have|were|will|would)\s(?:they|you))(?!\p{L})/u,
]

/** Whether words are said to somebody called Will or May, as they make no sentence with "will" or "may". */
export function isSaidTo(after: string): boolean {
  // One that is broken goes on in small letters.
  const line = /^\s*.*(?:\r?\n\p{Ll}.*)*/u.exec(after)?.[0] ?? ''
  return SAID_TO.some((words) => words.test(line))
}
