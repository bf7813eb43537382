/*
 * Gathers the reflexive thematic analysis example into one ExampleStudy: the context, three
 * interviews, the codes, the opening texts, a note, two diary entries, and the introduction and
 * themes from themes.ts. Answers refer to codes by key, and themes refer to both codes and
 * answers, so the parts fit together only while those keys and positions agree. The prose depends
 * on them as well, since it counts interviews, questions, themes and codes and names the answers
 * left uncoded. Nothing is computed here; the object is built once, when the module loads.
 */
import type { ExampleStudy } from '../ExampleStudy'
import { codes } from './codes'
import { kezia } from './kezia'
import { len } from './len'
import { odile } from './odile'
import { introduction, themes } from './themes'

/**
 * The interviews begin with len, which agrees with the explore text sending the reader there
 * first. That text also counts two themes in the findings, which holds while themes.ts has two
 * entries marked included. Its double-bracket reference repeats the title of the note letter for
 * letter, so rename both together. The long texts are laid out the way joinLines reads them: a
 * break before an indented line becomes a space, a blank line before one starts a paragraph, and
 * bullets, headings and table rows begin at the margin, where their line breaks are kept.
 */
export const reflexive: ExampleStudy = {
  method: 'reflexive_ta',
  name: 'Reflexive thematic analysis',
  context: {
    research_question:
      'What does it come to mean to people to keep going back to a community repair workshop?',
    study_aims: `To interpret what regular visitors and helpers make of their Saturdays, beyond the
      things that get mended. To stay close enough to the way they talk that they would recognise
      themselves, and to say more than they would have said.`,
    target_outputs: `A findings chapter with two or three themes, and a page in plain words for the
      people at the workshop.`,
    epistemology: `Constructionist. The interviews are read as something made between two people on
      a certain day, and themes as readings that I answer for, which others could have made
      differently.`,
    positionality: `I mend my own clothes, badly, and I like places like this one. I expected warmth
      and I found it quickly, which is a reason to look twice. I have a job with regular hours and a
      warm room, and Kezia noticed both before I did.`,
  },
  interviews: [len, odile, kezia],
  codes,
  start: {
    explore: `- **Read & code**: three interviews, each with the same eight questions. Most answers
  carry a code and a short memo. Begin with Len, who says least.
- **Build themes**: three themes and the eight codes they were made from. The map shows which theme
  is thin.
- **Review themes**: look at “Help that leaves you your hands” beside Odile’s answer about
  soldering. It argues against the theme and is quoted in it.
- **Write & export**: an introduction and the account of the two themes that are in the findings.
- [[01 How the themes came about]]: what they were called before, and what changed my mind.

Left for you: the last answers of Len and of Odile carry no code. “Not everything wants mending” has
  no quotation. Give it one, join it to another theme, or let it go, and write down why.`,
    orientation: `Braun, V., & Clarke, V. (2006). Using thematic analysis in psychology.
  *Qualitative Research in Psychology*, 3(2), 77–101.
  [doi.org/10.1191/1478088706qp063oa](https://doi.org/10.1191/1478088706qp063oa)

The themes were written in advance, as one researcher’s reading. They were not found in the data,
  and a second reader wouldn’t confirm or refute them; she would have others. Some questions are
  left open on purpose.`,
  },
  notes: [
    {
      title: '01 How the themes came about',
      text: `# How the themes came about

I kept the names that didn’t last. They show better than the present ones what I was hoping to
  hear.

| What I called it | What it is called now | What changed my mind |
| --- | --- | --- |
| Community | You need a toaster to get in | Nobody says the word but me. Len turns down “volunteer”, Kezia turns down “good”. |
| Learning by doing | Help that leaves you your hands | Odile learned by doing, and did not like it. |
| Sustainability | (gone) | Odile has the kilograms. Nobody else brought them up, and she offered them the way one offers a receipt. |
| Loss | Not everything wants mending | One coffee mill is not a theme about loss. It may be a question about mending. |

## One heater, told twice

Len and Kezia both tell the morning on which he cut the plug off her heater. He says “a girl”; she
  says “this old man”. Each remembers being sworn at, or swearing, as the fair part of it. I coded
  both as “A straight no” within the same hour, pleased with how well they fitted.

Then Odile told me about renaming the column from “Failed” to “Not today”. That is a no as well, and
  it isn’t straight at all. I have left all of them under one code for now, since the friction is
  useful: when I sort the passages of this code, I have to decide each time whether the kindness
  lies in the plainness or in the politeness.

## What I would look at next

- Everybody I spoke to had come back. Somebody who came once would know something about the toaster
  that these three can’t tell me.
- The funny answers. I laughed in all three interviews, and I have marked few of the places. What
  was I being spared?

#theme-development #reflexivity`,
    },
  ],
  diary: [
    {
      title: 'Fictional reflection: The photograph I wanted too',
      person: 'Kezia',
      text: `Kezia told me about the woman from the council who wanted her with a screwdriver,
        looking uplifted. I laughed. I had a camera in my bag.

        What I wanted from her was a sentence that does what the photograph does. “I’ve got a lamp
        that works” would have done nicely, and she took it back before I had finished writing:
        it’ll sound sad, and it’s not. So she was editing me. If I quote the lamp I must quote that
        as well, or I am the woman from the council.`,
    },
    {
      title: 'Fictional reflection: Why do I keep mending the mill?',
      text: `Three times this week I have drafted an ending in which Odile takes the coffee mill to
        the workshop. Nobody asked for an ending. She said that she has no column for it, and I went
        straight off and ruled one.

        I think the theme about things that are left alone is unfinished because I can’t leave it
        alone.`,
    },
  ],
  introduction,
  themes,
}
