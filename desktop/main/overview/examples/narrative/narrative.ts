/*
 * Puts the narrative example together as one study: the research context, two interviews with
 * their codes, notes and diary, an account for each person, one comparison and the findings. The
 * interviews and the accounts are both exported as len and kezia, so the accounts come in as a
 * namespace and the names don't clash. The object is built once, when the module is loaded, and
 * the episode tables of the first note are made from the accounts at that moment. loadAnalytic
 * reads the finished study and, because its method is narrative, takes the accounts and the
 * comparison from it.
 */
import type { ExampleAccount, ExampleStudy } from '../ExampleStudy'
import { table } from '../table'
import * as accounts from './accounts'
import { codes } from './codes'
import { kezia } from './kezia'
import { len } from './len'

/**
 * Numbers the episodes by their place in the list, which is the order of telling, and puts the
 * time of the story beside it so that the two orders can be compared. A row number isn't an answer
 * number: Len's sixth row is “One o’clock”, which rests on his seventh answer, because the fourth
 * row already covers two. Since the tables come from the accounts, a changed episode shows up in
 * the note by itself. As a const this has to stand above narrative, which calls it while being
 * built; further down, loading the module would throw.
 */
const sequence = ({ episodes }: ExampleAccount) =>
  table(
    ['', 'Episode', 'When it is set'],
    episodes.map(({ name, when }, index) => [index + 1, name, when]),
  )

/**
 * Several names are written more than once and have to agree. The keys of accounts, the names in
 * between and person in the interviews must match, because the loader finds transcript and account
 * by the same name; the first name in between becomes the left side. The opening text links to the
 * notes by title and quotes the comparison's title and the episode “The cutters”, so renaming one
 * of these means changing that text too. Headings and list marks in the notes stand at the margin,
 * since indentation would become part of the string.
 */
