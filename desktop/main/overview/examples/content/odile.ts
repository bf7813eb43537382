/*
 * Holds one interview as plain data: a person and eight answers, each with its question, code,
 * memo and summary. createInterview turns such an object into alternating question and answer
 * turns, and addPassages then looks for the same answer text in the stored turn to place the coded
 * passage. The position in the list therefore matters as much as the wording, since it gives both
 * the expected turn and the key of the passage.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'
import { ASKED } from './questions'

/**
 * The answers follow the order of ASKED. The key of a passage is the person and the position
 * counted from one, so the answer about the key of the workshop is “Odile-3” and is expected at
 * turn 6. Put a new answer before it and it becomes “Odile-4”, and references to the old key then
 * lead to another passage. Each answer here has one code, which must be a key of the study’s
 * codes, because lookUp throws on an unknown one. Where “bank” is set, as for answers 3 and 5, the
 * passage enters the quote bank and is flagged as a candidate for the write-up.
 */
export const odile: ExampleInterview<Code> = {
  person: 'Odile',
  answers: [
    {
      question: ASKED.last,
      answer: `I repaired the book. The spine was broken, with bookbinder’s tape it is now stronger
        than before. So for that Saturday you may count me among the objects.`,
      codes: ['works'],
      memo: `The only repair that she owns up to in this study, and it is to the record of the
        others.`,
      summary: 'Mended the spine of the workshop’s book.',
    },
    {
      question: ASKED.worth,
      answer: `Nineteen people came in and nineteen went out, and eleven of them were carrying
        something that worked. At my office everything is finished on Friday and nothing works. So
        yes.`,
      codes: ['works'],
      memo: `“Works” changes its meaning on the way, from eleven objects to an office. Coded for the
        objects.`,
      summary: 'Eleven people left with something that worked.',
    },
    {
      question: ASKED.leaving,
      answer: `With the key. Since September I have the key. If I am ill, there is no Saturday, and
        so I am not ill.`,
      codes: ['needed'],
      memo: `At first I took the key for something that she was given. The second half of the answer
        made me move it.`,
      bank: true,
      summary: 'Holds the key, and can’t be ill.',
    },
    {
      question: ASKED.price,
      answer: `For me nothing, since I bring nothing. For the others I have a column: what they were
        told in the shop. In March it came to six hundred and forty pounds. I do not put it in the
        report. The council would be delighted, and half of it is invented.`,
      codes: ['money'],
      memo: `She keeps a figure that would help the workshop and doesn’t use it, because she knows
        how it was made. A lesson for my own table.`,
      summary: 'Visitors were quoted £640 in a month; she doubts the figure.',
    },
    {
      question: ASKED.learnt,
      answer: `The difference between a fuse and a trip switch. And that people cry about sewing
        machines. I did not know either of these things.`,
      codes: ['knowing'],
      memo: `The fuse decides. For the sewing machines there is no category, and I have left it at
        that.`,
      bank: true,
      summary: 'Can tell a fuse from a trip switch.',
    },
    {
      question: ASKED.talked,
      answer: `To everybody, for one sentence. It is a door. There is a woman who comes with nothing
        in her hands, every week, and I write “Visit”. To her I say two sentences.`,
      codes: ['company'],
      memo: `Company, by her own count. The woman who brings nothing would belong under the room,
        but she isn’t the one who is answering.`,
      summary: 'One sentence for everybody, two for a regular.',
    },
    {
      question: ASKED.nothing,
      answer: `When we were in the newspaper. Sixty people came. They stood outside in the rain and
        I gave out numbers, like at the butcher’s. We mended a great many things that day. It was
        only repairs.`,
      codes: ['company'],
      memo: `The best day by every count of the workshop, and she offers it as the one that gave her
        nothing. Coded for what was missing.`,
      summary: 'On the busiest day there was no time to talk.',
    },
    {
      question: ASKED.because,
      answer: 'I go because the door must be opened by somebody who is on time.',
      codes: ['needed'],
      memo: 'Duty, and a small criticism of everybody else.',
      summary: 'Goes because somebody punctual has to open.',
    },
  ],
}
