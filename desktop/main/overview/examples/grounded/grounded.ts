/*
 * Gathers interviews, codes and analysis into one study object, and adds the writing that
 * surrounds them: the welcome, the notes, the diary, the sampling memo and the findings. Most of
 * it is fixed text. The exception is the second note, whose table and list of links are built from
 * the categories and relations while the module loads, so that the page follows the data without
 * being retyped. The rest of the prose repeats counts, titles and names by hand, and has to be
 * kept in step with what it describes.
 */
import type { ExampleStudy } from '../ExampleStudy'
import { table } from '../table'
import { categories, comparisons, relations } from './categories'
import { codes } from './codes'
import { kezia } from './kezia'
import { len } from './len'
import { odile } from './odile'

/**
 * Turns a category key into the name that a reader sees, so cover becomes “Covering the handover”.
 * The record accepts any string as a key, hence the guard: an unknown key gives an empty name
 * where reading it directly would throw and stop the module from loading. The price is that a
 * mistyped key in relations shows up only as a gap between the asterisks. It has to stand above
 * the study, because the second note calls it while the object is being built, and a const can’t
 * be used before its own line has run.
 */
const nameOf = (category: string) => categories[category]?.name ?? ''

/**
 * Note titles double as link targets: the double brackets in the welcome and in the third note
 * repeat them letter for letter, so a title is changed in every place at once. The interviews
 * stand in the order that the welcome tells people to read them. Note text begins at the left
 * margin because a template keeps its indentation, and Markdown can take deep indentation for
 * code. In the second note the first relation becomes “**Covering the handover** makes room for
 * **Becoming answerable**”, followed by its memo. Missing properties or dimensions give an empty
 * cell, not the word undefined.
 */
export const grounded: ExampleStudy = {
  method: 'grounded_theory',
  name: 'Constructivist grounded theory',
  context: {
    research_question:
      'How does work pass from one person to another at a community repair workshop?',
    study_aims: `To build a modest theory of how jobs change hands among people who are not paid,
      not appointed and not taught. To let each interview decide whom to ask next.`,
    target_outputs:
      'An article about handing over, and a shorter piece for people who run workshops.',
    epistemology: `Constructivist. The categories are made from what people told me and from what I
      could hear, and another listener would have built others. They should still be good enough to
      be argued with.`,
    positionality: `My father ran a workshop and found it hard to let anybody near the lathe. I
      notice hands. I also notice when I would like an old man to be wiser than he says he is.`,
  },
  interviews: [kezia, len, odile],
  codes,
  start: {
    explore: `- **Read and code**: three interviews with questions of their own. Read them in the
  order in which they were held: Kezia, Len, Odile. Each was chosen because of the one before.
- **Develop categories**: four categories with their properties and dimensions, as cards or on the
  map.
- **Compare**: six comparisons. Begin with “The glasses, from both sides”.
- **Memos**: all of that writing in one place, with the memo on whom to ask next.
- **Write and export**: the account so far.
- [[01 Whom to ask next]], [[02 Categories and their links]] and [[03 What I took out]]: the same
  thinking as readable pages.

Left for you: three passages are marked as uncertain, and each could change the category “Covering
  the handover”. Compare two of them. Then read the sampling memo and decide whom you would ask.`,
    orientation: `Charmaz, K., & Thornberg, R. (2021). The pursuit of quality in grounded theory.
  *Qualitative Research in Psychology*, 18(3), 305–327.
  [doi.org/10.1080/14780887.2020.1780357](https://doi.org/10.1080/14780887.2020.1780357)

The comparisons were written in advance and stop early. Three interviews don’t saturate anything,
  and the account says where it is thin.`,
  },
  notes: [
    {
      title: '01 Whom to ask next',
      text: `# Whom to ask next

**Kezia first**, since she had come as a visitor and stayed to mend. I asked about repairs. She told
  me about a pair of glasses, and the study changed its subject.

**Then Len**, to hear the other side of the radio. I did not mention the glasses. He did.

**Then Odile.** I had sat beside Len for two Saturdays and had not seen him given a watch. Work
  doesn’t walk round people by itself. I looked for whoever was carrying it.

**Next**, if this were going on:

- the lad who does phones, and who is said never to let anybody near them;
- a place where handing over is announced, with a date and a cake;
- somebody for whom a cover was blown.

The last would be worth the other two.

#sampling`,
    },
    {
      title: '02 Categories and their links',
      text: `# Categories and their links

${table(
  ['Category', 'Properties', 'Dimensions'],
  Object.values(categories).map(({ name, properties = '', dimensions = '' }) => [
    name,
    properties,
    dimensions,
  ]),
)}

## How they hang together

${relations.map(({ from, label, to, memo }) => `- **${nameOf(from)}** ${label} **${nameOf(to)}**. ${memo}`).join('\n')}

#categories`,
    },
    {
      title: '03 What I took out',
      text: `# What I took out

**“White lies.”** A code for one afternoon. It put me above the table, looking down at people who
  were being kind. “Giving another reason” says what is done, and leaves open whether anybody is
  fooled.

**“Teaching.”** Nobody at the workshop says that they teach. The word made me look for lessons, and
  I missed that Len was learning: that he breathes out, that somebody would ask why, that a torch
  takes two hands.

**“Decline.”** I had written it beside Len’s fourth answer. He says that he holds the torch with
  both hands. That is all he says. I have taken the word out of the codes, and I leave this note
  here, because it hasn’t gone out of my head.

See also [[02 Categories and their links]].

#reflexivity`,
    },
  ],
  diary: [
    {
      title: 'Fictional reflection: Keeping my face still',
      person: 'Len',
      text: `Len said “the glasses”, and I nodded as if I had never heard of them. I was covering
        the handover myself, an hour after making a category of it.

        I can’t use Kezia’s story to correct his. I can’t pretend either that I asked him in
        innocence. It belongs in the account that I knew, and that he may have known that I did.`,
    },
    {
      title: 'Fictional reflection: The lathe',
      text: `The category about keeping something back came quickly, complete with its properties,
        and I was pleased with it. On the way home I saw that it was my father at the lathe.

        It may still be right. But I wrote it before I had compared anything, and the plugs and the
        torch were added later, as witnesses. I have marked it to be taken apart.`,
    },
  ],
  orientation: {
    approach: `Constructivist grounded theory: coding for actions, comparing as I go, writing memos
      before I am sure. Later questions follow from earlier answers.`,
    unit: '',
    context: `One workshop, Saturday mornings, nobody paid. People sit at one long table, so that
      most of what happens is seen by somebody.`,
  },
  categories,
  comparisons,
  relations,
  map: [
    ['answer', 'cover'],
    ['words', 'keep'],
  ],
  sampling: `All three stayed, and all three are kind about the others. The theory so far is a
    theory of covers that hold. What it needs is one that didn’t: somebody who was told to their
    face that the work was no longer theirs, or who saw the glasses and said so. I would look among
    those who left.

    Second, a place with job titles. If work there moves in the same way, under the titles, then it
    isn’t the lack of rules that does it.`,
  findings: `Work changes hands at this workshop without being handed over. Somebody hasn’t got his
    glasses, or has mucky hands, or walks slowly across a room; and the person who does the job from
    now on has only done a favour. I call this covering the handover. It spares the one who gives
    from being seen to lose something, and the one who takes from being seen to take it.

    A cover moves the work and doesn’t settle whose it is. That happens later, when something goes
    wrong and somebody says, “That was me.” In between, one person looks for words for what his
    hands did, and another has the time to ask twice.

    The account rests on three people who like each other. It has nothing yet to say about a cover
    that fails.`,
}
