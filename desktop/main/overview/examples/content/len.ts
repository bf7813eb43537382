/*
 * Holds Len’s interview for the content analysis: what he was asked, what he said, and how each
 * answer was coded and condensed. The list of codes is the decision that the tables are computed
 * from; the memo gives the reason for it, often by pointing to a rule of the coding frame. A
 * changed rule in the categories can therefore leave a memo here that no longer fits.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'
import { ASKED } from './questions'

/**
 * Three answers are cited by number in the categories: Len-1 for the lamp, Len-6 for the pigeons
 * and Len-7 for the heating. Reordering the list would make those passages point to other answers
 * without an error from the compiler. His counts are two for works, three for company, one each
 * for money and room, and none for knowing or needed; the text on “Knowing how” builds on that
 * none. The eighth answer is set aside by its empty list, which leaves seven coded units.
 */
export const len: ExampleInterview<Code> = {
  person: 'Len',
  answers: [
    {
      question: ASKED.last,
      answer: `Standard lamp. Brass. The flex had perished. She’d polished it to bring it in, you
        could smell the polish. New flex, new plug, eleven minutes. She’d polished it.`,
      codes: ['works'],
      memo: `He says the polish twice and the repair once. The frame counts a lamp.`,
      bank: true,
      summary: 'A lamp rewired in eleven minutes.',
    },
    {
      question: ASKED.worth,
      answer: 'The lamp was. You’d have to ask the lamp about me.',
      codes: ['works'],
      memo: `Coded for the lamp. A second coder might set it aside, since he declines to answer for
        himself.`,
      summary: 'Worth it for the lamp.',
    },
    {
      question: ASKED.leaving,
      answer: 'What I came with. And half a fruit cake. You’re not to turn it down, it’s rude.',
      codes: ['company'],
      memo: `Cake could be a payment. He takes it so as not to be rude, and so it goes under company
        and not under money.`,
      summary: 'Was given half a cake that can’t be refused.',
    },
    {
      question: ASKED.price,
      answer: `Nobody’d do it. That’s not a price, is it? They’d want forty quid for looking and
        then they’d tell you, buy a lamp.`,
      codes: ['money'],
      memo: `Two answers in one: forty pounds, and that it can’t be had at all. The frame has room
        for the first.`,
      summary: 'Forty pounds elsewhere, for being told to buy another.',
    },
    {
      question: ASKED.learnt,
      answer: `Names. I know about forty names. At the depot I could tell you any engine by the
        sound, and I called every driver “driver”.`,
      codes: ['company'],
      memo: `He files it under what he has learnt, and the frame files it under whom he knows. By
        the rule, knowledge has to be of use on an object; I can hear what the rule leaves out.`,
      bank: true,
      summary: 'Has learnt about forty people’s names.',
    },
    {
      question: ASKED.talked,
      answer: `A man about pigeons. Most of the morning, that was. I don’t keep pigeons. I know a
        fair bit about them now.`,
      codes: ['company'],
      memo: `Not “Knowing how”: no pigeon has been brought in so far.`,
      bank: true,
      summary: 'A morning’s talk about pigeons.',
    },
    {
      question: ASKED.nothing,
      answer: `When they had the heating off. We sat there in our coats, and then we sent folk home.
        It was only then I noticed half of them hadn’t brought anything.`,
      codes: ['room'],
      memo: `The absence shows what was there. Half the visitors had come for the room, and no
        column in the book would have said so.`,
      bank: true,
      summary: 'Without heating it was seen that many come for the warmth.',
    },
    {
      question: ASKED.because,
      answer: 'I go because it’s Saturday. Next.',
      codes: [],
      memo: `A day isn’t something that is given. I could make it fit any of the six categories,
        which is why it is in none.`,
      summary: 'Set aside: names a day and no benefit.',
    },
  ],
}
