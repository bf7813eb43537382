/*
 * Holds the researcher's accounts of the two interviews, each with its context, its voice, a
 * reading and a list of episodes. An episode points back to the interview through evidence, with
 * keys made of the person's name and the place of the answer counted from one. accountsOf
 * exchanges these keys for passage ids and gives the episode an id of its own. The order of the
 * lists carries meaning: the note on the two sequences numbers the episodes as they stand here, so
 * moving one changes what the note shows.
 */
import type { ExampleAccount } from '../ExampleStudy'

/**
 * Seven episodes cover eight answers, because “The cutters” takes in both Len-4 and Len-6.
 * Episodes follow the first answer that they cite, which is why the walk to the bus, Len-5, comes
 * after one that already reaches to Len-6. Splitting “The cutters” would make “One o’clock” the
 * seventh episode instead of the sixth. It would also leave two texts out of step: the
 * interpretation, which says that two answers were put into one episode, and the opening text of
 * the study, which invites the reader to take them apart.
 */
export const len: ExampleAccount = {
  name: 'Len: what the tools were for',
  context: `Told in the wash-house after one o’clock, with the chairs already up. He had asked
    whether it would take long, and it took an hour and twenty minutes. He is seventy-four and
    mended buses for thirty-eight years.`,
  voice: `Short sentences, each of which could be the last one. He says what things did and leaves
    the feeling to the thing: a shed has a window, a floor doesn’t want sweeping. He tells it to me
    as one might to an apprentice, and looks up to see whether I have got it.`,
  interpretation: `Len’s story has three beginnings and he reaches the earliest of them last but
    one. First the depot shuts. Then his mother does the sheets. Then, when I ask who has been left
    out, his wife sends him off with a toaster that works. Each beginning takes something away from
    the one before: it wasn’t the job, it wasn’t the mending, it wasn’t even his idea.

    In the middle there is a morning that he tells as the one on which he nearly stopped. He is good
    at something, somebody needs it, and he must not do it. That he also feared to be seen failing
    he adds later, as no part of the story. I have put the two answers into one episode. He did
    not.`,
  episodes: [
    {
      name: 'Tools in the boot',
      when: 'From the Friday to the Tuesday',
      interpretation: `Four days of driving about, ready to help. He is a man with tools and nothing
        is broken.`,
      evidence: ['Len-1'],
    },
    {
      name: 'The shed with a window',
      when: 'The years after that',
      interpretation: `Work turned into the look of work. There is an audience, and he plays to
        it.`,
      evidence: ['Len-2'],
    },
    {
      name: 'The drain',
      when: 'When he was seven, and the day he went back',
      interpretation: `Two times in one answer. He goes to see a hole in a floor, and stays.`,
      evidence: ['Len-3'],
    },
    {
      name: 'The cutters',
      when: 'One February morning, told in two goes',
      interpretation: `First the danger to her, then the danger of being seen. The second was said
        about ten minutes later, when I asked about his hand.`,
      evidence: ['Len-4', 'Len-6'],
    },
    {
      name: 'Down to the bus',
      when: 'The same day, a little later',
      interpretation: `He makes up for something, and nobody has noticed that there was anything to
        make up for.`,
      evidence: ['Len-5'],
    },
    {
      name: 'One o’clock',
      when: 'Every week',
      interpretation: 'He turns down a future and offers me a timetable.',
      evidence: ['Len-7'],
    },
    {
      name: 'The toaster',
      when: 'The day he first went, told last',
      interpretation: `The story’s first cause, kept until I asked for a person. His wife gets one
        sentence and it moves everything.`,
      evidence: ['Len-8'],
    },
  ],
}

/**
 * Here each episode cites one answer, from Kezia-1 to Kezia-8 in the order of the interview, so
 * the number of an episode is also the number of its answer. “Walking with a radiator”, for
 * instance, is third and rests on Kezia-3. An answer inserted early in the interview would leave
 * the later episodes citing the wrong passages until their keys were moved along. The field when
 * gives the time within the story, and in this account it runs forward, from a week in February to
 * now.
 */
export const kezia: ExampleAccount = {
  name: 'Kezia: lent, not given',
  context: `Told in the café at the bus station at eight in the morning, after a night shift, over
    two teas and a plate of chips. She is twenty-six and packs bread. She asked twice whether this
    was the sort of thing that I wanted.`,
  voice: `Quick and in the present tense, with everybody’s lines done in their voices. She tells it
    against herself first, so that nobody else can. Where it gets tender there is a joke ready, and
    sometimes the joke is where it gets tender.`,
  interpretation: `Kezia has been told what her story is. Her mother has a version with a kind old
    man in it, and the council would have liked a photograph. She keeps hers free of both. What
    moves it along is a word in a ledger: lent. A gift would have ended the story, with forty
    pounds. A loan has to be carried back.

    She tells of two moments in which an old man doesn’t look at her. The first makes her furious
    and the second makes her stay. I don’t think that he has changed in between. She had just
    carried the radiator back, and owed nobody anything.`,
  episodes: [
    {
      name: 'Eight quid',
      when: 'A week in February',
      interpretation: 'She has the fire in bed with her and tells it as being stupid.',
      evidence: ['Kezia-1'],
    },
    {
      name: 'Snip',
      when: 'The Saturday',
      interpretation: `One syllable for what takes Len a whole answer. She sees a man who won’t look
        at her.`,
      evidence: ['Kezia-2'],
    },
    {
      name: 'Walking with a radiator',
      when: 'The same day, a little later',
      interpretation: `The funniest part, and the only one with a kind stranger in it. She thanks
        the radiator.`,
      evidence: ['Kezia-3'],
    },
    {
      name: 'Goodnight to the owner',
      when: 'February to April',
      interpretation: 'To be warm on somebody else’s account, every night.',
      evidence: ['Kezia-4'],
    },
    {
      name: 'Lent',
      when: 'April',
      interpretation:
        'The word in the book does what a kindness couldn’t: it asks her to come back.',
      evidence: ['Kezia-5'],
    },
    {
      name: 'Hold that',
      when: 'The same morning, at the door',
      interpretation:
        'Two words that don’t ask how she is. The story turns without anybody looking up.',
      evidence: ['Kezia-6'],
    },
    {
      name: 'Mum’s one',
      when: 'Since then, on the phone',
      interpretation: 'A rival version, told with love and refused with love.',
      evidence: ['Kezia-7'],
    },
    {
      name: 'Dusting it',
      when: 'Now',
      interpretation: 'No ending, but a thing on a shelf that is kept ready for one.',
      evidence: ['Kezia-8'],
    },
  ],
}
