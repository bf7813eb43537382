/*
 * Makes up an interview as turns on one time line. makeTurns chooses topics and speakers, speech
 * supplies the sentences, and spokenWords gives each word its time, from which the turn takes its
 * start and end.
 */
import type {
  TranscriptSegment,
  WordTiming,
} from '../../desktop/shared/transcript/transcriptDocument'
import { makeTurn } from '../../desktop/testing/makeTurn'
import type { Chance } from './chance'
import type { Person } from './people'
import { answer, ask, listen, type Said } from './speech'
import { TOPICS, type Topic } from './topics'

/** A turn of the conversation, and what it is about. */
export interface Turn {
  segment: TranscriptSegment
  topic: Topic
}

export const INTERVIEWER = 'Interviewer'

/** A conversation that comes back to each topic again and again. */
export function makeTurns(chance: Chance, person: Person, count: number): Turn[] {
  const { real_value, pseudonym } = person.name
  const turns: Turn[] = []
  const add = (topic: Topic, said: Said, speaker: string, anonymised_speaker: string) => {
    // Each turn starts 0.1 s or more after the end of the one before, so turns must be added in
    // the order of speaking.
    const after = turns.at(-1)?.segment.end ?? 0
    const words = spokenWords(chance, said.text, after + chance.between(0.1, 0.9))
    const segment = makeTurn({
      id: chance.uuid(),
      line_number: turns.length + 1,
      start: words[0]?.start ?? after,
      end: words.at(-1)?.end ?? after,
      speaker,
      anonymised_speaker,
      ...said,
      words,
    })
    turns.push({ topic, segment })
  }
  while (turns.length < count) {
    const topic = chance.draw(TOPICS)
    add(topic, ask(chance, person, topic), INTERVIEWER, INTERVIEWER)
    // Two to six answers with a listening remark between them, but none after the last, as the
    // next question follows.
    for (let exchanges = Math.floor(chance.between(2, 7)); exchanges > 0; exchanges--) {
      add(topic, answer(chance, person, topic), real_value, pseudonym)
      if (exchanges > 1) add(topic, listen(chance), INTERVIEWER, INTERVIEWER)
    }
  }
  // Rounds are added whole and may overshoot: rounds of 8 and 6 turns for a count of 10 make 14,
  // and the last 4 are dropped.
  return turns.slice(0, count)
}

const hundredths = (seconds: number) => Math.round(seconds * 100) / 100

/** The words as a recogniser hears them; now and then an "um" that was corrected away since. */
function spokenWords(chance: Chance, text: string, start: number): WordTiming[] {
  const heard = text.split(' ')
  // Goes into the timed words only and not into the turn's text, so the two can differ by one
  // word.
  if (chance.oneIn(12)) heard.unshift('um')
  let time = start
  return heard.map((word, index) => {
    const from = time + chance.between(0, 0.06)
    // Longer words take longer: “kettle” lasts between 0.28 and 0.4 s.
    time = from + 0.1 + word.length * chance.between(0.03, 0.05)
    return { id: `w${index + 1}`, text: word, start: hundredths(from), end: hundredths(time) }
  })
}
