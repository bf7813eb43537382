/*
 * Holds the interview that comes first in reflexive.ts, with the same eight questions as the other
 * two and in the same order. Each answer but the last has a code and a memo. themes.ts cites three
 * of them as Len-1, Len-3 and Len-4: the toaster, the heater and the directions by the window.
 * Those numbers match the place of the answer counted from one, so the order of the array matters
 * as much as the text.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'
import { ASKED } from './questions'

/**
 * The last answer has neither codes nor memo, and the explore text in reflexive.ts says so and
 * leaves it to the reader; giving it a code means changing that sentence too. The other seven
 * carry one code each, and square is the one code that does not occur here. The third answer is
 * the other side of the first in kezia.ts, one heater and one cut plug, and a note in reflexive.ts
 * compares the two tellings, so a detail altered in one has to be checked against the other.
 */
export const len: ExampleInterview<Code> = {
  person: 'Len',
  answers: [
    {
      question: ASKED.first,
      answer: `A toaster. Nothing wrong with it. Crumb tray was stuck, I could have done that on the
        kitchen table in a minute and a half. My wife said, take it up the wash-house and let
        somebody look at it. So I took it up there and I let somebody look at it. He had it in bits
        for an hour. I never said a word.`,
      codes: ['pass'],
      memo: `The toaster works, and by the end everybody at that table must know it. He sits for an
        hour to protect a reason that nobody has asked him for.`,
      bank: true,
    },
    {
      question: ASKED.saturday,
      answer: `Got there twenty to ten. Kettle on, which is a job in itself, that kettle. Two lamps.
        A strimmer that wanted new line and a good talking-to. A lady with a radio. Had my sandwich.
        It rained, so nobody went home. Swept up. That was last Saturday.`,
      codes: ['beside'],
      memo: `I read past “It rained, so nobody went home” twice. Look for other answers in which
        staying isn’t explained.`,
    },
    {
      question: ASKED.beyond,
      answer: `Fan heater. Casing had gone soft and some clown had bridged the cut-out. Girl was
        frozen, you could see she was. I said, not that one, love, and I took the plug off it there
        and then, so nobody could change my mind. She called me something. Fair enough. I’d sooner
        be called something.`,
      codes: ['straight'],
      memo: `The person likeliest to change his mind was Len. This no is care, and it is also a man
        who doesn’t trust himself for the next five minutes.`,
      bank: true,
    },
    {
      question: ASKED.shown,
      answer: `Harder than doing it. It’s in your fingers, and fingers don’t talk. I’d say, left a
        bit. She’d say, whose left? So now I say towards the window, away from the window. Takes
        three times as long. But then it’s them that’s done it, you see. I can’t take that off them.
        I’ve not touched it.`,
      codes: ['hands'],
      memo: `He gives directions by the window, so that they fit whoever is sitting there. Read
        Kezia’s account of the same lesson before calling this teaching.`,
      bank: true,
    },
    {
      question: ASKED.called,
      answer: `I say I’m up the wash-house. They know what that means. My daughter says I volunteer.
        I don’t volunteer. Volunteers have a lanyard.`,
      codes: ['unnamed'],
      memo: `He turns “volunteer” down by way of a lanyard. What would change for him with one round
        his neck?`,
    },
    {
      question: ASKED.away,
      answer: `I don’t, as a rule. I did in March, I was at the hospital about my hand. Odile rang.
        Not to ask how I was, she’d not do that. She rang to ask where I’d put the fuse drawer. It
        was where it always is. She knows where it is, she labelled it.`,
      codes: ['expected'],
      memo: `Nobody asks how he is; the fuse drawer is asked after instead. He tells it as a story
        about her forgetting, and the last sentence shows that he has understood it.`,
    },
    {
      question: ASKED.home,
      answer: `No. If it’s broke I mend it, and if I can’t mend it I tip it. There’s a train set.
        That’s not broke, though. That’s just in the loft.`,
      codes: ['left'],
      memo: `He says no, and then he answers. I have coded the train set although he tells me
        plainly that it isn’t broken, and that may be my theme speaking rather than Len.`,
    },
    {
      question: ASKED.unasked,
      answer: `Whether I enjoy it. People always want to know do I enjoy it. You never asked. I
        don’t know what I’d have said.`,
    },
  ],
}
