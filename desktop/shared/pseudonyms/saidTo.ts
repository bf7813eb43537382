/** Verbs of whoever stands before them. "Will" and "may" have others: "will she know". */
export const VERBS = String.raw`says|said|tells|told|comes|came|goes|went|gets|got|left|took|gave|met|knew|felt|thought|made|rang|(?:ask|describ|explain|feel|liv|lov|speak|talk|think|want|work)e?s|\p{Ll}{3,}ed`
const HELPERS = String.raw`am|is|are|was|were|has|had|did|do(?=\s(?:they|we|you))|does|can|could|may|must|shall|should|will|would|\p{L}+n['’]t`
/** After these, other verbs can follow: "Will she know what he said?", "Will she be asked?" */
const BEGINS_CLAUSE =
  'be|believe|feel|get|have|how|if|I|know|make|mean|need|remember|say|see|s?he|that|they|think|want|we|what|when|where|who|why|you'

const SAID_TO: readonly RegExp[] = [
  // "Will thank you for coming"
  /^\s+(?:after|and|as|before|but|for|great|if|in|just|let|now|okay|or|please|so|sorry|tell|thanks?|um|well|when)(?!\p{L})/u,
  // "Will what about you?", but not "Will what I say be written down?"
  /^\s+(?:how|what|where|which|why)\s(?!(?:I|s?he|they|we|you)\s)/u,
  // "Will it’s your turn"
  /^\s+(?:\p{L}+['’](?:d|ll|m|re|ve)|(?:s?he|it|that|there|what|where|who)['’]s)(?!\p{L})/u,
  // "Will how did it feel?", "Will the nurse was nice?", "Will you said so"
  new RegExp(
    String.raw`^(?:\s+(?!not\s)\p{L}+(?:\s+(?!(?:${BEGINS_CLAUSE})\s)\p{L}+){0,4})?\s+(?:${HELPERS}|${VERBS})(?!\p{L})`,
    'u',
  ),
  // "Will as a nurse how did you feel?", but not "May I ask how did you feel?"
  /^(?!\s+(?:I|they|we|you)\s)[^.?!…,]*\s(?:how(?:\slong)?\s(?:are|did|is|was)|(?:are|can|could|did|do|have|were|will|would)\s(?:they|you))(?!\p{L})/u,
]

/** Whether words are said to somebody called Will or May, as they make no sentence with "will" or "may". */
export const isSaidTo = (after: string): boolean => SAID_TO.some((words) => words.test(after))
