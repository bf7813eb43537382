/*
 * Holds the words of the help page as data: a section joins an id, an icon and a title to a body
 * of React elements, and SECTIONS strings the sections together in reading order. The bodies hand
 * short texts to the layout components from HelpText, mostly as a heading followed by its
 * explanation. Names of buttons, pages and fields stand in square brackets. labels.test.ts renders
 * each body, gathers the bold words and looks for them in the source of the screens outside the
 * help, so a control renamed there needs its new name here too. For the same reason a body has to
 * render alone, with no router or provider around it.
 */
import { ANALYSIS_SECTIONS } from './analysisSections'
import type { HelpSection } from './HelpSection'
import { Cautions, Pairs, Paragraph, Prompts, Steps } from './HelpText'

/**
 * The steps run in the order in which a study is worked through, from the empty project to its
 * backup, and later ones build on earlier ones. Brackets go round one label at a time: “[Projects]
 * → [New project]” gives two names that are looked up separately, while one pair round the whole
 * path would have to be found on a screen as a single text. The step on pseudonyms points to
 * “Pseudonymisation and privacy” below. That holds as long as the section in INTERVIEWS keeps this
 * title and SECTIONS keeps START ahead of it.
 */
const START: HelpSection = {
  id: 'start',
  icon: 'check',
  title: 'Getting started',
  body: (
    <Steps
      of={[
        [
          'Create a project',
          'Go to [Projects] → [New project]. Choose the method first: it can’t be changed later. Then give the study a title and press [Create project]. Whenever the project is open, the sidebar has its [Overview], [Interviews], [Analysis], [Reflexive diary] and [Exports].',
        ],
        [
          'Add a recording',
          'Go to [Interviews] → [Add interview] and choose an MP3, WAV, M4A or MP4 file. Kelpwick copies it into the project’s folder; your own file stays as it is.',
        ],
        [
          'Transcribe',
          'Kelpwick asks about speakers and language next. Check both, then press [Start transcription]. To do it later, go to [Interviews] and press [Transcribe] beside the recording.',
        ],
        [
          'Say who is speaking',
          'Go to [Interviews] and press [Edit transcript] beside the interview. Under [Who is speaking?], press [Hear] and name each speaker. Where a line has the wrong one, click the name beside it.',
        ],
        [
          'Listen back and correct',
          'Click a time to hear the recording from there, and click the text to change it. When you have heard it all, tick [Listened back].',
        ],
        [
          'Pseudonymise',
          'Go to [Interviews] → [Pseudonyms]. “Pseudonymisation and privacy” below takes you through it.',
        ],
        [
          'Analyse',
          'Choose [Analysis] in the sidebar. The row of phases at the top follows your method.',
        ],
        [
          'Reflect',
          'Press [Add a reflection] at the right edge of the analysis, or write in the [Reflexive diary].',
        ],
        [
          'Mark an interview as done',
          'Go to [Interviews], open the ⋯ menu at the end of its row and choose [Mark as done]. [Not done after all], in the same place, takes it back.',
        ],
        [
          'Export',
          'Go to [Exports]. Look at [Use pseudonyms in every export] first: this one switch decides which names every file carries. Then press [Word] or [PDF] beside the document that you need.',
        ],
        [
          'Back up',
          'On the project’s [Overview], open the ⋯ menu at the top right and choose [Save backup]. To bring a backup back, go to [Projects], open the ⋯ menu beside [New project] and choose [Restore from backup].',
        ],
      ]}
    />
  ),
}

/**
 * What is written or collected beside the analysis. The second section keeps two things apart that
 * are easily confused: quotations saved from a transcript for the whole project, and passages
 * picked for the findings. Edits should keep the two terms distinct. Labels must match a screen
 * letter for letter, capitals included, and as a text of their own: [Supervision] isn’t covered by
 * “For supervision”, nor [Reflection] by “Add a reflection”. A label may be named as often as the
 * text needs, because the test drops repeats before it looks them up.
 */
