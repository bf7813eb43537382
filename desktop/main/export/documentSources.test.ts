/*
 * Checks what a document says of an interview or a study: whose names stand in it, who asks and
 * who answers, and which title, kind and details it has. Each test starts from a project in which
 * Zoe has the pseudonym Ada, so a Zoe in a pseudonymised document is a name that was let through.
 */
import { beforeEach, expect, test } from 'vitest'
import type { StudyDocumentRequest } from '../../shared/paper/paper'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { addInterview } from '../../testing/addInterview'
import { addRecording } from '../../testing/addRecording'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { createProject, setProjectInterviewer } from '../store/projects'
import { addPseudonym } from '../store/pseudonyms'
import { pictureUrls } from './documentPictures'
import { preparedTranscript } from './preparedTranscript'
import { describeStudy, studyPeople } from './studyPeople'
import { studySource } from './studySource'
import { describeTranscript } from './transcriptSource'

temporaryDataFolder()

let project: string
beforeEach(() => {
  const study = { study_title: 'Zoe’s tides', method_type: 'ipa' }
  project = createProject({ title: 'Tides', ...study }).id
  addPseudonym(project, { real_value: 'Zoe', pseudonym: 'Ada' })
})

/** An interview whose turns are spoken by these people, one after the other. */
const spokenBy = (participant: string, ...speakers: string[]): TranscriptDocument => ({
  ...makeDocument(
    ...speakers.map((speaker) => ({ speaker, text: 'Yes.', anonymised_text: 'Yes.' })),
  ),
  participant_pseudonym: participant,
})

const speakers: [
  participant: string,
  labels: string[],
  participants: string[],
  askers: string[],
][] = [
  ['', ['Interviewer', 'Maya', 'Maya'], ['Maya'], ['Interviewer']],
  ['', ['I', 'P1', 'P2'], [], ['I']],
  ['Q', ['Q', 'Sam Hill'], ['Q'], ['Sam Hill']],
  ['Zoe', ['Zoe', 'IV1'], ['Ada'], ['IV1']],
]
for (const [participant, labels, participants, askers] of speakers) {
  test(`${labels.join(' and ')} are told apart`, () => {
    // Set for each row, though only the third has Sam Hill among its speakers.
    setProjectInterviewer(project, { name: 'Sam Hill', avatarId: null })
    addInterview(project, 'Ann', spokenBy(participant, ...labels))
    const prepared = preparedTranscript(project, 'Ann', true, false)
    const { people } = describeTranscript(project, 'Ann', 'clean_docx', prepared)
    // Empty names and repeated ones are taken out, as only who is named matters here.
    const names = people.participants.flatMap((person) => person.names).filter(Boolean)
    expect([...new Set(names)]).toEqual(participants)
    expect(people.interviewerLabels).toEqual(askers)
  })
}

test('original names are those by which participants speak', () => {
  // The interview names its participant by the pseudonym while the turns have the real name, so
  // the original name has to be found again.
  addInterview(project, 'Ann', spokenBy('Ada', 'Interviewer', 'Zoe'))
  const { document } = preparedTranscript(project, 'Ann', false, false)
  expect(document.participant_pseudonym).toBe('Zoe')
  expect(studyPeople(project, false).participants[0]?.names).toEqual(['Zoe'])
  expect(studyPeople(project, true).participants[0]?.names).toEqual(['Ada'])
})

// The participant is already written as Ada. Putting the pseudonyms over that once more would make
// it Una, which is somebody else's.
test('a participant keeps the pseudonym that is somebody else’s name', () => {
  addInterview(project, 'Ann', spokenBy('Ada', 'Interviewer', 'Zoe'))
  addPseudonym(project, { real_value: 'Ada', pseudonym: 'Una' })
  expect(studyPeople(project, true).participants[0]?.names).toEqual(['Ada'])
  const { document } = preparedTranscript(project, 'Ann', true, false)
  expect(document.participant_pseudonym).toBe('Ada')
})

