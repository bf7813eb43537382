import { expect, test } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { listArrangements, saveArrangement } from '../analysis/ipa/caseArrangements'
import { undo } from '../store/history'
import { createProject } from '../store/projects'
import { changeSpeakers } from './changeSpeakers'

temporaryDataFolder()

test('a statement stays in its cluster when it is in another turn once speakers are told apart', () => {
  const project = createProject({ title: 'Tides', method_type: 'ipa' }).id
  const waiting = { experiential_statement: 'Waiting' }
  addInterview(project, 'one', makeDocument({ text: 'When? At low tide.', ...waiting }))
  const groups = [{ id: 'sea', name: 'Sea', statement_keys: ['segment:turn-1'] }]
  const draft = { id: 'all', transcript_id: 'one', name: 'All', groups, set_aside: [], reasons: {} }
  saveArrangement(project, draft)
  const keys = () => listArrangements(project, 'one')[0]?.groups[0]?.statement_keys

  const apart = makeDocument({ text: 'When?' }, { text: 'At low tide.', ...waiting })
  changeSpeakers(project, 'one', 'Identify speakers', apart)
  expect(keys()).toEqual(['segment:turn-2'])
  undo(project)
  expect(keys()).toEqual(['segment:turn-1'])
})
