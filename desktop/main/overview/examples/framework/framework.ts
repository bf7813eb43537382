/*
 * Assembles the worked framework analysis from its codes, categories, chart and three interviews,
 * and adds the context, notes, diary and findings. Two of the notes contain tables that are
 * computed from the categories and the chart while the module loads, so they follow a change in
 * that data. The prose around them is written by hand and doesn’t. It is all plain data:
 * createStudy does the storing, and examplePack passes the object through joinLines first, tables
 * included.
 */
import type { ExampleStudy } from '../ExampleStudy'
import { table } from '../table'
import { categories } from './categories'
import { chart } from './chart'
import { codes } from './codes'
import { kezia } from './kezia'
import { len } from './len'
import { odile } from './odile'

/**
 * Drops the category that has no cells yet, so that the chart note has five rows and not a sixth
 * that is blank. The entries keep their key, because the chart is filed by it. The note turns the
 * chart round: the heading is an empty corner followed by Len, Odile and Kezia, and each row is a
 * category in bold followed by three summaries. Headings and cells are both read from the chart,
 * so they stay in the same order. A cell missing for one person would come out empty. Once “back”
 * is charted, this filter would still hide it.
 */
const charted = Object.entries(categories).filter(([key]) => key !== 'back')

/**
 * Several texts here depend on data elsewhere. The counts in “explore” (six categories, five
 * codes, two cells without a passage) have to be changed by hand with the categories, codes and
 * chart. Names in double brackets repeat the titles of the notes below, so a new title needs its
 * references changed too. The first diary entry names Kezia and is linked to her interview, while
 * the second stands alone; being the last, it receives the hint for newcomers. The order of the
 * interviews decides their colours. A category whose code isn’t among the codes would fail while
 * the first note is built.
 */
export const framework: ExampleStudy = {
  method: 'framework',
  name: 'Framework analysis',
  context: {
    research_question: `What helps people to take part in a community repair workshop, and what
      makes it harder for them?`,
    study_aims: `To give the people who run the workshop something that they can act on by the
      autumn, in their own order: the door, the morning, the way home. To show where three people
      agree, and where one of them stands alone.`,
    target_outputs: `Two pages with recommendations, the chart as an appendix, and half an hour with
      the committee.`,
    epistemology: `Pragmatic and broadly realist. There is a step, and people trip on it. What an
      experience was like is taken as each person tells it.`,
    positionality: `The committee asked for this study and will read it, and everybody I spoke to
      knows that. I took notes at two Saturdays first and was given a mug, which I have declared.`,
  },
  interviews: [len, odile, kezia],
  codes,
  start: {
    explore: `- **Read and code**: three interviews, each with the same eight questions, and five
  codes that were fixed before the second reading.
- **Build framework**: six categories. The fifth, “Being asked back”, is new.
- **Chart and compare**: one row for each person. Read along a row to hear somebody, and down a
  column to compare. Two cells say why they hold no passage.
- **Write and export**: the account across cases, with its recommendations.
- [[01 The framework]], [[02 The chart]] and [[03 Beyond the chart]]: the same as readable pages,
  and an argument with them.

Left for you: “Being asked back” has no cell yet. Kezia’s photograph and Len’s end of the table may
  be good places to begin. One cell, Kezia’s under “Help that was the wrong help”, is charted and
  not reviewed: decide whether you agree with it.`,
    orientation: `Gale, N. K., Heath, G., Cameron, E., Rashid, S., & Redwood, S. (2013). Using the
  framework method for the analysis of qualitative data in multi-disciplinary health research. *BMC
  Medical Research Methodology*, 13, 117.
  [doi.org/10.1186/1471-2288-13-117](https://doi.org/10.1186/1471-2288-13-117)

The summaries were written in advance by one person. In a team, two would chart the same interview
  first and talk about the cells that differ. Some cells are arguable, and one is left open for
  that.`,
  },
  notes: [
    {
      title: '01 The framework',
      text: `# The framework

${table(
  ['Category', 'What belongs there', 'From the code'],
  Object.values(categories).map(({ name, definition, code }) => [
    name,
    definition,
    codes[code as keyof typeof codes].name,
  ]),
)}

## How it changed

The first draft had “Barriers” and “Enablers”. It sorted the passages in ten minutes and told me
  nothing, because the same step was both: it tripped Len, and showed him what sort of people they
  were. So the categories now follow a Saturday from the door to the way home, and whether something
  helped is said in the cell.

“Being asked back” came last. It shares its code with the door, and whether it needs one of its own
  is a question for whoever charts it.

#framework`,
    },
    {
      title: '02 The chart',
      text: `# The chart

As it stood when the account was written. The living one is under **Chart and compare**.

${table(
  ['', ...Object.keys(chart)],
  charted.map(([key, { name }]) => [
    `**${name}**`,
    ...Object.values(chart).map((row) => row[key]?.summary ?? ''),
  ]),
)}

#framework #chart`,
    },
    {
      title: '03 Beyond the chart',
      text: `# Beyond the chart

Charting makes everybody the same size. Three things have gone missing on the way, and I want them
  near when I write.

- **Who is joking.** “They bought a banner” is charted as a recommendation about light. It is also
  the funniest thing that anybody said about the committee, and the committee will read this.
- **What is said to whom.** Kezia asked whether they would see her answers. I told her who reads
  what, and then she told me about the photographs. In the chart both stand in one cell, and the
  question between them is gone.
- **Who isn’t a row.** Len’s wife has the Saturday to herself. The woman with the music box has her
  perfect music box. Neither was asked.

For the committee I would begin with the handrail. It is cheap, it was asked for, and it would show
  that somebody reads to the end.

See also [[02 The chart]].

#reflexivity`,
    },
  ],
  diary: [
    {
      title: 'Fictional reflection: Whose no was that?',
      person: 'Kezia',
      text: `I asked Kezia whether help had ever been the wrong help, and she asked who would be
        reading it. I had explained that at the beginning, with the form, in the voice in which one
        explains forms.

        She was right to ask. The committee ordered this. I have taken out nothing that she said,
        and I rang her about the photographs before charting them. She said, put it in, but say they
        were nice about it. They were nice about it.`,
    },
    {
      title: 'Fictional reflection: The comfort of a full cell',
      text: `Thirteen cells were done by Thursday, and I caught myself wanting to fill the two for
        Odile that had nothing in them. There is always a passage that would do. Writing “not
        discussed”, and why, took longer than any summary, and I trust those two cells more than the
        others.`,
    },
  ],
  categories,
  chart,
  findings: `Three people who come regularly describe a workshop that is easy to stay in and oddly
    hard to reach. What helps them is small, and costs nothing: being asked a question that they can
    answer, being told “you, lamp”, a room that looks down again when somebody trips. What makes it
    harder is mostly in the building and the clock: a step, a flight of stairs, an unlit end of a
    table, ten o’clock on a Saturday for someone who finishes work at six.

    Two good principles have a cost that their friends don’t see. That the owner decides protects
    people from being taken over, and leaves a newcomer alone with a menu she can’t read. That
    everything is counted pays for the heating, and has begun to change which visitors are
    welcome.

    Recommendations, in the order in which they were asked for: a handrail and a light; one evening
    a month; a sentence on the poster that says you stay with your thing; and no photographs by way
    of thanks.

    These are three people who came back. Nothing here speaks for those who saw the mugs and turned
    round.`,
}