const RECORDS: HelpSection[] = [
  {
    id: 'diary',
    icon: 'book',
    title: 'Reflexive diary and study context',
    body: (
      <Pairs
        of={[
          [
            'Reflexive diary',
            'A place for what you notice about yourself and your decisions. Open your project, choose [Reflexive diary] in the sidebar, write, and press [Save entry]. Choose [For supervision] instead of [Reflection] for what you want to talk about.',
          ],
          [
            'Supervision',
            'Go to [Reflexive diary] → [Supervision]. Each supervision has a page of its own. What you wrote for it is gathered there under [To bring].',
          ],
          [
            'Study context',
            'Your research question, your aims, who takes part and what you bring to the study. On the project’s [Overview], open the ⋯ menu at the top right and choose [Study context]. All of it is optional. Question and aims stay in view on the Overview, under [Study at a glance].',
          ],
        ]}
      />
    ),
  },
  {
    id: 'quotations',
    icon: 'quote',
    title: 'Saved quotations and evidence',
    body: (
      <Pairs
        of={[
          [
            'Saved quotations',
            'Words that you want to find again. In your project, go to [Interviews] → [Edit transcript], select the words and press [Save quotation]. They belong to the whole project.',
          ],
          [
            'Find them again',
            'In the analysis, choose [Tools] → [Saved quotations]. [Export document] and [Export table] save the ones you see there. [Saved quotations] among the [Exports] takes them all.',
          ],
          [
            'Quotations chosen for writing',
            'Passages that you pick for your findings inside the analysis. They stand beside the text that they support.',
          ],
          [
            'Why there are two',
            'You may save a quotation because it moves you, long before you know what it shows. Saving it puts nothing into your findings.',
          ],
        ]}
      />
    ),
  },
]

/**
 * Both bodies mix a paragraph with other blocks, so a fragment holds them together. The opening of
 * the privacy section is a plain paragraph element, which shows its text exactly as written: a
 * bracketed label put there would keep its brackets. In [Apply pseudonyms to]… the ellipsis stays
 * outside, because on the screen the interview’s name follows. The test accepts a label that is
 * followed, after one space at most, by a quote, a tag, a brace, a dollar sign or a colon, so the
 * fixed words before an inserted name are enough.
 */
const INTERVIEWS: HelpSection[] = [
  {
    id: 'transcription',
    icon: 'transcript',
    title: 'Transcription and speaker identification',
    body: (
      <>
        <Paragraph of="Recordings are written down on this computer and never leave it. [Settings] → [Transcription] says whether everything that this needs is there, and names what is missing." />
        <Pairs
          of={[
            [
              'Start a transcription',
              'Open your project, go to [Interviews] and press [Transcribe] beside the recording. Check the language, then press [Start transcription]. You can go on working meanwhile.',
            ],
            [
              'Tell the speakers apart',
              'Leave [Automatically identify speakers] on before you start, and say how many people are speaking. Later, the ⋯ menu above the interview’s text has [Identify speakers]. Name them once under [Who is speaking?]. Kelpwick can mix people up: listen, and click the name beside a line to put it right.',
            ],
            [
              'Turns',
              'A turn is what one person says before the next one speaks. To part one, put the cursor between two words and press ⌘↩ (Ctrl+Enter on Windows). The sign for [Merge into line above], at the end of the line, joins it again. [Group same-speaker turns], in the ⋯ menu above the text, joins neighbouring lines of the same speaker.',
            ],
          ]}
        />
      </>
    ),
  },
  {
    id: 'privacy',
    icon: 'shield',
    title: 'Pseudonymisation and privacy',
    body: (
      <>
        <p>
          Recordings, transcripts, the list of pseudonyms and exports are kept on this computer.
          Kelpwick uploads nothing.
        </p>
        <Pairs
          of={[
            [
              'How to pseudonymise an interview',
              'Open your project and go to [Interviews] → [Pseudonyms]. Under [Names and places], write the name into the field [In the interview] and its pseudonym into [Replace with], then press [Add]. Do this for every name and place that could identify someone. Then choose the interview, read the lines that will change, and press [Apply pseudonyms to]…, which ends with the interview’s name. The original words are kept beside the new ones. If you correct the interview later, apply the pseudonyms again. One list serves the whole study.',
            ],
          ]}
        />
        <Cautions
          of={[
            [
              'A name is not all that identifies someone.',
              'A job, an illness or a story can do it too. Read for these yourself.',
            ],
            [
              'Check every export before you share it.',
              '[Use pseudonyms in every export] has to be on, and a name that isn’t on the list stays as it was said.',
            ],
            [
              'Keep the list of pseudonyms to yourself.',
              'It leads back to the people. Kelpwick never puts it into an export or a backup.',
            ],
            [
              'Follow your ethics approval.',
              'It decides what you may keep, for how long, and who may see it.',
            ],
            [
              'Copies elsewhere are yours to look after.',
              'Kelpwick can’t delete a file that you moved, sent or saved outside the project.',
            ],
          ]}
        />
      </>
    ),
  },
]

