import type { NewPseudonym } from '../../../shared/study/projectRecords'
import { joinLines } from '../joinLines'
import type { WrittenTurn } from '../writtenInterview'

export const DEMO_TITLE = 'Demo Interview: Experiences of postgraduate research'

/** Both are said in the fourth turn, and nowhere else. */
export const DEMO_PSEUDONYMS: readonly NewPseudonym[] = [
  { real_value: 'Dr Quennell', pseudonym: 'the supervisor', category: 'person' },
  { real_value: 'Wexmoor University', pseudonym: 'the university', category: 'organisation' },
]

export const demoTurns: readonly WrittenTurn[] = joinLines([
  {
    start: 0,
    end: 6.4,
    speaker: 'Interviewer',
    text: `Thank you for making the time. What do you remember of your first weeks as a doctoral
      student?`,
  },
  {
    start: 6.9,
    end: 19.2,
    speaker: 'Participant',
    text: `I kept my coat on at my desk. I said that I was cold. I think I wanted to be ready, in
      case somebody worked out that the place had gone to the wrong person.`,
    codes: ['imposter feelings'],
    theme: 'Becoming a researcher',
    exploratory_notes: 'A coat indoors, for weeks, with a reason ready for anybody who asks.',
    linguistic_notes: '“Gone to”: the place is the one that moves; nobody earned it or gave it.',
    conceptual_notes:
      'Is belonging here something that one has, or something that could be noticed and withdrawn?',
  },
  {
    start: 19.7,
    end: 24.3,
    speaker: 'Interviewer',
    text: 'What did that look like when you met the people you worked with?',
  },
  {
    start: 24.8,
    end: 40.5,
    speaker: 'Participant',
    text: `I rehearsed. Before I saw Dr Quennell I used to walk round the car park, saying my
      sentences. A friend who was a year ahead of me at Wexmoor University said that everybody does
      it. I never met anybody else in that car park.`,
    codes: ['self-monitoring'],
    theme: 'Becoming a researcher',
    memo: 'Names a person and an institution: both need pseudonyms before anything is exported.',
    exploratory_notes: 'Tests a friend’s comfort against an empty car park.',
    linguistic_notes: '“My sentences”: they are owned, and they have to be carried in.',
    experiential_statement:
      'Prepares alone for being seen, and is told that this is what everybody does.',
  },
  {
    start: 41,
    end: 45.8,
    speaker: 'Interviewer',
    text: 'Was there anything that made it easier?',
  },
  {
    start: 46.3,
    end: 61.7,
    speaker: 'Participant',
    text: `There is a shelf in the shared kitchen for rejection letters. It began as a joke. When I
      put my first one there, two people I hardly knew read it properly, and one of them corrected
      the grammar. The journal’s grammar, not mine.`,
    codes: ['normalising failure', 'peer support'],
    theme: 'Learning the culture',
    exploratory_notes: 'Failure has a place to be put, and being read properly is the support.',
    conceptual_notes:
      'A joke that has turned into an institution: what else is learnt in this kitchen?',
  },
  {
    start: 62.2,
    end: 66,
    speaker: 'Interviewer',
    text: 'And the comments on your own writing?',
  },
  {
    start: 66.5,
    end: 82.1,
    speaker: 'Participant',
    text: `My first chapter came back with more of her handwriting on it than there was of mine. It
      stayed in a drawer for nine days. Then I saw that she had been arguing with me. You don’t
      argue with somebody you have given up on.`,
    codes: ['reframing feedback'],
    theme: 'Becoming a researcher',
    exploratory_notes: 'After nine days the pages are the same, and evidence of something else.',
    linguistic_notes:
      'From “I” to “you” in the last sentence, as if to tell it to the next person.',
  },
  {
    start: 82.6,
    end: 87.4,
    speaker: 'Interviewer',
    text: 'Where would you say that you have learnt the most?',
  },
  {
    start: 87.9,
    end: 103.6,
    speaker: 'Participant',
    text: `Not in the seminars. On the stairs. There is a landing where your phone loses its signal,
      and people stop there to finish a sentence. I have understood more of my own thesis on that
      landing than in any room I ever booked.`,
    codes: ['informal spaces', 'peer support'],
    theme: 'Learning the culture',
    memo: 'A strong extract: it has a place in it, and a claim.',
    exploratory_notes:
      'Understanding happens between two floors, because of a fault in the signal.',
    conceptual_notes:
      'Booked rooms are set against a place that nobody owns; who is never on these stairs?',
  },
  {
    start: 104.1,
    end: 108.3,
    speaker: 'Interviewer',
    text: 'What would you say you are now?',
  },
  {
    start: 108.8,
    end: 122.9,
    speaker: 'Participant',
    text: `My nephew asked me what I do, and I said, I find things out slowly. I didn’t say that I
      was a student. I only heard it afterwards. Then I went home and didn’t write a word for a
      week.`,
    codes: ['identity shift'],
    theme: 'Becoming a researcher',
    memo: 'A candidate for the closing quote, if the last sentence may stay.',
    exploratory_notes: 'Says it to a child, by accident, and then can’t work for a week.',
    linguistic_notes: '“I only heard it afterwards”: the new word arrives before its speaker does.',
  },
])

interface DemoStatement {
  line: number
  phrase: string
  text: string
  timestamp: string
  /** Its personal and group theme. */
  themes?: { pet: string; get: string }
}

export const DEMO_STATEMENTS: readonly [Required<DemoStatement>, ...DemoStatement[]] = [
  {
    line: 2,
    phrase: 'in case somebody worked out that the place had gone to the wrong person',
    text: 'Sits in the room as someone who may be asked to leave it.',
    timestamp: '00:07',
    themes: { pet: 'Belonging as provisional', get: 'Becoming a researcher' },
  },
  {
    line: 6,
    phrase: 'two people I hardly knew read it properly',
    text: 'Finds that a failure can be a way of being read by others.',
    timestamp: '01:12',
  },
  {
    line: 10,
    phrase:
      'I have understood more of my own thesis on that landing than in any room I ever booked',
    text: 'Comes to understand the work where nobody expects anything of it.',
    timestamp: '02:31',
  },
]

export const DEMO_CODE = {
  name: 'imposter feelings',
  short_definition: 'Being ready to be found out, whether or not anybody is looking.',
  inclusion_criteria: 'Preparing for exposure, in thought or in deed, a coat included.',
  exclusion_criteria: 'Doubts about the work itself, when the speaker’s place isn’t in question.',
  example_quote: `${DEMO_STATEMENTS[0].phrase}.`,
  linked_theme: 'Becoming a researcher',
}

export const DEMO_NOTES: Readonly<Record<string, string>> = joinLines({
  'themes/Becoming a researcher.md': `# Becoming a researcher

A candidate theme. It begins with [[imposter feelings]] and ends with a sentence said to a nephew,
  and I don’t think that the one simply replaces the other: the week without writing comes after the
  new word. What if becoming a researcher doesn’t end the feeling of being found out, but gives it
  something to do?

#demo #candidate-theme
`,
  'memos/first-impressions.md': `# First impressions

I asked, “Was there anything that made it easier?”, and heard only afterwards that I had decided it
  was hard. The kitchen shelf came as an answer to my question. It might have come anyway, with a
  different weight. For [[Becoming a researcher]] I should look at what was said before I began to
  console.

#demo #reflexivity
`,
  'ipa/experiential-statements-draft.md': `# Experiential statements: draft

- Finds that a failure can be a way of being read by others.
- Comes to understand the work where nobody expects anything of it.
- Sits in the room as someone who may be asked to leave it: see [[imposter feelings]].

#demo #ipa
`,
})
