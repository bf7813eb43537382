import { expect, test } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { codebookRequests } from '../analysis/records/codebookRequests'
import type { RequestContext } from '../requests/handlers'
import { createProject } from '../store/projects'
import { addPseudonym } from '../store/pseudonyms'
import { renameInterview } from '../transcript/renameInterview'
import { unlistedNames } from './unlistedNames'

temporaryDataFolder()

test('names are told that are on no list and stand in the study’s writing', () => {
  const project = createProject({ title: 'Tides' }).id
  const titles = ['Ada Petrov | pilot', 'Ruth', 'Tom', 'Interview 04']
  for (const [index, title] of titles.entries()) {
    addInterview(project, `${index}`, makeDocument({ text: 'Zoe left.' }))
    renameInterview(`${index}`, title)
  }
  addPseudonym(project, { real_value: 'Ruth', pseudonym: 'Mia' })
  addPseudonym(project, { real_value: 'Noé Hall', pseudonym: 'Leo Marsh', category: 'person' })
  const short_definition = 'Waits.\nAda Petrov does, and Ruth in Interview 04. No, Noé left.'
  codebookRequests.add({} as RequestContext, project, { name: 'Tide', short_definition })
  expect(unlistedNames(project)).toEqual(['Ada Petrov', 'Noé'])
})
