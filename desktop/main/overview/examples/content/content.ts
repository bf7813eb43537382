/*
 * Puts the content analysis together from its interviews, codes and categories, and works out the
 * tables for its notes. The computed rows are made once, when the module loads: one set lists each
 * answer with its categories, the other counts answers by category and person. Both go into the
 * notes of the study as finished text. Since they are derived from the same answers that the study
 * passes on, the tables follow a change of coding, while the prose around them does not.
 */
import type { ExampleAnswer, ExampleStudy } from '../ExampleStudy'
import { table } from '../table'
import { categories } from './categories'
import { codes } from './codes'
import { kezia } from './kezia'
import { len } from './len'
import { odile } from './odile'

/**
 * This order gives the register its rows and the counts their columns. The table’s header is made
 * from the same list, so names and numbers stay in line.
 */
const interviews = [len, odile, kezia]
/**
 * Entries keep the order in which the categories are written, from “Something works again” to
 * “Being needed”, in the frame table and in the counts.
 */
const frame = Object.entries(categories)

/**
 * Turns an answer’s codes into category names, which works because codes and categories share
 * their keys. Kezia’s first answer has works and company and becomes “Something works again;
 * People to talk to”. No codes, whether left out or an empty list, join to an empty string, and
 * that falls through to “Set aside”.
 */
const placeOf = ({ codes = [] }: ExampleAnswer) =>
  codes.map((code) => categories[code]?.name).join('; ') || 'Set aside'

/**
 * Numbers start at 1 for each person, as they do in the passages: the row “Len 7” is the answer
 * cited elsewhere as Len-7.
 */
const units = interviews.flatMap(({ person, answers }) =>
  answers.map((answer, index) => [`${person} ${index + 1}`, answer.summary ?? '', placeOf(answer)]),
)

/**
 * One row for a category: its name, a count for each person, then their sum. An answer with two
 * codes is counted in both rows, so the sums together come to more than the number of coded
 * answers.
 */
const counts = frame.map(([key, { name }]) => {
  // For works this finds two answers of Len’s, the first and the second, and one of Kezia’s. The
  // comparison is spelt out with some because the key is a plain string, which includes would not
  // accept in a list of typed codes.
  const each = interviews.map(
    ({ answers }) => answers.filter(({ codes }) => codes?.some((code) => code === key)).length,
  )
  // The sum starts from the first person’s count, as no initial value is given; with an empty list
  // of interviews this would throw while the module loads.
  return [name, ...each, each.reduce((sum, count) => sum + count)]
})

/**
 * The numbers in the prose are written by hand: twenty-four answers, six categories, two set
 * aside, one unit in two categories, six answers about company and five about things that work.
 * Whoever changes a code in an interview has to check them here against the computed tables, and
 * the expected sizes in the test as well. The notes link to each other by title, so a renamed note
 * needs its links changed too.
 */
export const content: ExampleStudy = {
  method: 'content_analysis',
  name: 'Qualitative content analysis',
  context: {
    research_question:
      'What do people say that a repair workshop gives them, and how much of it is repair?',
    study_aims: `To describe what is named as a benefit, with a coding frame that another person
      could use. To count, and to say what the counts can’t tell.`,
    target_outputs: 'A coding frame with rules, a table, and three pages of text.',
    epistemology: `Realist about what was said, careful about what it stands for. Units are coded
      for their plain meaning by rules that are written down.`,
    positionality: `I like a rule that holds. Len’s pigeons, Kezia’s chips and Odile’s doubts about
      her own figures were good for me.`,
  },
  interviews,
  codes,
  start: {
    explore: `- **Read and code**: three short interviews, each with the same eight questions. A
  unit is one whole answer.
- **Develop categories**: the coding frame, six categories with their rules for what to include and
  what to leave out.
- **Review units**: all twenty-four answers, each with a condensed meaning and a decision. Two are
  set aside.
- **Write and export**: the account, and the counts beside it.
- [[01 Coding frame]], [[02 Unit register]] and [[03 Counts]]: the same as readable tables.

Left for you: code Len’s answer about pigeons by the rules, without looking, and see whether you
  agree with me. Then change the rule of one category and watch which units ask for another look.`,
    orientation: `Elo, S., & Kyngäs, H. (2008). The qualitative content analysis process. *Journal
  of Advanced Nursing*, 62(1), 107–115.
  [doi.org/10.1111/j.1365-2648.2007.04569.x](https://doi.org/10.1111/j.1365-2648.2007.04569.x)

The decisions were written in advance by one coder. A second one would disagree about some of them,
  and the memos say where I would expect it.`,
  },
  notes: [
    {
      title: '01 Coding frame',
      text: `# Coding frame

A unit is one whole answer. It may go into more than one category. What is missed counts as what is
  given.

${table(
  ['Category', 'Definition', 'Include', 'Leave out'],
  frame.map(([, { name, definition, inclusion = '', exclusion = '' }]) => [
    name,
    definition,
    inclusion,
    exclusion,
  ]),
)}

“A warm, dry room” was added after the first reading, and all the units were then read again.

#coding-frame`,
    },
    {
      title: '02 Unit register',
      text: `# Unit register

${table(['Unit', 'Condensed meaning', 'Category'], units)}

#coding-frame`,
    },
    {
      title: '03 Counts',
      text: `# Counts

Units in each category. One unit stands in two of them.

${table(['Category', ...interviews.map(({ person }) => person), 'Together'], counts)}

## What the table can’t tell

- **Why money has a row to itself.** I asked about it. Nobody brought it up.
- **How much a unit weighs.** “I go because if I don’t, Len does the lamps” counts as one, and so
  does half a fruit cake.
- **What was left out of the question.** I asked what it gives them. Kezia’s last answer is about
  what she gives, and the frame can only hold it as something that she gets.

See [[01 Coding frame]] for the rules.

#counts`,
    },
  ],
  diary: [
    {
      title: 'Fictional reflection: The pigeons',
      person: 'Len',
      text: `I wrote a rule so that Len’s pigeons would not count as knowledge. It is a good rule.
        It took me an evening, and he has since sent word that one of the birds is ill and would I
        like to hear about it.

        The rule stays. I have noticed, though, what it was for: to keep out the answer that he
        enjoyed most.`,
    },
    {
      title: 'Fictional reflection: A question that went unanswered',
      text: `Kezia asked whether the recorder was still on, I said yes, and I went on to the next
        question. One answer out of twenty-four, set aside by the rules.

        It was the question whom she talks to. In that moment she was talking to me, about whether
        somebody was listening.`,
    },
  ],
  orientation: {
    approach: `Inductive. The frame was made from a first reading, written down as rules, and then
      used on every unit again.`,
    unit: `One whole answer, with its question as context. An answer may be assigned to more than
      one category.`,
    context: `Short interviews at the end of a Saturday, standing up. What is counted are answers,
      and neither people nor importance.`,
  },
  categories,
  findings: `Three people were asked what a repair workshop gives them. They speak of company a
    little more often than of things that work again: six answers and five. The remaining categories
    hold three each. With three people these numbers can’t rank anything. They are here because the
    workshop’s own figures count only what was mended.

    The two are hard to keep apart in any case. A lamp is told by way of the polish on it, and a
    pair of straighteners by way of an interview at two o’clock. Where there was nothing but repair,
    on the day after the newspaper, it is remembered as the day that gave nothing.

    Two answers are set aside. One gives Saturday as the reason for Saturday. The other asks whether
    anybody is listening, and I didn’t put my question again.`,
}
