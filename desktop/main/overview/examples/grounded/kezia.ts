/*
 * Kezia’s interview for the grounded example, kept as one typed object. Unlike the framework
 * interviews it draws on no shared list: each question is written out beside its answer, since
 * here one question grows out of what has been said before. The entries have no identifier of
 * their own, and the categories and comparisons reach them by her name and their place in the
 * array. So the order isn’t only the order of the talk; it is also what the citations hold on to.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'

/**
 * New answers belong at the end. One put in at the top would make Kezia-1, the glasses, into
 * Kezia-2, and the evidence for cover would then cite the wrong passage without any error.
 * Kezia-3, Kezia-4 and Kezia-5 are cited as well, for the mucky hands, the plugs and the lights.
 * The third carries two codes, and these fall under different categories: excusing belongs to
 * cover and practising to answer. The second is marked uncertain because its memo leaves two
 * explanations standing, and it counts towards the three uncertain passages that the welcome text
 * promises.
 */
export const kezia: ExampleInterview<Code> = {
  person: 'Kezia',
  answers: [
    {
      question: 'Tell me about the first thing you mended yourself.',
      answer: `It was a radio, and the man’s stood there with his coat on, waiting. And Len’s got
        the back off and he goes, you’ll have to do this one, I’ve not got my glasses. And they were
        on his head. They were on his head! And I looked at them and he looked at me, and I went,
        all right.`,
      codes: ['excusing'],
      memo: `A reason that both can see through, and both accept it in the time of one look. The
        work changes hands without anybody having become worse at it.`,
      bank: true,
    },
    {
      question: 'What did you make of it, the glasses?',
      answer: `Nothing, then. I did the joint. It was rubbish, it looked like chewing gum, and he
        said, it’s holding, leave it. And on the bus I thought, he was being nice, he wanted me to
        have a go. And then I thought, no, hang on. His hand was under the table. The whole time.`,
      codes: ['excusing'],
      memo: `Two explanations, and between them a bus ride. I don’t know that the second is truer;
        it is the one that she has been careful with ever since.`,
      uncertain: true,
    },
    {
      question: 'Have you ever passed a job on to somebody yourself?',
      answer: `Yeah, and I did exactly what he does, I could hear myself. There’s this kid comes
        with his mum, he’s ten or something. I said, my hands are mucky, can you hold that for us?
        They weren’t mucky. He held it half an hour. I don’t think he breathed.`,
      codes: ['excusing', 'practising'],
      memo: `She has learnt soldering from Len, and has learnt this as well. Nobody taught it to
        her, and the excuse now protects the beginner where it used to protect the master.`,
      bank: true,
    },
    {
      question: 'Is there anything you don’t pass on?',
      answer: `Plugs. Which is stupid, it’s the easiest thing there is. But it was my first thing
        and I’m quick. If somebody new does one I check it after, and I don’t need to, there’s a
        tester for that, it’s got a little light. Don’t tell them I do that.`,
      codes: ['keeping'],
      memo: `What is kept back isn’t the hardest job but the first one. Compare Len, who keeps the
        dangerous one: is it the same thing, with a better reason?`,
    },
    {
      question: 'Has it ever gone wrong?',
      answer: `I blew the lights. The whole building. It was a lamp I’d said was done, and it went
        bang, and it was pitch black, and nobody said a word. And I said, in the dark, that was me.
        And Odile’s voice goes, I have written it down. And everybody fell about. I nearly didn’t go
        back after that. But then I’d have been the girl who blew the lights, wouldn’t I, for
        ever.`,
      codes: ['owning'],
      memo: `Nobody could have known who it was. She says it into the dark, and from then on her
        “done” is worth something.`,
      bank: true,
    },
    {
      question: 'And when nobody needs you?',
      answer: `I used to go round asking, what can I do, what can I do, and Odile told me to stop
        being useful at people. So now I sit by someone. Sometimes they go, pass us that. Sometimes
        it’s an hour and nobody goes anything.`,
      codes: ['staying'],
      memo: `Sitting there had to be learnt as well. Go back to the field notes: who sits near whom
        before a job changes hands?`,
    },
  ],
}
