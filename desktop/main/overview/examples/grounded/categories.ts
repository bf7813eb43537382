/*
 * The analysis laid over the grounded interviews, in three layers that refer to one another by
 * string. Categories gather codes and point to passages as evidence; comparisons set two passages,
 * or two categories, against each other; relations draw labelled links from one category to
 * another. The keys of the categories are what the other two layers use, and grounded.ts takes all
 * three into the study and builds a readable page from the first and the last. Passages are cited
 * as a person and a place in that person’s answers, counted from one.
 */
import type { ExampleCategory, ExampleComparison } from '../ExampleStudy'

/**
 * The order of the entries matters: Object.values in grounded.ts turns them into table rows in the
 * order written, cover first and keep last. Each of the seven codes sits under exactly one
 * category. Evidence depends on position: Len-2 is the second of Len’s answers, the one about the
 * glasses, so an answer put in before it would leave the reference pointing at the soldering.
 * Because the record is keyed by plain string, a misspelt category key elsewhere still passes the
 * type checker. A blank line inside a memo or a piece of writing parts two paragraphs.
 */
export const categories: Record<string, ExampleCategory> = {
  cover: {
    name: 'Covering the handover',
    definition: `Work moves from one person to another under a reason that isn’t the reason, so that
      nobody has to be seen giving it up or being given it.`,
    properties: `Who supplies the reason. Whom it protects. Whether the others see through it, and
      what they do then.`,
    dimensions: `From a word at the table (the glasses) to a habit that nobody hears (a slow walk).
      From believed, through seen and accepted, to kept up together for years.`,
    memo: `It began as “white lies”, and that was a judgement. Nobody is deceived by glasses on a
      head. What both accept isn’t the reason but the offer not to have another one.

      I haven’t met a cover that failed. I should want to.`,
    writing: `At this workshop work is rarely given and rarely taken. It is found to have moved. Len
      has not got his glasses; they are on his head. Odile walks slowly with a watch in her hand,
      and by the time she arrives somebody else is free. Each has a reason to offer, should anybody
      ask, and nobody does.

      The reasons aren’t meant to convince. Kezia sees the glasses, Len sees her see them, and the
      radio is hers. A better excuse would have done worse, since she might have believed it.`,
    codes: ['excusing', 'steering'],
    evidence: ['Kezia-1', 'Len-2', 'Odile-1'],
  },
  words: {
    name: 'Finding words for it',
    definition: 'Saying what was only ever done, beside the person who is doing it now.',
    properties:
      'What can be said. Who notices that something is missing. How long there is to find it.',
    dimensions: `From “now, there” to a breath that has no word. From found in time to gone with
      the bus.`,
    memo: `Len’s lad with the laptop turned this category round. I had it as a way of teaching. It
      is also a way of saving something, by a man who has once been too late.`,
    writing: `To hand on a movement, one has to find out that one makes it. Len learns from Kezia’s
      question that he breathes out when the iron touches down, and he is not holding the iron. At
      the depot nobody had the time to ask him twice what he was listening for, and so it went.

      Not all of it wants words. Odile can teach her columns in ten minutes, and can’t say why
      “toaster” is the right entry for something that isn’t only a toaster. For that, somebody would
      have to sit beside her for a while.`,
    codes: ['wording', 'staying'],
    evidence: ['Len-3', 'Len-6'],
  },
  answer: {
    name: 'Becoming answerable',
    definition: 'The point at which a job is one’s own, because its mistakes are.',
    properties: 'Whether a mistake can be traced. Whether it is claimed or returned.',
    dimensions: 'From joints that nobody needs to a building in the dark.',
    memo: `Skill doesn’t seem to settle whose work it is. Kezia’s joints were lovely for a whole
      winter and the soldering became hers in the dark, with one sentence.`,
    writing: `Kezia practised for a winter on radios that could not get any deader. What made the
      work hers was a lamp that put out every light in the building, and three words that she need
      not have said. Odile gives the same chance to others by sending what comes back to the hands
      that it came from.`,
    codes: ['practising', 'owning'],
    evidence: ['Kezia-5'],
  },
  keep: {
    name: 'Keeping something back',
    definition: 'Holding on to one piece of work after the rest has gone.',
    properties: 'What is kept. What it is kept for. Whether it is admitted.',
    dimensions: 'From a secret (checking plugs) to a right that everybody knows (the last look).',
    memo: `I wanted to call this resistance. But Len’s torch is a gift to whoever is soldering, and
      his glance at the mains keeps people alive. What is kept back may be what makes it possible to
      let go of the rest.`,
    writing: `Everybody here has kept something. Kezia checks plugs that a little light would check
      for her. Len holds the torch, and looks, last of all, at whatever could kill. These aren’t
      remains. They are the places from which the others can be watched doing what one used to do.`,
    codes: ['keeping'],
    evidence: ['Len-4', 'Kezia-4'],
  },
}