/**
 * Saving a backup is explained here under the formats and again under troubleshooting, and also in
 * START, so a change to that menu touches all three. In [Stop…] the ellipsis belongs to the label
 * and stays inside the brackets, since “Stop” followed by “…” wouldn’t count as a text of its own.
 * Likewise [Saved] isn’t met by “Saved quotations”. Rendering escapes the ampersand of [Data &
 * Privacy], and the test turns back one ampersand per label but no other escaped character, so an
 * apostrophe in a label should be the curly one. Prompts takes bare questions, without headings.
 */
const FILES: HelpSection[] = [
  {
    id: 'formats',
    icon: 'export',
    title: 'File formats',
    body: (
      <>
        <Paragraph of="Open your project and choose [Exports] in the sidebar. [Use pseudonyms in every export], at the top, counts for every file there. [Show exports folder] opens the folder that the files go to." />
        <Pairs
          of={[
            [
              'Word (DOCX)',
              'For documents that you want to go on editing. Under [Pages], choose [Styled] or [Plain].',
            ],
            [
              'PDF',
              'For reading, sharing and printing. [Map pages] prints the cards of a map to cut out, with their backs if you like.',
            ],
            ['CSV', 'Tables for Excel, Numbers and other spreadsheet programs.'],
            ['Markdown', 'Plain text with simple marks for headings, which any text editor opens.'],
            [
              'Obsidian vault',
              'One interview as a folder of linked notes. It is under [More formats], with most tables.',
            ],
            [
              'Project backup (ZIP)',
              'The project in one file, to keep safe or to move. It is not among the exports: on the project’s [Overview], open the ⋯ menu at the top right and choose [Save backup]. It keeps the original names.',
            ],
          ]}
        />
      </>
    ),
  },
  {
    id: 'trouble',
    icon: 'retry',
    title: 'Troubleshooting',
    body: (
      <Pairs
        of={[
          [
            'I made a mistake',
            'In the analysis and in a transcript, press ⌘Z (Ctrl+Z on Windows) at once, as often as you need. [Undo] at the top of the analysis does the same and says what it will take back, entries of the diary included. [Redo] brings it back again. In other places, look for [Undo] in the message that follows a change.',
          ],
          [
            '“Part of speech recognition isn’t on this computer yet”',
            '[Settings] → [Transcription] names what is missing. Connect this computer to the internet and run “npm start” again, which fetches that.',
          ],
          [
            'Transcription is slow',
            'A long recording takes its time, and more so while other programs are busy. You can go on working in Kelpwick.',
          ],
          [
            'A transcription seems stuck',
            'It can stay at one figure for some minutes. Press [View progress] at the foot of the window and open [Processing details]. If the worker has stopped, press [Stop…] and transcribe the recording again from [Interviews]. The recording itself is safe.',
          ],
          [
            'It says Not saved',
            'Your words are still on the screen. Press [Retry] beside the message, and leave the window open until it says [Saved].',
          ],
          [
            'Where is my data?',
            '[Settings] → [Data & Privacy] shows the folder under [Where Kelpwick stores data]. The button below it opens that folder.',
          ],
          [
            'Backing up or moving a project',
            'On its [Overview], open the ⋯ menu at the top right and choose [Save backup]. On the other computer, go to [Projects], open the ⋯ menu beside [New project] and choose [Restore from backup]. The list of pseudonyms doesn’t travel with it.',
          ],
          [
            'Deleting data',
            'One interview: go to [Interviews] and choose [Delete transcript] in the ⋯ menu of its row, then [Delete recording] in the same menu under [Original recordings]. If your analysis still uses the interview, a message says where, with a button to each place: take it out there first. A whole project: go to [Projects] and choose [Delete project] in the ⋯ menu of its row. Everything: go to [Settings] → [Data & Privacy] → [Delete all local Kelpwick data…]. Copies that you saved elsewhere stay.',
          ],
        ]}
      />
    ),
  },
  {
    id: 'prompts',
    icon: 'help',
    title: 'Prompt library (questions to ask yourself)',
    body: (
      <Prompts
        lead="For your own thinking. Kelpwick doesn’t answer them, and nobody else reads what you do."
        of={[
          'What is this person trying to make me understand?',
          'Which words are theirs, and which are mine?',
          'What did I expect to hear, and what did I hear instead?',
          'What is left unsaid here?',
          'Would I give this passage the same code next week?',
          'Which passage speaks against this theme?',
          'Whose voice is missing from what I am writing?',
          'Could a reader follow me from this sentence back to the interview?',
        ]}
      />
    ),
  },
]

/** In the order of the page. */
export const SECTIONS: readonly HelpSection[] = [
  START,
  ...ANALYSIS_SECTIONS,
  ...RECORDS,
  ...INTERVIEWS,
  ...FILES,
]
