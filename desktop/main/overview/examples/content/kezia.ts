/*
 * Holds Kezia’s interview for the content analysis, with the coder’s decisions beside each answer.
 * The content study reads it twice: as material for the study itself, and as the source of the
 * register and the counts. There the summary becomes the condensed meaning, and the codes decide
 * the category and the column of numbers under her name. Its eight questions come from the shared
 * list and stand in the same order as in Len’s interview.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'
import { ASKED } from './questions'

/**
 * An answer’s place in the list is its number, and the categories cite Kezia-2 and Kezia-8 as
 * evidence, so a new answer belongs at the end unless those are changed too. The first answer is
 * the one unit with two codes that the counts note speaks of. The sixth has an empty list and is
 * shown as set aside; its summary says so in words of its own, so the two have to be changed
 * together. Her counts come to one each for works, company, money and needed, and two each for
 * knowing and room.
 */
export const kezia: ExampleInterview<Code> = {
  person: 'Kezia',
  answers: [
    {
      question: ASKED.last,
      answer: `Hair straighteners. Not mine, this girl’s, she had an interview at two. We got them
        going by half one and she did her hair in the toilets and came out, and everybody clapped. I
        don’t know if she got it. I think about that.`,
      codes: ['works', 'company'],
      memo: `A repair with a deadline and an audience. What she has kept of it is a question that
        the workshop can’t answer.`,
      bank: true,
      summary: 'Straighteners mended in time for an interview; applause.',
    },
    {
      question: ASKED.worth,
      answer: `I’d been up all night, so I’m not the one to ask. Yeah. It’s warm, there’s biscuits,
        nobody’s trying to sell you anything. Name me somewhere else. Go on.`,
      codes: ['room'],
      memo: 'I couldn’t name one.',
      bank: true,
      summary: 'A warm place where nobody sells anything.',
    },
    {
      question: ASKED.leaving,
      answer: 'A burnt thumb. And I’d done a three-core flex on my own, start to finish.',
      codes: ['knowing'],
      memo: `The flex is new knowledge. So is the thumb, but I haven’t coded it twice.`,
      summary: 'Wired a flex alone for the first time.',
    },
    {
      question: ASKED.price,
      answer: `I’ve had my kettle done, and my lamp, and a speaker. So I’m, what, sixty quid up? But
        then there’s the bus, and I always get chips after. So I’ve probably broke even.`,
      codes: ['money'],
      memo: `She takes off the bus and the chips. The rule allows for costs when they are set
        against a saving, as they are here.`,
      summary: 'Saved about sixty pounds, less bus fares and chips.',
    },
    {
      question: ASKED.learnt,
      answer: `How to wire a plug. How to use a meter. And when somebody says “it’s probably
        nothing”, check the earth.`,
      codes: ['knowing'],
      memo: `Three things learnt. The third is about listening to people; it stays here, since the
        rule asks for use on an object and the earth is one.`,
      summary: 'Plugs, a meter, and when to check the earth.',
    },
    {
      question: ASKED.talked,
      answer:
        'Sorry, is that thing still on? Its light’s gone off. No, you’re all right. What was it?',
      codes: [],
      memo: `About my equipment. The question wasn’t put again, which is my fault and is said in the
        account.`,
      summary: 'Set aside: about the recorder. The question went unanswered.',
    },
    {
      question: ASKED.nothing,
      answer: `There was one week it was just me and the sewing lot, and I’d nothing to do, and I
        sat there and I thought, I could be in bed. And I stayed. So it can’t have been nothing, can
        it? But I couldn’t tell you what it was.`,
      codes: ['room'],
      memo: `Six categories, and none for what can’t be named. She was warm and was let be, so it is
        under the room; I would understand anybody who set it aside.`,
      summary: 'Stayed with nothing to do, and couldn’t say what for.',
    },
    {
      question: ASKED.because,
      answer: 'I go because if I don’t, Len does the lamps, and he shouldn’t.',
      codes: ['needed'],
      memo: `One sentence, and two people are looked after in it. The only answer in the study that
        gives somebody else’s need as the reason.`,
      bank: true,
      summary: 'Goes so that Len doesn’t do the lamps.',
    },
  ],
}
