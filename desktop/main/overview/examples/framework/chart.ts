/*
 * Holds the charted summaries, by person and then by category, with the passages that support each
 * one. The framework study stores this chart and also turns it on its side for a readable note,
 * where people become columns. Reading one entry here gives a person’s whole account, and reading
 * one key through all three gives a comparison.
 */
import type { ExampleCell, Person } from '../ExampleStudy'

/**
 * Evidence names passages by person and number of the answer: “Len-5” is Len’s fifth answer, in
 * the form that addPassages builds. Moving an answer in an interview therefore means renumbering
 * here. Three people by five categories make fifteen cells. Two of Odile’s have no evidence, and
 * their summaries say why. The category “back” has no cell for anybody. A passage with two codes
 * is cited once: “Kezia-6” is coded “wrong” and “door” but supports only the cell “wrong”, which
 * is also the one cell marked as open.
 */
export const chart: Record<Person, Record<string, ExampleCell>> = {
  Len: {
    door: {
      summary: `Came through a cutting that his wife made. Tripped on a step that he has reported
        since, as he has the unlit end of the table and the stairs. Was received without fuss: the
        room “looked down again”.`,
      evidence: ['Len-1', 'Len-2', 'Len-8'],
    },
    cost: {
      summary: `Says nothing, then names two things: his wife’s Saturday alone, and the second tea,
        which he does without because of the stairs.`,
      evidence: ['Len-3', 'Len-6'],
    },
    say: {
      summary: `The queue decides, “that’s fair”. In practice small work goes to the other end of
        the table. Nobody has said so, and he has noticed.`,
      evidence: ['Len-4'],
    },
    wrong: {
      summary: `Mended a music box perfectly and took out the stuck note that its owner had known
        since she was a girl. Tells it as his own mistake.`,
      evidence: ['Len-5'],
    },
    home: {
      summary: `Mends less at home than he used to. Keeps broken things in a drawer for Saturday,
        his “homework”.`,
      evidence: ['Len-7'],
    },
  },
  Odile: {
    door: {
      summary: `Nearly put off by a form that asked for her motivation. Now receives people herself:
        lets the apology run out, then asks what the thing is called. Sends a neighbour to the
        workshop with a warning about the step.`,
      evidence: ['Odile-2', 'Odile-6', 'Odile-7'],
    },
    cost: {
      summary: `Doesn’t count her Saturdays. Counts the report: eleven hours a quarter. Has noticed
        that the target makes her glad of lawnmowers.`,
      evidence: ['Odile-3', 'Odile-8'],
    },
    say: {
      summary: `“The owner stays, and the owner decides.” Gives two cases in which somebody said
        “leave it”, one to a repairer and one to her.`,
      evidence: ['Odile-4', 'Odile-5'],
    },
    wrong: {
      summary: `Not discussed. Asked directly, she says that those who repair must answer. The
        mistake that she tells instead is about who decides, and is charted there.`,
      evidence: [],
    },
    home: {
      summary: `Nothing, in her own word. What she adds about the neighbour’s iron is about the way
        to the workshop and is charted under the door.`,
      evidence: [],
    },
  },
  Kezia: {
    door: {
      summary: `Expected a shop. Nearly turned round when she saw that everybody knew everybody’s
        mug. Stayed because the first question was one that she could answer.`,
      evidence: ['Kezia-1', 'Kezia-2'],
    },
    cost: {
      summary: `Stays awake for four hours after a night shift: “the most expensive thing I do”.
        Asks for one evening.`,
      evidence: ['Kezia-3', 'Kezia-8'],
    },
    say: {
      summary: `Is asked what she would like to do and doesn’t know what there is. Liked being told
        “you, lamp”.`,
      evidence: ['Kezia-4'],
    },
    wrong: {
      summary: `Says no, and asks who will read it. Then tells how a board of photographs, meant as
        thanks, kept her away for three weeks. Is that help? And may I chart as wrong what she won’t
        call so?`,
      evidence: ['Kezia-5', 'Kezia-6'],
      open: true,
    },
    home: {
      summary: `Carries a screwdriver that she has never used. Watched a locksmith and could follow
        what he did.`,
      evidence: ['Kezia-7'],
    },
  },
}