/**
 * An entry takes one of two shapes. Five of them name two passages in between and one category;
 * the last names two categories and no passages. The passages needn’t be among the evidence of
 * their category: Kezia-3 is compared under cover, though cover cites only Kezia-1 from her. The
 * welcome text in grounded.ts says that there are six and quotes the first title, so adding an
 * entry, or renaming that one, means changing the text as well. Being readonly stops a change
 * through the type, not at run time.
 */
export const comparisons: readonly ExampleComparison[] = [
  {
    between: ['Kezia-1', 'Len-2'],
    category: 'cover',
    title: 'The glasses, from both sides',
    memo: `She tells it as a comedy with the glasses on his head. He tells it in a few short
      sentences and comes back to the glasses at the end. For her the cover has become a story; for
      him it is still a cover. So the same reason can be in use at one end and finished at the
      other.`,
    question: 'What would happen to the work if one of them told the story at the table?',
  },
  {
    between: ['Kezia-1', 'Kezia-3'],
    category: 'cover',
    title: 'The same trick, one chair further down',
    memo: `No glasses, then mucky hands. The form is handed on whole and the direction is turned
      round: Len covers what he can no longer do, and Kezia what the boy can’t do yet. In both, the
      other person is asked for a favour.`,
    question: 'Is asking for help the form that all of these take?',
  },
  {
    between: ['Len-2', 'Odile-1'],
    category: 'cover',
    title: 'A reason and a slow walk',
    memo: `Len needs a reason because he is sitting there. Odile needs none, as nothing seems to
      happen. Hers is the safer cover and it leaves him nothing to do: he can give the soldering
      away, but the watches are kept from him.`,
    question: 'When does covering for somebody begin to take work from them?',
  },
  {
    between: ['Len-3', 'Len-6'],
    category: 'words',
    title: 'What are you listening for?',
    memo: `Twice somebody younger asks him what he is doing. At the depot he has no answer and the
      work is gone. Thirty-eight years of breathing out get their answer, because Kezia has all
      morning and no laptop. The difference isn’t in Len.`,
    question: 'Who has the time to ask a second time?',
  },
  {
    between: ['Kezia-5', 'Odile-6'],
    category: 'answer',
    title: 'Claimed, and sent back',
    memo: `Kezia claims a fault that nobody could trace. Odile traces them, and sends them home. One
      is a decision and the other a procedure, and both end with a person who knows what it was.`,
    question: 'Has anybody stopped coming after “Returned”?',
  },
  {
    categories: ['cover', 'keep'],
    title: 'What goes, and what stays',
    memo: `Put side by side, they look like one movement. The larger the thing that is handed over
      without a word, the more plainly something small is kept: everybody knows that Len looks at
      the mains. Perhaps the open keeping pays for the covered giving.`,
    question: 'Is there somebody who handed everything over, and are they still coming?',
  },
]

/**
 * Each link has a direction and is read as a sentence, from, then label, then to, so the label
 * must be a phrase that fits between two category names. Swapping the ends changes the claim: keep
 * sets the limit of cover, and not the other way about. Both ends are keys of the categories, and
 * grounded.ts looks up the names when it writes the list. The second memo speaks of three links, a
 * number to be changed by hand if one is added or dropped.
 */
export const relations = [
  {
    from: 'cover',
    to: 'answer',
    label: 'makes room for',
    memo: 'The cover gets the work into new hands. It doesn’t yet make it theirs.',
  },
  {
    from: 'words',
    to: 'answer',
    label: 'comes before',
    memo: `One can only answer for what one has been able to ask about. The weakest of the three
      links: Kezia’s first joint came before any words.`,
  },
  {
    from: 'keep',
    to: 'cover',
    label: 'sets the limit of',
    memo: 'Nobody covers the last look. It is the one job that is spoken of by name.',
  },
]
