/*
 * Holds one interview of the framework study: eight answers, each with the codes and the memo of
 * the passage that will be made of it. The text of an answer is used twice, first to write the
 * interview and then to find the passage in it, so both come from one string and agree in a newly
 * created study. In a study stored earlier, a changed answer no longer matches its turn, and
 * addPassages throws unless that turn already has a passage.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'
import { ASKED } from './questions'

/**
 * The chart cites these answers by position, “Kezia-1” to “Kezia-8”, each in exactly one cell, so
 * a new answer belongs at the end unless the chart is renumbered. The sixth and the eighth have
 * two codes; each still becomes a single passage that carries both code ids. Answers 2, 3 and 4 go
 * into the quote bank. The fifth is coded “wrong” although she says no, and the chart cites it
 * with the sixth in the cell that is left open. None is marked “uncertain” here, so the open
 * question shows in the chart and not in the flags of a passage.
 */
export const kezia: ExampleInterview<Code> = {
  person: 'Kezia',
  answers: [
    {
      question: ASKED.heard,
      answer: `There was a poster in the launderette with them little strips you tear off, with the
        number on. And every single strip was still there. So I thought, well, that’s going great. I
        thought it was a shop, to be honest. I thought you dropped it off.`,
      codes: ['door'],
      memo: `She comes in spite of the poster, and under a misunderstanding. Nothing before the door
        says that you stay with your thing.`,
    },
    {
      question: ASKED.arriving,
      answer: `Horrible. No, not horrible. Everyone’s sat down already and they all know whose mug
        is whose, and you’re stood there with a heater. If she’d said, how can I help you, I’d have
        gone. But Odile goes, what is it and what does it do? And I said, it’s a heater and it
        doesn’t.`,
      codes: ['door'],
      memo: `What kept her was a question that she could answer. “How can I help you” would have
        asked her to be somebody who needs help.`,
      bank: true,
    },
    {
      question: ASKED.cost,
      answer: `Sleep. I finish at six. I could be in bed by seven. So instead I’m in the caff at the
        bus station till ten with one tea, and by Sunday I’m a zombie. And everyone goes, it’s free,
        isn’t it lovely, it’s free. It’s the most expensive thing I do.`,
      codes: ['cost'],
      memo: `It is free for people who have slept. Ask the committee whether anybody who works
        nights has been asked.`,
      bank: true,
    },
    {
      question: ASKED.deciding,
      answer: `Me, supposedly. They go, what do you fancy doing? And I don’t know what I fancy, do
        I, I don’t know what there is. It’s like when a menu’s too long. I liked it when Len just
        went: you, lamp.`,
      codes: ['say'],
      memo: `Odile’s principle seen from below. Having a say is worth little until one knows what
        can be said, and two words from Len gave her more to decide about than the open question.`,
      bank: true,
    },
    {
      question: ASKED.wrong,
      answer: `No. They’re all lovely. Is this going to them? Like, what I say, do they read it?`,
      codes: ['wrong'],
      memo: `I told her who reads what. The answer after that was still no, and I can’t count it as
        one.`,
    },
    {
      question: ASKED.away,
      answer: `The photo thing. They did a board with all the helpers on it, and I said I’d rather
        not, and the woman goes, but it’s to say thank you. So I didn’t go for, what, three weeks.
        And when I went back there was a gap, in the photos, where I’d be. They’d left me a gap. I
        still don’t know if that was nice.`,
      codes: ['wrong', 'door'],
      memo: `A minute after telling me that nothing was ever wrong. She doesn’t call the thank-you
        wrong help: I do, and the gap is there for either of us to be mistaken about.`,
    },
    {
      question: ASKED.home,
      answer: `I carry a screwdriver. A little flat one, in my bag. I’ve never used it. But the
        landlord sent this locksmith, and I stood there and watched him, and I knew what he was
        doing. I didn’t say anything. But I knew, and I think he knew I knew.`,
      codes: ['home'],
      memo: `No repair is carried home. She could follow what the locksmith did, and that seems to
        be what the screwdriver is for.`,
    },
    {
      question: ASKED.change,
      answer: `One evening. Just one. It’s always people like me they say they want, and then it’s
        Saturday at ten.`,
      codes: ['cost', 'door'],
      memo: `The shortest recommendation, and the only one that would change who comes. “People like
        me” is the committee’s phrase; keep it out of the report.`,
    },
  ],
}
