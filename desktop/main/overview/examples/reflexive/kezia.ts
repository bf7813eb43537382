/*
 * Holds one of the three interviews as plain data: eight answers, each joined to its question
 * through ASKED, with the codes given to it and the memo written about it. Nothing runs here
 * beyond building the object, which reflexive.ts puts last in its list of interviews. The answers
 * stand in the order of ASKED, and themes.ts points at two of them as Kezia-2 and Kezia-4, numbers
 * that agree with their places counted from one. Sleeping on the coats is the second answer and
 * Len sitting on his hands the fourth, so an answer inserted above them would leave those labels
 * beside a different passage.
 */
import type { ExampleInterview } from '../ExampleStudy'
import type { Code } from './codes'
import { ASKED } from './questions'

/**
 * All eight codes occur here, and no answer is left without one: the first and the fourth carry
 * two each, so eight answers hold ten codes. bank is set on the first, second, fourth and sixth
 * answers and left out elsewhere rather than set to false. Other texts lean on the wording: the
 * diary in reflexive.ts quotes the lamp that works from the last answer, the second theme alludes
 * to the February of the first, and the memo on the phone refers to the coffee mill in odile.ts.
 * Change a phrase here and those have to be read again.
 */
export const kezia: ExampleInterview<Code> = {
  person: 'Kezia',
  answers: [
    {
      question: ASKED.first,
      answer: `A fan heater. It was February and my room’s got one radiator and the radiator’s
        basically ornamental. So I’ve carried this heater across town on the bus, on my lap, like a
        cat, and this old man looks at it for about a second and goes, not that one, and cuts the
        plug off. Cuts it off! I’d been awake nineteen hours. I said a word. And then this woman at
        the door goes, do you take sugar, and writes it down. Not the sugar. The heater.`,
      codes: ['pass', 'straight'],
      memo: `The heater gets her in and is destroyed within a minute, and she is asked about sugar.
        What she came back for can’t have been the repair, because there wasn’t one.`,
      bank: true,
    },
    {
      question: ASKED.saturday,
      answer: `I’d come off nights, so I wasn’t what you’d call sharp. I did a lamp. Well, I did the
        plug of a lamp. Then I went and sat by the sewing machines, because it’s warm there, and I
        fell asleep on the coats, and nobody woke me up, they sort of worked round me. Somebody’d
        put a cushion under my head. It was one of the ones waiting to be mended. It still had its
        label on.`,
      codes: ['beside'],
      memo: `Asleep is the least useful a person can be in a workshop, and nobody moves her. The
        cushion has a label and a place in the queue; for an hour, so has she.`,
      bank: true,
    },
    {
      question: ASKED.beyond,
      answer: `Apart from my heater? There was a man with one of them digital photo frames, and it
        had his pictures in it and they weren’t anywhere else. And they tried, like, four of them
        tried, the whole table went quiet. And it was gone. And he went round and shook everybody’s
        hand, every single one of them, and I thought, I’d have screamed. Only I didn’t scream, did
        I, about the heater. I swore. It’s different.`,
      codes: ['straight'],
      memo: `I first had this under “Side by side”, for the table that went quiet. But she is
        telling me about ways to answer a no: his handshakes, her swearing.`,
    },
    {
      question: ASKED.shown,
      answer: `He doesn’t touch it. That’s the thing with Len. He sits on his hands, he actually
        sits on them. And he goes, towards the window, bit more, bit more, and you’re thinking, just
        do it, mate, it’d take you two seconds. And then it works and it was you. Which is so
        annoying, because you can’t even say thank you. What for? You did it.`,
      codes: ['hands', 'square'],
      memo: `Help that leaves nothing to be thankful for annoys her, and she keeps coming back for
        it. She takes his sitting on his hands for a way of teaching; I know about the hospital, and
        both may be true.`,
      bank: true,
    },
    {
      question: ASKED.called,
      answer: `I don’t really say. My flatmate thinks I’ve got a boyfriend. Because where else do
        you go on a Saturday morning, straight from work, stinking of bread? If I told her I go and
        do lamps with some pensioners she’d think I was, I don’t know. Lonely. Or good. I’m not
        being good.`,
      codes: ['unnamed'],
      memo: `A boyfriend is the less embarrassing story. Lonely and good are the two readings that I
        had ready for her myself.`,
    },
    {
      question: ASKED.away,
      answer: `Nothing happens, it’s not school. No, what happens is, the week after, Odile’s
        already got your name down. In pencil. So you walk in and you’re sort of there already. And
        I thought, that’s a bit much. And then one time I’d missed two and I came in and it wasn’t
        there, the pencil, and I was gutted. She just hadn’t got to it yet.`,
      codes: ['expected'],
      memo: `“A bit much” until it is missing. Belonging shows here as a disappointment over a
        pencil mark, and it lasts until Odile has finished her tea.`,
      bank: true,
    },
    {
      question: ASKED.home,
      answer: `My phone. The screen’s been cracked since for ever, and there’s a lad there does
        phones, he keeps looking at it. But you can’t leave things, that’s the rule, you’ve got to
        sit there with it. So that’s an hour with no phone. What would I do with my face?`,
      codes: ['left'],
      memo: `A joke with a price in it, an hour without a screen. That isn’t Odile’s reason for the
        mill, so if the code stays, its definition has to allow for two.`,
    },
    {
      question: ASKED.unasked,
      answer: `If it changed my life. They had a woman round from the council with a camera, and she
        wanted me holding a screwdriver and looking, like, uplifted. And I said, I work nights, this
        is my face. It hasn’t changed my life. It’s a Saturday. I’ve got a lamp that works. But if
        you write that down it’ll sound sad, and it’s not, it’s not sad.`,
      codes: ['unnamed'],
      memo: `She can hear how the sentence will look on paper and corrects my report before I write
        it. The themes have to be able to say “It’s a Saturday” without making it small.`,
    },
  ],
}
