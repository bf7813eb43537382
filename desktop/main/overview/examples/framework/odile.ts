/*
 * Odile’s side of the same set of questions, written as one typed object with no logic of its own.
 * Each entry joins a question from ASKED to an answer, its codes and a memo, and the memo is where
 * an unexpected code gets its explanation. Since the question text is looked up and not retyped, a
 * change of wording in ASKED reaches her interview and Len’s together. A key that ASKED doesn’t
 * have is refused by the type checker.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'
import { ASKED } from './questions'

/**
 * The code can’t be worked out from the question, so it has to be chosen again whenever an answer
 * is rewritten. Asked about the wrong help, she tells who decided about a line in the ledger, and
 * the entry is coded say. Asked about home, she tells how she sends a neighbour on, and it is
 * coded door. Asked what she would change, she talks of the target, and it is coded cost. Len’s
 * answers to the first two are coded wrong and home, so the same question can land in different
 * columns for the two of them. The codes stay in an array even where there is one.
 */
export const odile: ExampleInterview<Code> = {
  person: 'Odile',
  answers: [
    {
      question: ASKED.heard,
      answer: `From a notice in the library, with a mistake in the date. I expected that it would be
        badly organised. It was, so I was not disappointed.`,
      codes: ['door'],
      memo: `She expected little and was needed at once. Is a well-run workshop harder to join?`,
    },
    {
      question: ASKED.arriving,
      answer: `Now I am the first five minutes, so I have thought about it. People hold the thing in
        front of them, like a ticket. They apologise: it is old, it was cheap, it is probably
        nothing. I let them finish. Then I ask what it is called. I do not mean the brand. You would
        be surprised how many of them have a name.`,
      codes: ['door'],
      memo: `She lets the apology run out before she asks anything. The question can’t be answered
        wrongly, and it turns an object that was probably nothing into somebody’s.`,
      bank: true,
    },
    {
      question: ASKED.cost,
      answer: `Three hours, which I do not count, and the report, which I do. It is eleven hours
        each quarter. The council pays for the heating, and for the heating I give them kilograms.
        So I weigh a hairdryer. Nought point six. Nobody has yet asked me what it weighed before it
        was mended.`,
      codes: ['cost'],
      memo: `Eleven hours a quarter, to show that the room is worth heating. Find out whether the
        committee knows the figure.`,
    },
    {
      question: ASKED.deciding,
      answer: `The owner. That is a principle: the owner stays, and the owner decides. I have seen a
        repairer with the back already off a clock, and the owner said no, leave it. So he put the
        back on again. There were four screws, and I think that each of them cost him something.`,
      codes: ['say'],
      memo: `The rule at its best, seen from the side of the person whom it costs. She counts the
        screws.`,
      bank: true,
    },
    {
      question: ASKED.wrong,
      answer: `I do not repair, so you must ask those who do. You may ask whether I have written the
        wrong thing. Once. A woman gave a name, and I wrote it under “Owner”, and it was her
        husband, who was dead. I took the ruler to cross it out. She said, leave it. So I left it.`,
      codes: ['say'],
      memo: `She answers a different question from mine. What she remembers isn’t that she hurt
        somebody but who decided about the line, so it is coded there and not under the wrong
        help.`,
    },
    {
      question: ASKED.away,
      answer: `The word “volunteer”. In the beginning there was a form, and it asked for my
        motivation. I wrote: Saturday. They accepted it, but I had nearly gone home.`,
      codes: ['door'],
      memo: `A form for people who were already standing in the room. It nearly lost them the person
        who has kept the door ever since.`,
    },
    {
      question: ASKED.home,
      answer: `Nothing. But my neighbour has seen me through the window of the wash-house, and now
        she rings at my door with an iron. I do not open the iron. I tell her: Saturday, ten
        o’clock, and there is a step.`,
      codes: ['door'],
      memo: `She says “nothing” and then tells me how she sends somebody on. Charted under the door
        for that reason.`,
    },
    {
      question: ASKED.change,
      answer: `I would abolish the target. Since we have a target in kilograms I notice that I am
        pleased when somebody brings a lawnmower.`,
      codes: ['cost'],
      memo: `What the counting costs is no longer hours. She has caught it changing whom she is glad
        to see.`,
      bank: true,
    },
  ],
}
