/*
 * Holds one interview of the grounded example: six questions put to Odile, who keeps the queue and
 * the book of a repair workshop, each with her answer, its codes and the researcher's memo. It is
 * data without logic, tied through Code to the codes of the same folder. The memos lean on the
 * order of the answers: the last one sets the steering of failed work against the steering of
 * small work in the first.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'

/**
 * A passage is looked up by the person's name, a hyphen and the place of the answer counted from
 * one, so the answer coded excusing, third here, is Odile-3. A new answer in the middle moves the
 * later keys by one, and evidence that cites them would then point at a different answer; one
 * added at the end moves nothing. Line breaks and indentation between the backticks are part of
 * the strings.
 */
export const odile: ExampleInterview<Code> = {
  person: 'Odile',
  answers: [
    {
      question: 'You see the whole room from the door. How does a job find its person?',
      answer: `Officially, by the queue. In practice, by how fast I walk. I write the object, I look
        who is free, and I carry the paper to the table. If it is a small thing, a watch, an
        earring, I walk slowly. By the time I arrive, Len has something else.`,
      codes: ['steering'],
      memo: `I came to her because somebody had to be doing this. It is done with her feet, and the
        queue stays as fair as it says it is.`,
      bank: true,
    },
    {
      question: 'Does he know?',
      answer: `You know it now. Before that, nobody. But he says to me, “Busy morning, Odile”, on
        mornings when it has not been busy.`,
      codes: ['steering'],
      memo: `I hear thanks in “Busy morning”, and so does she, I think. It may also be an old man
        making conversation.`,
      uncertain: true,
    },
    {
      question: 'Would you ever say it to him?',
      answer: `What would be the sentence? I have tried to make it, in both languages. In French it
        is worse. In French I would have to decide whether I say “tu”.`,
      codes: ['excusing'],
      memo: `She has looked for the words and has examined them like an invoice. That the thing is
        never said isn’t shyness: every sentence would do what the slow walk prevents.`,
      bank: true,
    },
    {
      question: 'Has anybody ever taken over the book from you?',
      answer: `For two Saturdays. He used his own abbreviations. When I returned I could not read
        what had happened, and then it appeared that he could not either. So there are two Saturdays
        that nobody has.`,
      codes: ['wording'],
      memo: `The same loss as at the depot, with one difference. Here there were words, and only one
        man could read them.`,
    },
    {
      question: 'What would you need, to be able to pass it on?',
      answer: `Somebody who minds. The columns I can teach in ten minutes. But a person says, “It’s
        only a toaster”, and you see that it is not only a toaster, and what do you write? I write
        “toaster”. I could not explain to you why that is right.`,
      codes: ['wording', 'keeping'],
      memo: `She knows what she does and can’t say why, and this time I don’t think that words would
        help. Is there a part of the work that is handed over only by being watched?`,
    },
    {
      question: 'And when something comes back, still broken?',
      answer: `I write “Returned” and the date, and I take care that it goes to the same hands.
        People think that this is a punishment. But if it goes to other hands, the first person is
        spared, and never finds out what it was.`,
      codes: ['owning'],
      memo: `The woman who steers small work away from Len steers failed work towards whoever
        failed. Sparing somebody is one thing for her when they could still learn, and another when
        they can’t.`,
    },
  ],
}
