/*
 * Holds Len's side of the narrative example, eight questions with answers, codes and memos, in the
 * order in which he told them. That order is part of the material: the code start falls on the
 * first, third and eighth answers, and both his account and the findings build on these three
 * beginnings. The account cites the answers by position, as Len-1 to Len-8. The list therefore
 * can't be sorted by the calendar, or added to in the middle, without changing the evidence there.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'

/**
 * The fourth and sixth answers belong together though they stand apart. The fourth gives her
 * safety as the reason for the cutters, the sixth adds his hand, and the episode “The cutters”
 * cites both. Between them comes the carrying of the radiator, which Kezia tells from the other
 * side in her third answer. These three are the ones with bank set. Phrases from them are quoted
 * word for word in the notes, among them “Heavy beggar” and “She’ll not know that”, so a change of
 * wording here has to be followed there.
 */
export const len: ExampleInterview<Code> = {
  person: 'Len',
  answers: [
    {
      question: 'Begin wherever you like.',
      answer: `The depot, I suppose. They shut it on a Friday. I’d my tools in the boot till the
        Tuesday. I drove round with them. If anybody had broken down I’d have stopped, but they
        didn’t. They make them too well now.`,
      codes: ['start'],
      memo: `Four days of driving about with his tools, told as a remark on engines. Listen for what
        the tools do later.`,
    },
    {
      question: 'What came after the Tuesday?',
      answer: `I put a shed up. It had a window, and my wife could see me from the sink, and I could
        see her seeing. So if she looked up I’d pick something up. I got very good at picking things
        up.`,
      codes: ['eyes'],
      memo: `The shed is a stage with one seat. He is telling me about pretending to be busy, and he
        makes it funny in time for me not to ask.`,
    },
    {
      question: 'How does the wash-house come into it?',
      answer: `My mother did the sheets there. Mondays. You went in one end with a pram full, and
        you came out of the other end and it was clean. I’d not been inside since I was seven. So it
        wasn’t the mending, not at first. I wanted to see was the drain still there. It is. Whatever
        you drop goes to it.`,
      codes: ['start'],
      memo: `A second beginning, sixty-odd years before the first. I can’t tell whether the drain
        came back to him on that day or while he was talking to me.`,
    },
    {
      question: 'Was there ever a day when you nearly stopped?',
      answer: `February. A girl came in with a heater that wanted to burn her house down. And I’ll
        tell you this, I had the screwdriver out. She was blue. I thought, I can get that going. And
        it’d have seen her through to March, and then one night it’d have gone up with her in bed.
        So I got the cutters. I had to be quick, or I’d have done it.`,
      codes: ['other'],
      memo: `From across the table this is a man who refuses. From here he is running away from the
        repair that he can do.`,
      bank: true,
    },
    {
      question: 'What became of her?',
      answer: `Odile found her a radiator off the shelf, one that nobody had come back for. Oil.
        Heavy beggar. I took it down to the bus for her. It was coming down sideways, I’d my hood
        up. She’ll not know that, she was looking out for the bus. Then I went back in and swept a
        floor that didn’t want sweeping.`,
      codes: ['other', 'aside'],
      memo: `He gives the carrying as much room as the weather. “She’ll not know that” is true, and
        as far as I can tell he has never tried to change it.`,
      bank: true,
    },
    {
      question: 'You haven’t said anything about your hand.',
      answer: `That’s not part of it. That’s just now. You can put that it had started, by then.
        It’ll be why I was quick with the cutters. I’d not have wanted her to see me try.`,
      codes: ['aside', 'eyes'],
      memo: `It isn’t part of the story, and it changes the story. Now there are two reasons for the
        cutters, her safety and his hand, and he lets both stand.`,
      bank: true,
    },
    {
      question: 'How does it go on from here?',
      answer: `It doesn’t go on, it’s Saturdays. You want it to go somewhere. It goes to one
        o’clock, and then we sweep up.`,
      codes: ['end'],
      memo: `I asked for a future, and he heard me asking for a moral. He was right: keep my
        question in the extract.`,
    },
    {
      question: 'Is there anybody we have left out?',
      answer: `My wife. Put her in. She’s the one who said, go up there with the toaster. There was
        nothing wrong with the toaster. She’d had enough of me in that window.`,
      codes: ['start', 'eyes'],
      memo: `The third beginning comes last and belongs to somebody else. All the time that he was
        being looked at in the shed, she was looking at him.`,
    },
  ],
}
