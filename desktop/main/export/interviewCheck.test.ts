import { beforeEach, expect, test } from 'vitest'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { exportTextFilter } from '../analysis/coding/exportAnnotations'
import { setTranscriptPseudonymised } from '../store/interviews'
import { createProject } from '../store/projects'
import { addPseudonym } from '../store/pseudonyms'
import { loadTranscript } from '../store/transcriptDocuments'
import { interviewCheck } from './interviewCheck'

temporaryDataFolder()

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  addPseudonym(project, { real_value: 'Zoe Hall', pseudonym: 'Ada Hill', category: 'person' })
})

function refused(turns: Partial<TranscriptSegment>[], title = 'Interview 04', isChecked = false) {
  addInterview(project, 'one', makeDocument(...turns), { title })
  setTranscriptPseudonymised('one', isChecked)
  const check = interviewCheck(project, true)
  return () => check('one', loadTranscript(project, 'one'))
}

const asked = { speaker: 'Helen', anonymised_speaker: 'Helen', text: 'And?' }
const said = { speaker: 'Zoe Hall', anonymised_speaker: 'Ada Hill', text: 'I waited at low tide.' }

const left = { speaker: 'Leila', anonymised_speaker: 'Leila' }
const seen = { ...left, text: 'Hall, they said.', anonymised_text: 'Hall, they said.' }
const corrected = { ...left, text: 'The Hall was cold.' }

const leaving: [what: string, turns: Partial<TranscriptSegment>[]][] = [
  ['whose names are all listed', [{ speaker: 'Zoe Hall', text: 'I waited.' }]],
  ['that names nobody', [{ speaker: 'Speaker 2', text: 'I waited.' }]],
  ['of a group', ['Mother', 'Student 2', 'F3'].map((speaker) => ({ speaker }))],
  [
    'of roles',
    ['R', 'B1', 'PT1', 'Midwife', 'Support worker', 'Mum and dad', 'Entrevistadora'].map(
      (speaker) => ({ speaker }),
    ),
  ],
  ['that was corrected after its interviewer was left standing', [asked, said]],
  ['that was corrected after other names were left standing', [seen, corrected]],
]
for (const [what, turns] of leaving) {
  test(`an interview ${what} is quoted at once`, () => expect(refused(turns)).not.toThrow())
}

const staying: [what: string, turns: Partial<TranscriptSegment>[], title?: string][] = [
  ['speaks under an unlisted name', [{ speaker: 'Leila', text: 'I waited.' }]],
  ['speaks under initials', [{ speaker: 'AW1', text: 'I waited.' }]],
  ['is greeted by half a name', [{ text: 'Zoe, they said.' }]],
  ['is named in a corrected line alone', [seen, { ...corrected, text: 'Zoe, they said.' }]],
  ['has a new name since', [seen, { speaker: 'Amina', anonymised_speaker: '', text: 'Yes.' }]],
  ['gives the name after which it is called', [{ text: 'My name is Anna.' }], 'Anna Walker'],
  [
    'had a pseudonym that the list no longer gives',
    [{ text: 'I am Ruth.', anonymised_text: 'I am Mia.' }],
  ],
]
for (const [who, turns, title] of staying) {
  test(`an interview is not quoted while somebody ${who}, unless it was checked`, () => {
    expect(refused(turns, title)).toThrow('has names that are not on the list')
    setTranscriptPseudonymised('one', true)
    expect(() => interviewCheck(project, true)('one', loadTranscript(project, 'one'))).not.toThrow()
  })
}

test('whoever asks in every interview is asked about once', () => {
  const helen = { speaker: 'Helen', text: 'And?' }
  const interview = makeDocument(helen, { speaker: 'Speaker 2', text: 'I waited at low tide.' })
  for (const id of ['one', 'two']) addInterview(project, id, interview)
  const quoted = () => interviewCheck(project, true)('two', loadTranscript(project, 'two'))
  const written = () => exportTextFilter(project, { anonymised: true })('Helen was ill.')
  for (const leave of [quoted, written]) expect(leave).toThrow('Check')
  setTranscriptPseudonymised('one', true)
  for (const leave of [quoted, written]) expect(leave).not.toThrow()
})