export const narrative: ExampleStudy = {
  method: 'narrative',
  name: 'Narrative analysis',
  context: {
    research_question: 'How do two people tell the way they came to belong to a repair workshop?',
    study_aims: `To keep each telling whole: where it begins, what it passes over, whom it is told
      to. To set two accounts side by side without making one of them the correction of the other.`,
    target_outputs: 'Two short portraits and an essay on the morning that they share.',
    epistemology: `Narrative and interpretative. An account isn’t a record of what happened. It is
      something that a person does with what happened, in front of somebody.`,
    positionality: `I am a listener who likes a turning point, and I asked for one. Both of them
      noticed. I heard Len first, so that I listened to Kezia knowing more about her February than
      she does.`,
  },
  interviews: [len, kezia],
  codes,
  start: {
    explore: `- **Read the account**: two interviews. Read each in one go before looking at the
  marks.
- **Accounts and episodes**: one account for each person, as a sequence of episodes in the order in
  which they were told.
- **Interpret accounts**: the reading of each account, and one comparison, “A hundred yards in the
  sleet”.
- **Write and export**: the essay as far as it goes.
- [[01 Two sequences]], [[02 How they tell it]] and [[03 What only I know]]: notes for the essay,
  and the question that stopped it.

Left for you: Len’s “The cutters” joins two answers that he kept apart. Take it apart again and see
  what becomes of the account. Then read Len’s fifth answer beside Kezia’s third.`,
    orientation: `Polkinghorne, D. E. (1995). Narrative configuration in qualitative analysis.
  *International Journal of Qualitative Studies in Education*, 8(1), 5–23.
  [doi.org/10.1080/0951839950080103](https://doi.org/10.1080/0951839950080103)

The interpretations were written in advance, and they arrange. Another reader might have begun with
  the toaster. What should be done with the thing that only the researcher knows is left open.`,
  },
  notes: [
    {
      title: '01 Two sequences',
      text: `# Two sequences

In the order in which they were told. The third column shows how far that is from the order of the
  calendar.

## Len

${sequence(accounts.len)}

## Kezia

${sequence(accounts.kezia)}

Kezia goes straight ahead and digresses into jokes. Len keeps going back for another beginning, and
  the one that set it all off comes at the end, when I have stopped asking about him.

#sequence`,
    },
    {
      title: '02 How they tell it',
      text: `# How they tell it

**Who speaks.** Kezia does the voices. Her Len says “hold that”, her Odile writes “lent”, her mother
  says “that’s how I tell it”. Len reports hardly anybody. In his account people do things, and his
  wife has the only line.

**Who looks.** Both stories are full of eyes. Len picks things up when his wife looks out of the
  window. Kezia says goodnight to an owner who isn’t there. He remembers that she was blue; she
  remembers that he wouldn’t look.

**What is small.** “Heavy beggar.” “By the way.” “That’s not part of it.” I have learnt to slow down
  at these. Whatever either of them calls beside the point has turned out to be near it.

#voice`,
    },
    {
      title: '03 What only I know',
      text: `# What only I know

Len carried a radiator down to the bus in the sleet, with his hood up. Kezia was walked to the bus
  in the sleet by a man whose face was behind a radiator.

I can’t be certain that this is one walk. There may have been two men with hoods. But there was one
  shelf, and one radiator on it.

She says that there wasn’t a kind old man. He says that she’ll not know. They have sat at the same
  table on most Saturdays since.

**If I say nothing**, I publish an essay in which they can read it.

**If I tell her**, I take from him something that he has looked after by not saying it, and I hand
  her a debt. She is careful about the difference between lent and given.

**If I ask him**, he has told me already: “She’ll not know that.” I could hear it as regret. I could
  also hear it as an instruction.

For now the essay leaves out the weather.

#ethics`,
    },
  ],
  diary: [
    {
      title: 'Fictional reflection: I asked for a turning point',
      person: 'Len',
      text: `“You want it to go somewhere.” I did. I had the question ready about how it goes on,
        and he handed it back to me with a broom.

        What I keep from this interview is the order. What his wife had to do with it came only when
        I asked for a person; as long as I asked about events I got tools.`,
    },
    {
      title: 'Fictional reflection: The pleasure of the fit',
      text: `When Kezia came to the man with the radiator I stopped writing. I think that she took
        it for tiredness.

        It was delight, and I distrust it. Two stories closed over each other like a lid, and I was
        the only person in the world who had heard the click. That is a reason to go slowly. People
        aren’t there to complete each other’s stories for me.`,
    },
  ],
  orientation: {
    approach: `Each account is kept whole and read for its sequence, its voice and its audience
      before it is compared. Episodes are my cuts, in the teller’s order.`,
    unit: '',
    context: `Two people who sit at the same table on Saturdays, interviewed three weeks apart.
      Neither has read the other’s account.`,
  },
  accounts: { Len: accounts.len, Kezia: accounts.kezia },
  accountComparison: {
    between: ['Len', 'Kezia'],
    title: 'A hundred yards in the sleet',
    memo: `Both accounts contain a walk to a bus stop with an oil radiator. In hers a stranger
      carries it, and she never sees his face. In his he carries it, and she was looking out for the
      bus.

      It would be easy to say that his account supplies what is missing from hers. But hers isn’t
      missing anything. It is the story of somebody who was lent a thing and took it back, and it
      works because there was no kind old man. His works because she doesn’t know. Each needs the
      other’s gap.`,
    question: 'What would I owe them, if they were real and this were to be printed?',
  },
  findings: `Two people tell how they came to a Saturday workshop, and neither tells it as a story
    about mending. Len goes back three times for a beginning, from a depot to a drain to a toaster,
    and gives away the credit at each step. Kezia’s account goes straight ahead, from a heater to a
    radiator to a lamp, and takes care that nobody gets too much of it.

    They share a February morning. For her it is the day on which a man wouldn’t look at her. For
    him it is the day on which he could not afford to. The same gesture, cutting off a plug, is an
    insult in one account and a narrow escape in the other, and I see no need to settle which it
    was.

    Belonging, in both, begins with something that isn’t said. “Hold that” is as near as either of
    them comes to a welcome, and both of them remember who was holding what.`,
}