test('an interview says what it is, and with pseudonyms not whose', () => {
  // These 65 seconds are the 01:05 among the details below.
  addRecording(project, 'tape', { duration_seconds: 65 })
  addInterview(project, 'Zoe, May', spokenBy('Zoe', 'Zoe'), { audio_file_id: 'tape' })
  const describe = (anonymised: boolean) => {
    const prepared = preparedTranscript(project, 'Zoe, May', anonymised, false)
    return describeTranscript(project, 'Zoe, May', 'clean_docx', prepared).describe({})
  }
  expect(describe(false)).toMatchObject({
    ...{ title: 'Zoe, May', kind: 'Clean transcript', study: 'Zoe’s tides' },
    details: [
      ['Participant', 'Zoe'],
      ['Interviewer', ''],
      ['Method', expect.stringContaining('IPA')],
      ['Turns', '1'],
      ['Recording', '01:05'],
      ['Exported', expect.stringMatching(/^\w+day \d+ \w+ \d{4}$/)],
      ['Names', 'Original names'],
    ],
  })
  // The interview's own title holds the real name, so the participant's pseudonym takes its place.
  expect(describe(true)).toMatchObject({ title: 'Ada', study: 'Ada’s tides' })
  // Searches the whole description, so that the name is also found in a detail that the line above
  // does not compare.
  expect(JSON.stringify(describe(true))).not.toContain('Zoe')
})

/**
 * Only eight bytes, which is enough to be taken for a picture here.
 */
const PNG = `data:image/png;base64,${Buffer.from('89504e470d0a1a0a', 'hex').toString('base64')}`

test('a face stands beside one name, and beside nobody’s while nobody is named', () => {
  for (const [interview, participant] of [
    ['1', 'Zoe'],
    ['2', 'Participant'],
    ['3', 'Participant'],
    ['4', 'Zoe'],
    ['5', 'the interviewee'],
  ] as const) {
    addInterview(project, interview, spokenBy(participant))
  }
  const pictures = { participants: { 1: PNG, 2: PNG, 3: PNG, 4: `${PNG}A=`, 5: PNG } }
  const people = studyPeople(project, true)
  // The interviews come in the order 5, 4, 3, 2, 1. Only 4 and 1 name somebody; "Participant" and
  // "the interviewee" say no name, so theirs is empty.
  expect(people.participants.map(({ names }) => names.join())).toEqual([
    ...['', 'Ada', '', '', 'Ada'],
  ])
  // Interview 4 comes to the name Ada first, but what was added to its text makes it no picture.
  // The name stays free, and interview 1 gives it a face. The pictures of 2, 3 and 5 have no name
  // to stand beside.
  expect(Object.keys(pictureUrls(pictures, people))).toEqual(['Ada'])
  expect(pictureUrls({ participants: { 5: `${PNG} ` } }, people)).toEqual({})
})

/**
 * What is expected of a project that holds one interview and nothing else, hence the counts of 0.
 * That interview is called Zoe, so findings for it alone go by Interview 01 in label and title.
 */
const documents: [StudyDocumentRequest, label: string, title: string, kind: string][] = [
  [{ kind: 'findings' }, 'IPA findings', 'Ada’s tides', 'Findings'],
  [
    { kind: 'findings', transcriptId: 'Zoe' },
    ...(['Interview 01 findings', 'Interview 01', 'Findings for one case'] as const),
  ],
  [{ kind: 'get-summary' }, 'Group themes summary', 'Group themes', '0 group themes'],
  [
    { kind: 'quotebank', annotationIds: [] },
    ...(['Saved quotations', 'Saved quotations', '0 saved quotations'] as const),
  ],
  [{ kind: 'supervision' }, 'Supervision record', 'Supervision record', '0 supervisions'],
]
for (const [request, label, title, kind] of documents) {
  test(`${label} is what the document says it is`, async () => {
    addInterview(project, 'Zoe', spokenBy('Zoe'))
    const source = studySource(project, request, true)
    expect(source.label).toBe(`${label}, pseudonymised`)
    const about = describeStudy(project, await source.read(), true, {})
    expect(about).toMatchObject({ title, kind, names: 'Pseudonyms applied' })
    // Only the request for saved quotations carries a list of chosen ones, so no other document
    // may have this detail.
    expect(about.details.some(([name]) => name === 'Chosen')).toBe(request.kind === 'quotebank')
  })
}

test('findings that are still to come say so', async () => {
  addInterview(project, 'Zoe', spokenBy('Zoe'))
  // Without themes there is still a section, whose heading tells the reader why nothing follows.
  const { payload } = await studySource(project, { kind: 'findings' }, true).read()
  expect(payload).toMatchObject({ sections: [{ heading: 'No personal themes yet' }] })
})

test('a document that nobody makes is refused', () => {
  // Plain objects inherit something called toString, so a kind that is merely looked up in one
  // would seem to exist. The refusal has to come at once, before anything is read.
  const request = { kind: 'toString' } as unknown as StudyDocumentRequest
  expect(() => studySource(project, request, false)).toThrow('That document is not one')
})
