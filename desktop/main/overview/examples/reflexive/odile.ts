/*
 * Holds the interview that stands second in reflexive.ts: eight answers in the order of ASKED,
 * seven of them with one code and a memo, the eighth with only a question and an answer. Several
 * answers pull against the codes they are filed under. The soldering answer, coded hands, is cited
 * as Odile-4 by the very theme it argues against, and the memo on “Not today” asks whether
 * straight can hold a polite no as well as a plain one. The two missed Saturdays are cited as
 * Odile-6. Both numbers are places counted from one, so keep the order when editing.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'
import { ASKED } from './questions'

/**
 * beside is the one code that does not occur here. bank is set on the third, sixth and seventh
 * answers but not on the fourth, although a theme cites that one as evidence: being cited and
 * being banked are set separately. The coffee mill in the seventh answer is the reverse case,
 * banked while the theme built on it has an empty evidence list. The explore text in reflexive.ts
 * names that gap, and the last answer without a code, as things left for the reader, so filling in
 * either of them makes that text untrue.
 */
export const odile: ExampleInterview<Code> = {
  person: 'Odile',
  answers: [
    {
      question: ASKED.first,
      answer: `I did not come for a repair. I came because the notice in the library contained an
        error. It said “every Saturday except the last”, and that month had five Saturdays, so was
        the fourth one the last, or the fifth? I went to ask. There was a man at the door who wrote
        the names on the back of an envelope. I could not leave him with an envelope.`,
      codes: ['pass'],
      memo: `What she brings to be mended is the notice. She arrives as somebody who corrects
        things, and that has been her chair ever since.`,
    },
    {
      question: ASKED.saturday,
      answer: `I open the book at ten. I write the name, the object, and what is wrong with it in
        the words of the owner, not of the repairer. A man said of his drill, “It has stopped
        trusting me”, so that is what I wrote. On Saturday there were nineteen objects. Thirteen
        went home working. One went home with a different person, but that was agreed.`,
      codes: ['square'],
      memo: `Her precision sounds like accountancy until one sees whose words it keeps. “But that
        was agreed” closes the one line that could have left somebody owing.`,
    },
    {
      question: ASKED.beyond,
      answer: `Many. There is a column for it. In the beginning the column was called “Failed”, and
        people did not like to see that beside their name, so now it says “Not today”. It is less
        exact. Some of those things will not be mended on any day. But I have noticed that people
        come back to “Not today”. Nobody comes back to “Failed”.`,
      codes: ['straight'],
      memo: `The most exact person in the room chooses the less exact word, and has counted what it
        does. Beside Len and his cutters this is the opposite of a straight no, so does one code
        hold both?`,
      bank: true,
    },
    {
      question: ASKED.shown,
      answer: `I was shown how to solder, once. I did it correctly and I did not like it. Everybody
        was so pleased. I think they wanted me to have a moment. I had joined two wires. I thanked
        them and I went back to my table.`,
      codes: ['hands'],
      memo: `Everything that the code promises is here, her hands and her joint, and it leaves her
        cold. The trouble is the audience: help can stay off the work and still sit on the person.`,
    },
    {
      question: ASKED.called,
      answer: `I say that I keep the book. If they ask which book, I explain. If they do not ask,
        that is also fine. In my profession I keep the books, in the plural, and in thirty years
        nobody has asked me which.`,
      codes: ['unnamed'],
      memo: `The only one of the three who has a word for it. It names a duty, and nothing that one
        could thank her for: is that modesty, or a way to be left in peace?`,
    },
    {
      question: ASKED.away,
      answer: `I was in Liège for the funeral of my mother, two Saturdays. Somebody kept the book
        for me. It was not well done, the columns were not respected. But on the first page he had
        written, very small, “Odile away”, as if the book itself had to be told. I correct
        everything. I have not corrected those pages.`,
      codes: ['expected'],
      memo: `She is missed in the only place where she would look for it. Leaving the mistakes in is
        the nearest she comes to saying so.`,
      bank: true,
    },
    {
      question: ASKED.home,
      answer: `There is a coffee mill. It was my mother’s, it hangs on the wall, one turns the
        handle and nothing happens. It is one small pin. Len told me this without having seen it. I
        sit in a repair workshop every Saturday, and in nine years I have not had this mill
        repaired. You may write that down. I do not have a column for it.`,
      codes: ['left'],
      memo: `The cause is known, the pin costs pennies and the man who could fit it sits four metres
        away. Whatever keeps the mill on the wall, it isn’t that nobody can mend it.`,
      bank: true,
    },
    {
      question: ASKED.unasked,
      answer: `The numbers. Everybody who comes from outside asks for the numbers. How many
        kilograms we have saved. I have them, they are correct, the council receives them every
        quarter. You have not asked, and I find that I am a little offended.`,
    },
  ],
}
