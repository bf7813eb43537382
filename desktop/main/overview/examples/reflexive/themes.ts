/*
 * Supplies the written side of the example: an introduction and three themes, which reflexive.ts
 * puts into the study as they are. Each theme gathers codes by their keys in codes.ts, and
 * evidence is named by person and number, such as Len-1, so the themes depend on those keys and on
 * the order of the answers in the interviews. Two themes are written up and included; the third
 * stays at developing, with neither text nor evidence.
 */
import type { ExampleTheme } from '../ExampleStudy'

/**
 * Speaks of two themes below and a third still open, which agrees with the status values in the
 * list that follows. Moving the third theme to included, or dropping it, means rewording this. The
 * toasters come from Len's first answer, the pencils and the rule about staying from Kezia's sixth
 * and seventh.
 */
export const introduction = `Three people talk about a Saturday workshop where broken things are
  mended for nothing. I went to ask about repair. They talked about toasters, pencils and a rule
  about staying with your thing, and somewhere in that they told me how a person comes to be in a
  place without having to say what for. The two themes below are my reading of it, made by somebody
  who wanted to like the place; a third is still open.`

/**
 * Code is not passed to ExampleTheme here as it is to ExampleInterview, so compare the keys with
 * codes.ts by hand after a rename. The lists hold nine keys for eight codes because straight
 * stands under both the second and the third theme, an overlap that the third memo asks about. An
 * evidence label is the person and the place of the answer counted from one: Odile-6 is the sixth
 * answer in odile.ts, the one about the funeral. The second theme lists Len-4 first and Len-3
 * last, which is the order in which its text uses them.
 */
export const themes: readonly ExampleTheme[] = [
  {
    name: 'You need a toaster to get in',
    concept: `A broken thing is a pass. It lets people come for company without asking for company,
      and once they are expected they can stop showing it.`,
    memo: `Called “Community” until I noticed that the word was mine: none of the three uses it, and
      two go out of their way not to. The theme has to explain why a word would spoil it.

      Still bothers me: Odile had no need of a pass. She walked in with a correction. Is that a
      toaster?`,
    writing: `Nobody in these interviews went to the workshop with empty hands. Len took a toaster
      that worked. Odile took a mistake in a notice. Kezia took a heater, the only one of the three
      that was broken in the ordinary sense, and it was past mending. What they share is less a
      repair than a reason: something to put on the table, so that nobody has to say what else they
      might have come for.

      The reason is then allowed to wear out. Kezia falls asleep on the coats, and the others work
      round her. Odile’s two missing weeks are entered in the book, badly, by somebody who thought
      that the book should know. What holds people is a set of small arrangements that take them for
      granted: a name in pencil, a question about a fuse drawer, a cushion with its label still
      on.

      I don’t call this community, because they don’t. “No word for what I am there” could be
      modesty. I read it as protection: a person can go on being something for years, as long as
      nobody hands them the lanyard.`,
    status: 'included',
    codes: ['pass', 'beside', 'expected', 'unnamed'],
    evidence: ['Len-1', 'Kezia-2', 'Odile-6'],
  },
  {
    name: 'Help that leaves you your hands',
    concept: `People take help here when it leaves them the work and owes them nothing back. What
      they refuse is being helped at.`,
    memo: `Odile’s solder joint is the best thing that happened to this theme. Without her it was a
      recipe: let people do it themselves, and they will be glad. She did it herself and was not
      glad.

      What the theme still owes: Kezia went home to a cold room. A straight no can respect somebody
      and leave them freezing, in the same minute.`,
    writing: `Len tells people where the screwdriver goes and sits on his hands while they find it.
      Kezia calls this annoying, and describes with great exactness why: when the lamp works there
      is nobody to thank, because she has done it. Help that leaves a debt would have been easier to
      give and harder to come back to.

      Odile keeps this from turning into advice. She too was left her hands, her two wires and her
      result, and she did not like it, since everybody was watching her have it. It is not enough
      that help stays off the work. It has to stay off the person as well.

      The refusals belong here. Len cut the plug off a heater in front of the girl who needed it;
      she swore at him, and she came back. A plain no takes somebody for a person who can be told.
      It does not keep them warm, and I would distrust a version of this theme that forgot the
      month.`,
    status: 'included',
    codes: ['hands', 'square', 'straight'],
    evidence: ['Len-4', 'Kezia-4', 'Odile-4', 'Len-3'],
  },
  {
    name: 'Not everything wants mending',
    concept: `Some things are kept as they are, because a repair would finish more than the fault.`,
    memo: `So far this is one coffee mill. Len’s train set isn’t broken and Kezia’s phone is only
      cracked, and I have leaned on both. Either the dataset has more to say about it or this is a
      fine footnote to the theme above, with which it shares “A straight no”: is refusing a repair
      the same as being refused one?

      No quotation is chosen yet. Choose one, or let the theme go.`,
    writing: '',
    status: 'developing',
    codes: ['left', 'straight'],
    evidence: [],
  },
]
