import type { HelpSection } from './HelpSection'
import { Pairs, Steps } from './HelpText'

/** On the methods and their workspaces. */
export const ANALYSIS_SECTIONS: readonly HelpSection[] = [
  {
    id: 'methods',
    icon: 'grid',
    title: 'Choosing a method',
    body: (
      <>
        <p>
          The method decides what your analysis looks like. You choose it with the project, and it
          stays. If you are unsure, the welcome screen has worked examples to click through.
        </p>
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
              'You can work from the first reading to a written account, but some tools of the method are still missing. New project says which.',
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
        <p>Choose Analysis in the sidebar. Every method has the same frame around its work.</p>
        <Pairs
          of={[
            [
              'Title',
              'The name of your study stands at the top left. In most methods a click on it leads back to the project’s Overview.',
            ],
            [
              'Saved, Undo and Redo',
              'Your work is saved as you go. Undo takes back the last change, and Redo brings it back. If it says Not saved, press Retry.',
            ],
            [
              'Add a reflection',
              'At the right edge. Write down a thought without leaving your place; it goes to the Reflexive diary.',
            ],
            ['Tools', 'A menu with ways to what belongs to the study as a whole.'],
            [
              'Phases',
              'The row of steps of your method. You can go back and forth between them as you like.',
            ],
            [
              'Exporting',
              'The last phase is for writing. Exports, in the sidebar, has your documents.',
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
        <p>Phases: Read and annotate · Personal themes · Group themes · Write and export.</p>
        <Steps
          of={[
            [
              'Read and annotate',
              'Read one interview slowly. Choose some words to write a note on them: on what is said (descriptive), how it is said (linguistic), or what it might mean (conceptual).',
            ],
            'Then write experiential statements: a sentence each on what an experience is like for this person.',
            [
              'Personal themes',
              'Press New personal theme and gather the statements of this person that belong together. Under Working clusters you can try an arrangement first. Map view shows the themes as circles that you can move.',
            ],
            [
              'Group themes',
              'Compare cases puts two people side by side. Tick the personal themes that belong together, name what connects them and press Create group theme and link. Build group themes shows everyone’s at once, as a list or in Map view.',
            ],
            [
              'Write and export',
              'Under Outline, write about each group theme in its Group memo. Show evidence opens what it rests on, and Contributions shows who is part of which theme. Open exports leads to your documents.',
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
        <p>Phases: Read & code · Build themes · Review themes · Write & export.</p>
        <Steps
          of={[
            ['See where you are', 'Tools → Analysis overview shows how far the study has come.'],
            [
              'Say where you start from',
              'Tools → Study context is for your question and for what you bring to it.',
            ],
            [
              'Get to know the interviews',
              'In Read & code, choose Read & reflect. Read before you code anything.',
            ],
            [
              'Code',
              'Choose Code, then the words that matter, and give them a short label: a code.',
            ],
            [
              'Build themes',
              'Bring codes together that share one idea. Map view shows them as cards that you can move.',
            ],
            [
              'Review themes',
              'Hold each theme against its passages. Look for what complicates it, and decide where it stands.',
            ],
            [
              'Write & export',
              'Write theme by theme, with quotations between your paragraphs. Export findings… makes the document.',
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
        <p>Phases: Read and code · Build framework · Chart and compare · Write and export.</p>
        <Steps
          of={[
            [
              'Read and code',
              'Read under Familiarise. Then choose Code and give passages that matter a short label: a code.',
            ],
            [
              'Build framework',
              'Create categories, say what each one means, and put your codes into them.',
            ],
            [
              'Chart and compare',
              'The matrix has a row for each case and a column for each category. Write a short summary in each cell, then read along the rows and columns.',
            ],
            [
              'Write and export',
              'Write your account with the summaries at hand. Open exports leads to your documents.',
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
        <p>
          These three are early versions. They share the frame of the other methods, with Overview
          and Study context beside their phases.
        </p>
        <Pairs
          of={[
            [
              'Grounded theory',
              'Read and code · Develop categories · Compare · Memos · Write and export. Gather codes into categories, compare what happens in one interview with another, and find all your notes on the way under Memos.',
            ],
            [
              'Narrative analysis',
              'Read the account · Accounts and episodes · Interpret accounts · Write and export. Mark passages, put them in order as the episodes of a story, then ask what the story does and compare it with others.',
            ],
            [
              'Qualitative content analysis',
              'Read and code · Develop categories · Review units · Write and export. Write down what belongs in each category and what doesn’t, then decide passage by passage.',
            ],
          ]}
        />
      </>
    ),
  },
]
