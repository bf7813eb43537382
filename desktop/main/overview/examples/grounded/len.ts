/*
 * Len’s half of the grounded material, again plain data with the questions written into the
 * entries. It is meant to be read against Kezia’s: both tell of the glasses, and the comparisons
 * set her first answer beside his second. As with hers, a passage is cited by name and position,
 * so the sequence of the array has to hold.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'

/**
 * Four of the six answers are cited elsewhere: the second for cover, the third and sixth for
 * words, the fourth for keep. The fifth has no citation, yet the writing on keep leans on it for
 * the last look at the mains, so a change there has to be carried across by hand. The fourth is
 * coded both staying and keeping, and its memo leaves open why he uses both hands; the third note
 * in grounded.ts explains which word was taken out. The second sets bank and uncertain together,
 * so neither flag rules out the other.
 */
export const len: ExampleInterview<Code> = {
  person: 'Len',
  answers: [
    {
      question: 'Who does the soldering these days?',
      answer: `The lass does. Kezia. There’s a box of dead radios under the table, and she went
        through the lot, one winter. I’d come in of a Saturday and there’d be another one with all
        its joints done. No use to anybody. Lovely joints.`,
      codes: ['practising'],
      memo: `Practice without a teacher. Did he leave the box there for her, or was it only there?
        Ask.`,
    },
    {
      question: 'How did that come about?',
      answer: `She wanted to learn. And I’d not got my glasses, I think, one time. It’ll have been
        that. The glasses.`,
      codes: ['excusing'],
      memo: `I knew about the glasses from Kezia and could feel my face. This isn’t a contradiction
        for me to clear up: the reason is still in use.`,
      bank: true,
      uncertain: true,
    },
    {
      question: 'What is it like, telling somebody what your hands know?',
      answer: `You find out what you do. I’d no idea I breathe out. You touch the iron down and you
        breathe out, thirty-eight years I must have done that. I’m sat there telling her, now,
        there, and she says, why are you breathing like that? I wasn’t even holding it.`,
      codes: ['wording'],
      memo: `Part of the skill has no words, and his body goes on doing it beside hers. It took
        somebody who didn’t know how to notice that there was something to know.`,
      bank: true,
    },
    {
      question: 'And your own hands, meanwhile?',
      answer: `I do the torch. You need somebody on the torch. It’s a proper job, is that, get it
        wrong and they can’t see what they’re at. I hold it with both.`,
      codes: ['staying', 'keeping'],
      memo: `“With both” can be said of care or of a tremor. I have coded what he does, and left
        open which.`,
      bank: true,
    },
    {
      question: 'Is there a job you’d never hand over?',
      answer: `Mains. Anything that can kill you, I look at last. I don’t touch it. I look.
        Everybody knows I look. When I can’t do that they can lock the doors.`,
      codes: ['keeping'],
      memo: `Everything else has been passed on in some way. Look for others who keep the right to
        look last.`,
    },
    {
      question: 'Did anybody ever take work off you before you were ready?',
      answer: `At the depot. They sent a lad with a laptop. He plugged it in the bus, and it told
        him. I was stood there with my ear on the engine. He was a nice lad. He says, what are you
        listening for? And I couldn’t tell him. I couldn’t put it in words, so it went. That’s all.
        It went.`,
      codes: ['wording'],
      memo: `I asked about work being taken and he answers about words being missing. It turns
        the torch into something other than patience: he has seen what happens to what can’t be
        said.`,
      bank: true,
    },
  ],
}
