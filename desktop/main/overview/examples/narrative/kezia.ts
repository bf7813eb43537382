/*
 * Holds Kezia's side of the narrative example: eight questions with her answers, the codes given
 * to each and the memo written beside it. There is no logic, but the place of an answer matters,
 * because her account cites the answers by position. Several memos read her against Len and so
 * depend on his interview too: the one on not looking relies on his remark that she was blue, and
 * the one on the ending takes up his “one o’clock”. The notes and the findings quote her in turn,
 * so her wording isn't free to change on its own.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'

/**
 * The third answer is referred to from several places. Its memo points to Len's fifth, the opening
 * text of the study asks for the two to be read together, and the comparison of the accounts rests
 * on the same walk. An answer inserted above it would make “third” wrong there and turn Kezia-3
 * into another passage. The fifth is coded as an aside while its memo records that it was first an
 * ending, so code and memo have to be changed together. The seventh has two codes: her mother's
 * version is told to somebody, and it offers a moral that she refuses.
 */
export const kezia: ExampleInterview<Code> = {
  person: 'Kezia',
  answers: [
    {
      question: 'Begin wherever you like.',
      answer: `Can it start with me being stupid? OK. So I’ve bought this heater off a lad at work,
        eight quid, and it smells. Like when you’ve left a plastic spoon on the hob. And I thought,
        well, that’s just what heat smells like. I had it on all week. I had it in bed with me,
        practically.`,
      codes: ['start'],
      memo: `She tells it against herself. Does she know how near it was? I didn’t ask, and I don’t
        think that I should be the one to tell her.`,
    },
    {
      question: 'And the morning itself?',
      answer: `So it’s packed up, and I’ve lugged it to this place, and there’s this old bloke and
        he doesn’t look at me. He looks at the heater. And he goes off, and I think, he’s getting a
        part. And he comes back with cutters. Snip. And he’s still not looking at me! And I thought,
        you’ve got central heating, you have.`,
      codes: ['other'],
      memo: `“Not looking” is told twice, as an insult. Len says that she was blue, so he had
        looked.`,
      bank: true,
    },
    {
      question: 'How did you get home?',
      answer: `With a radiator! The woman on the door found me one. And some man carried it down to
        the stop for me, and it’s sleeting, and he’s got it up on his shoulder, on my side, so
        basically I walked down the road with a radiator. I said cheers to it. I never saw his face.
        I turned round to say it again and he’d gone.`,
      codes: ['other'],
      memo: `“Some man.” Read this beside Len’s fifth answer. If it is one walk, then she has sat
        next to him for a year and a half without knowing it.`,
      bank: true,
    },
    {
      question: 'What was it like, having the radiator?',
      answer: `Warm. I hated it. It had this label on, “Waiting for owner”, and a date from about
        two years before. I used to say goodnight to the owner.`,
      codes: ['eyes'],
      memo: `The label is the only other person in the room. Is “I hated it” about the radiator, or
        about owing?`,
    },
    {
      question: 'Why did you take it back?',
      answer: `Because it was in the book! She’d put “lent”. If she’d put “given” I’d have sold it,
        I’m being honest, I’d have got forty quid for it. But you can’t sell lent. So it’s April and
        I’ve got this thing on the bus again. And nobody carried it this time, by the way.`,
      codes: ['aside'],
      memo: `I first coded this as an ending, and it is what makes the rest happen. The man with the
        radiator is back for a moment, as a complaint.`,
    },
    {
      question: 'And then you stayed.',
      answer: `I was going to put it down and go. I had my hand on the door. And the old bloke’s
        there with a lamp, and he goes, without looking up, hold that. So I held it. I’ve thought
        about this. If he’d said, would you like to help, I’d have been on that bus.`,
      codes: ['other'],
      memo: `He doesn’t look at her again, and this time it is what keeps her. The same manner is
        the insult of February and the invitation of April.`,
    },
    {
      question: 'Some people would tell this as a story about a fresh start.',
      answer: `My mum does. In my mum’s one there’s this kind old man who takes me under his wing.
        And I go, Mum, there wasn’t a kind old man. There was a man with cutters. And she goes,
        well, that’s how I tell it.`,
      codes: ['eyes', 'end'],
      memo: `She defends what happened against a prettier version. On the evidence of the other
        interview the prettier version has a point, and she is the only one who can’t know it.`,
      bank: true,
    },
    {
      question: 'Where does yours end?',
      answer: `It doesn’t, I’m there Saturday. I suppose it ends if whoever’s radiator it is comes
        back for it. They never have. It’s on the shelf. I dust it.`,
      codes: ['end'],
      memo: `No ending again. Len’s “one o’clock” is a refusal; hers sounds more like a job.`,
    },
  ],
}
