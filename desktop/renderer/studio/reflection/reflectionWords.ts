import type { ReflectionContext } from './ReflectionContext'

/** What the empty box asks, one at a time. */
const REFLECTION_PROMPTS = [
  'What stands out to me here? Why might that matter to me now?',
  "What am I assuming about this participant's experience?",
  'Where did I feel resistance, surprise or recognition while reading?',
  'Whose voice is loudest in my interpretation right now?',
  'What would the participant say about my reading of this passage?',
  'What is missing from this account that I expected to find?',
]

const OPENING = /^Reflecting on /

/** `count` is how often another question was asked for. */
export function reflectionPrompt(
  { title, transcript_id }: ReflectionContext,
  count: number,
  isFirstHere: boolean,
): string {
  const subject = title.trim().replace(OPENING, '')
  return transcript_id && isFirstHere && count === 0 && subject
    ? `Before you begin: what are you bringing to ${subject}?`
    : (REFLECTION_PROMPTS[count % REFLECTION_PROMPTS.length] ?? '')
}

/** "On Sorrel’s interview · Read and code". */
export function reflectionSubject(title: string, phase?: string): string {
  const about = title.trim()
  const subject =
    !about || about === 'Reflecting on my analysis'
      ? 'On your analysis'
      : about.replace(OPENING, 'On ')
  return phase ? `${subject} · ${phase}` : subject
}
