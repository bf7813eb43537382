import { expect, test } from 'vitest'
import { makeStudy } from '../../../tools/study/makeStudy'
import { byId } from '../../shared/plain/byId'
import { whoSays } from '../../shared/speakers/whoSays'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { listAnnotations } from '../analysis/coding/annotations'
import { getDb } from './database'
import { getProjectDetail } from './projectDetail'
import { createProject, setParticipantPseudonym } from './projects'
import { addPseudonym } from './pseudonyms'

temporaryDataFolder()

test('an interview is known by its participant once anything tells who that is', () => {
  const { projectId, interviewIds } = makeStudy({
    ...{ interviews: 10, turns: 60, extracts: 200, steps: 0 },
  })
  const known = () => {
    const interviews = byId(getProjectDetail(projectId).transcripts)
    return interviewIds.map((id) => interviews.get(id)?.participant)
  }
  const recognised = ['', '', 'Trevor', '', '']
  expect(known()).toEqual(['Alma', 'Adrian', 'Bettina', 'Basil', 'Celia', ...recognised])

  const interviews = byId(getProjectDetail(projectId).transcripts)
  const quoted = interviewIds.map((id) => {
    const own = listAnnotations(projectId).filter(({ transcript_id }) => transcript_id === id)
    return [...new Set(own.map((extract) => whoSays(extract, interviews.get(id))))].sort()
  })
  expect(quoted).toEqual([
    ...[['Alma'], ['Adrian'], ['Bettina'], ['Basil'], ['Celia']],
    ['Interview 06, Needs review', 'Interview 06, Speaker 2'],
    ...[['Interview 07, Speaker 2'], ['Trevor'], ['Maureen', 'Vincent'], ['Interview 10']],
  ])

  // Earlier versions kept the names alone.
  getDb().exec('UPDATE speakers SET words = NULL')
  // What a study calls everybody tells nobody apart.
  setParticipantPseudonym(projectId, 'alma')
  expect(known()).toEqual(['Marion', 'Adrian', 'Bettina', 'Basil', 'Celia', ...recognised])
})

test('the label that a participant was given stands for their name also where they are quoted', () => {
  const { id } = createProject({ title: 'Tea' })
  const said = makeDocument({ speaker: 'Interviewer' }, { speaker: 'Ruth', text: 'It rained.' })
  addInterview(id, 'talk', { ...said, participant_pseudonym: 'P01' })
  const [talk] = getProjectDetail(id).transcripts
  const names = said.segments.map((turn) => whoSays(turn, talk))
  expect([talk?.participant, ...names]).toEqual(['P01', 'Interviewer', 'P01'])
})

test('a participant who says less than whoever asks is known by the list of pseudonyms', () => {
  const { id } = createProject({ title: 'Tea' })
  addPseudonym(id, { real_value: 'Tom', pseudonym: 'Leo', category: 'person' })
  const asked = { speaker: 'Ruth', text: 'And then it rained for the rest of the day?' }
  const said = makeDocument(asked, { speaker: 'Tom', text: 'It did.' })
  addInterview(id, 'talk', { ...said, participant_pseudonym: 'Leo' })
  const [talk] = getProjectDetail(id).transcripts
  expect(said.segments.map((turn) => whoSays(turn, talk))).toEqual(['Ruth', 'Leo'])
  expect(talk?.askers).toEqual(['Ruth'])
})
