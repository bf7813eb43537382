/*
 * Checks the card that invites a researcher to go on with a study, and the sentence about where
 * the studio was left. The cards table gives resumeWords a state and expects its four texts; the
 * places table does the same for whereYouWere. The functions are pure, so the rows need no set-up
 * and do not depend on each other.
 */
import { expect, test } from 'vitest'
import { resumeWords, whereYouWere } from './resumeWords'

/**
 * Has no interviewTitle, which stands for a study without interviews. An empty title is different:
 * it means an untitled interview.
 */
const placeless = { genuine: false, firstDraft: false }
const transcribing = (measure: string) => ({ label: 'Ruth', kind: 'transcribe', measure }) as const

/**
 * Some states meet several conditions at once to fix which comes first. The first row is genuine
 * and a first draft as well, yet the running job wins. The state type is taken from the function's
 * parameter because its interface is not exported.
 */
const cards: [rule: string, state: Parameters<typeof resumeWords>[0], words: string[]][] = [
  [
    'a transcription comes before all else, and says how far the words are',
    {
      genuine: true,
      firstDraft: true,
      interviewTitle: 'Ada',
      running: transcribing('03:05 of 42:10'),
    },
    [
      'In progress',
      'Ruth',
      'It is being transcribed on this Mac. The words have reached 03:05 of 42:10.',
      'View progress',
    ],
  ],
  [
    'a transcription without a measure says no more',
    { ...placeless, running: transcribing('Nearly there.') },
    ['In progress', 'Ruth', 'It is being transcribed on this Mac.', 'View progress'],
  ],
  [
    'a recording whose turn has not come is not being transcribed yet',
    { ...placeless, running: { ...transcribing('Waiting to start'), isQueued: true } },
    ['In progress', 'Ruth', 'It is waiting to start.', 'View progress'],
  ],
  [
    'a job without a label has a name all the same',
    { ...placeless, running: { label: '', kind: 'diarize' } },
    [
      'In progress',
      'Processing interview',
      'Your recording is being processed on this Mac.',
      'View progress',
    ],
  ],
  [
    'a study without interviews asks for the first',
    placeless,
    ['Begin', 'Your first interview', 'Import a recording to begin.', 'Add interview'],
  ],
  [
    'a recording that waits is not forgotten',
    { ...placeless, recording: 'tape.mp3' },
    ['Begin', 'tape.mp3', 'This recording is waiting to be transcribed.', 'Go to Interviews'],
  ],
  [
    'an interview with saved passages has been read',
    { ...placeless, analysed: true, interviewTitle: 'Ada' },
    ['Continue', 'Ada', 'You were reading their interview.', 'Continue'],
  ],
  [
    'a place that is remembered comes before a first draft',
    { genuine: true, firstDraft: true, interviewTitle: '', where: 'You were there.' },
    ['Continue where you left off', 'Untitled interview', 'You were there.', 'Continue'],
  ],
  [
    'a first draft is listened to',
    { ...placeless, firstDraft: true, interviewTitle: 'Ada' },
    ['Begin', 'Ada', 'Their interview is transcribed and ready to listen back to.', 'Listen back'],
  ],
  [
    'any other interview is read',
    { ...placeless, interviewTitle: 'Ada' },
    ['Begin', 'Ada', 'Their interview is ready for a first reading.', 'Begin reading'],
  ],
]
// The four words of a row are unpacked in the order eyebrow, heading, body, button, so a new row
// must keep to it.
for (const [rule, state, [eyebrow, heading, body, button]] of cards) {
  test(rule, () => expect(resumeWords(state)).toEqual({ eyebrow, heading, body, button }))
}

const reflexive = { method: 'reflexive_ta', studioPage: 'petbuilder' } as const

/**
 * Shares its studio page with the reflexive place above, but reaches its stage by another
 * condition: the method shows no IPA tools and the page is neither findings nor exports.
 */
const grounded = { method: 'grounded_theory', studioPage: 'petbuilder' } as const

/**
 * Theme names are trimmed, and a blank one is left out along with its quotation marks. The last
 * row has a stage name that must be ignored, since for ipa the page decides the sentence.
 */
const places: [place: Parameters<typeof whereYouWere>[0], words: string][] = [
  [
    { ...reflexive, stageName: 'Review themes', themeName: ' Living in limbo ' },
    'You were in Review themes, with “Living in limbo”.',
  ],
  [{ ...reflexive, stageName: 'Build themes', themeName: '  ' }, 'You were in Build themes.'],
  [reflexive, 'You were reading their interview.'],
  [{ ...grounded, stageName: 'Develop categories' }, 'You were in Develop categories.'],
  [grounded, 'You were reading their interview.'],
  [
    { method: 'framework', studioPage: 'annotate', stageName: 'Chart and compare' },
    'You were in Chart and compare.',
  ],
  [{ method: 'ipa', studioPage: 'annotate' }, 'You were reading their interview.'],
  [
    { method: 'ipa', studioPage: 'petbuilder', stageName: 'Read & code' },
    'You were building personal themes.',
  ],
]
for (const [place, words] of places) {
  // The title falls back to the studio page for places without a stage name, which keeps the two
  // ipa rows and the others apart in the results.
  test(`${place.method} at ${place.stageName ?? place.studioPage}: ${words}`, () => {
    expect(whereYouWere(place)).toBe(words)
  })
}
