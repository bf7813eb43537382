import { PHASES as ANALYTIC_PHASES } from '../analytic/stages'
import { PHASES as FRAMEWORK_PHASES } from '../framework/stages'
import { phasesOf } from '../ipa/phases'
import { PHASES as REFLEXIVE_PHASES } from '../reflexive/stages'
import type { HelpSection } from './HelpSection'
import { Pairs, Paragraph, phasesInWords, Steps } from './HelpText'

/** On the methods and their workspaces. */
export const ANALYSIS_SECTIONS: readonly HelpSection[] = [
  {
    id: 'methods',
    icon: 'grid',
    title: 'Choosing a method',
    body: (
      <>
        <Paragraph of="The method decides what your analysis looks like. You choose it with the project, and it stays. If you are unsure, [Welcome] in the sidebar has worked examples to click through." />
        <Pairs
          of={[
            [
              'Interpretative phenomenological analysis (IPA)',
              'How a few people live through something and make sense of it, one person at a time.',
            ],
            [
              'Reflexive thematic analysis',
              'Patterns of meaning across your interviews, with your own part in finding them kept in view.',
            ],
            [
              'Framework analysis',
              'A table of people against topics, with a short summary in each cell.',
            ],
            [
              'General qualitative analysis',
              'Reading and coding, without the steps of a particular method.',
            ],
            [
              'Qualitative content analysis (early version)',
              'Passages sorted into categories by rules that you write down.',
            ],
            [
              'Grounded theory (early version)',
              'An explanation built up from the interviews, by comparing again and again.',
            ],
            [
              'Narrative analysis (early version)',
              'The stories people tell, kept whole, and how they tell them.',
            ],
            [
              'What “early version” means',
              'You can work from the first reading to a written account, but some tools of the method are still missing. [New project] says which.',
            ],
          ]}
        />
      </>
    ),
  },
  {
    id: 'workspace',
    icon: 'analysis',
    title: 'The analysis workspace',
    body: (
      <>
        <Paragraph of="Open your project and choose [Analysis] in the sidebar. Every method has the same frame around its work." />
        <Pairs
          of={[
            [
              'Title',
              'The name of your study stands at the top left. In most methods a click on it leads back to the project’s [Overview].',
            ],
            [
              'Saved, Undo and Redo',
              'Your work is saved as you go. [Undo] takes back the last change, and [Redo] brings it back. If it says [Not saved], press [Retry].',
            ],
            [
              'Add a reflection',
              'At the right edge. Write down a thought without leaving your place; it goes to the [Reflexive diary].',
            ],
            [
              'Tools',
              'A menu with what belongs to the study as a whole, such as [Saved quotations].',
            ],
            [
              'Phases',
              'The row of steps of your method. You can go back and forth between them as you like.',
            ],
            [
              'Panels',
              'Codes, passages and reading notes stand beside the text that they belong to. Where you see [Hide panel], it gives the text their room, and [Show panel] brings them back.',
            ],
            [
              'More room',
              '⌘B (Ctrl+B on Windows) hides the sidebar and brings it back. Some methods also have [Focus] above the interview, which leaves little but the text. There, [Sidebar] at the left edge opens the sidebar for a moment, and [Exit focus] ends it.',
            ],
            [
              'Exporting',
              'The last phase is for writing. In most methods it has [Open exports], which leads to your documents. [Exports] in the sidebar does the same.',
            ],
          ]}
        />
      </>
    ),
  },
  {
    id: 'ipa',
    icon: 'eye',
    title: 'IPA quick guide',
    body: (
      <>
        <Paragraph of={`Phases: ${phasesInWords(phasesOf(true, ''))}.`} />
        <Steps
          of={[
            [
              'Read and annotate',
              'Read one interview slowly. Under [Annotate], select some words to write a note on them: on what is said ([Descriptive]), how it is said ([Linguistic]), or what it might mean ([Conceptual]).',
            ],
            'Then write experiential statements: a sentence each on what an experience is like for this person. Select the words that it rests on and choose [Statement].',
            [
              'Personal themes',
              'Press [New personal theme] and gather the statements of this person that belong together. Under [Working clusters] you can try an arrangement first. [Map view] shows the themes as circles that you can move.',
            ],
            [
              'Group themes',
              '[Compare cases] puts two people side by side. Tick the personal themes that belong together, name what connects them and press [Create group theme and link]. [Build group themes] shows everyone’s at once, as a list or in [Map view].',
            ],
            [
              'Write and export',
              'Under [Outline], write about each group theme in its [Group memo]. [Show evidence] opens what it rests on, and [Contributions] shows who is part of which theme. [Open exports] leads to your documents.',
            ],
          ]}
        />
      </>
    ),
  },
  {
    id: 'rta',
    icon: 'tag',
    title: 'Reflexive TA quick guide',
    body: (
      <>
        <Paragraph of={`Phases: ${phasesInWords(REFLEXIVE_PHASES)}.`} />
        <Steps
          of={[
            [
              'See where you are',
              '[Tools] → [Analysis overview] shows how far the study has come.',
            ],
            [
              'Say where you start from',
              '[Tools] → [Study context] is for your question and for what you bring to it.',
            ],
            [
              'Get to know the interviews',
              'In [Read & code], choose [Read & reflect]. Read before you code anything.',
            ],
            [
              'Code',
              'Choose [Code], then select the words that matter, and give them a short label: a code.',
            ],
            [
              'Build themes',
              'Bring codes together that share one idea. [Map view] shows them as cards that you can move.',
            ],
            [
              'Review themes',
              'Hold each theme against its passages. Look for what complicates it, and decide where it stands.',
            ],
            [
              'Write & export',
              'Write theme by theme, with quotations between your paragraphs. [Export findings…] makes the document.',
            ],
          ]}
        />
      </>
    ),
  },
  {
    id: 'framework',
    icon: 'board',
    title: 'Framework quick guide',
    body: (
      <>
        <Paragraph of={`Phases: ${phasesInWords(FRAMEWORK_PHASES)}.`} />
        <Steps
          of={[
            [
              'Read and code',
              'Read under [Familiarise]. Then choose [Code] and give passages that matter a short label: a code.',
            ],
            [
              'Build framework',
              'Create categories, say what each one means, and put your codes into them.',
            ],
            [
              'Chart and compare',
              'The [Matrix] has a row for each case and a column for each category. Write a short summary in each cell, then read along the rows and columns.',
            ],
            [
              'Write and export',
              'Write your account with the summaries at hand. [Open exports] leads to your documents.',
            ],
          ]}
        />
      </>
    ),
  },
  {
    id: 'early',
    icon: 'list',
    title: 'Grounded theory, narrative and content analysis',
    body: (
      <>
        <Paragraph of="These three are early versions. They share the frame of the other methods, with [Overview] and [Study context] below their phases." />
        <Pairs
          of={[
            [
              'Grounded theory',
              `${phasesInWords(ANALYTIC_PHASES.grounded_theory)}. Gather codes into categories, compare what happens in one interview with another, and find all your notes on the way under [Memos].`,
            ],
            [
              'Narrative analysis',
              `${phasesInWords(ANALYTIC_PHASES.narrative)}. Mark passages, put them in order as the episodes of a story, then ask what the story does and compare it with others.`,
            ],
            [
              'Qualitative content analysis',
              `${phasesInWords(ANALYTIC_PHASES.content_analysis)}. Write down what belongs in each category and what doesn’t, then decide passage by passage.`,
            ],
          ]}
        />
      </>
    ),
  },
]
