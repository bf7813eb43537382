/*
 * One interview held as plain data: what Len said to each question, the codes given to it, and a
 * memo that says why. Nothing runs here beyond the building of a single object. The wording of the
 * questions is borrowed from ASKED, so that his answers and Odile’s stand under exactly the same
 * text and can be laid side by side. The codes belong to this folder’s own set; the grounded
 * example also has a Len, but codes him with other keys.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'
import { ASKED } from './questions'

/**
 * The answers follow the order of ASKED, from heard to change, and nothing here sorts them, so
 * moving an entry moves it away from its partner in Odile’s list. A code follows what was said,
 * not what was asked: the answer to away carries cost and door, because the stairs are a matter of
 * access and the second tea is what he pays. Where bank isn’t set the field is absent, and reads
 * as undefined and not as false. A backtick string keeps its line breaks and the indentation of
 * its later lines.
 */
export const len: ExampleInterview<Code> = {
  person: 'Len',
  answers: [
    {
      question: ASKED.heard,
      answer: `It was in the free paper, next to the funerals. My wife cut it out. I expected a lot
        of talk about the planet. There’s a bit. You can work through it.`,
      codes: ['door'],
      memo: `The notice reached him by way of his wife’s scissors. It may matter less where a notice
        hangs than who passes it on.`,
    },
    {
      question: ASKED.arriving,
      answer: `Fine. Nobody makes a fuss. There’s a step, mind, you don’t see it for the mat. First
        time, I caught my foot and the whole room looked up, and then the whole room looked down
        again. Very polite. I’ve told them about that step.`,
      codes: ['door'],
      memo: `The step is a fault in the building and the looking down is a kindness, and he
        remembers them as one event. Mending the step would be cheaper than asking people to be
        tactful.`,
    },
    {
      question: ASKED.cost,
      answer: `Nothing. Bus pass. Pound in the tin. My wife has the Saturday to herself, she says
        it’s like a holiday. I’ve never asked her was she joking.`,
      codes: ['cost'],
      memo: `Begins with nothing and gets to his marriage in three sentences. The cost, if it is
        one, is paid by somebody whom we didn’t interview.`,
      bank: true,
    },
    {
      question: ASKED.deciding,
      answer: `Whoever’s next in the queue, that’s fair. If it’s small they steer it round me now.
        Watch straps. Hearing aids. Nobody’s said anything. It just goes up the other end of the
        table.`,
      codes: ['say'],
      memo: `The rule is the queue. The practice is kinder and is never announced: ask Odile who
        does the steering.`,
      bank: true,
    },
    {
      question: ASKED.wrong,
      answer: `I did a music box for a woman. Lovely job, ran like new. She listened to it, and I
        could see her face. It used to stick, you see. It had stuck on the same note since she was a
        girl. And I’d taken it out.`,
      codes: ['wrong'],
      memo: `A perfect repair of the wrong fault. The owner sat beside him the whole time, as the
        rule says, and still nobody asked what it was supposed to sound like.`,
      bank: true,
    },
    {
      question: ASKED.away,
      answer: `The stairs down to the toilet. You can laugh. My age, you plan a morning round that.
        I don’t have the second tea.`,
      codes: ['cost', 'door'],
      memo: `Coded twice: the stairs are a matter of access, and the second tea is what he pays. Tea
        is also when people talk.`,
    },
    {
      question: ASKED.home,
      answer: `Less, if anything. I used to fix a thing when it broke. Now I save it up for
        Saturday. There’s a drawer. My wife calls it my homework.`,
      codes: ['home'],
      memo: `He mends less at home than before. In the annual report that would be a failure, and he
        is plainly fond of the drawer.`,
    },
    {
      question: ASKED.change,
      answer: `A light over the end table. And a handrail on them stairs. I’ve said both. They
        bought a banner.`,
      codes: ['door'],
      memo: `Two requests and a banner. For the recommendations: put the handrail first.`,
    },
  ],
}
