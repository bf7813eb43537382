import { mkdirSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Code, LegacyTheme } from '../../shared/coding/codes'
import type { GroupTheme, PersonalTheme } from '../../shared/ipa/ipaThemes'
import type { DiaryEntry } from '../../shared/records/diary'
import type { SupervisionMeeting } from '../../shared/records/supervision'
import type { Todo } from '../../shared/records/todos'
import { addInterview } from '../../testing/addInterview'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import type { RequestContext } from '../requests/handlers'
import { analysisDir } from '../store/analysisFolder'
import { createProject } from '../store/projects'
import { type ChangingStudy, withoutUndo } from '../store/writeRecords'
import { writeAnnotations } from './coding/annotations'
import { codeSourcePassage } from './coding/codeSourcePassage'
import { ipaRequests as ipa } from './ipa/ipaRequests'
import { analysisRequests as analysis } from './notes/analysisRequests'
import { studioNotesRequests as studioNotes } from './notes/studioNotesRequests'
import { codebookRequests as codebook } from './records/codebookRequests'
import { diaryRequests as diary } from './records/diaryRequests'
import { studyContextRequests as studyContext } from './records/studyContextRequests'
import { supervisionRequests as supervision } from './records/supervisionRequests'
import { themesRequests as themes } from './records/themesRequests'
import { todosRequests as todos } from './records/todosRequests'

temporaryDataFolder()

const request = {} as RequestContext

let project: ChangingStudy
let todo: Todo
let meeting: SupervisionMeeting
let entry: DiaryEntry
let sea: Code
let tide: Code
let theme: LegacyTheme
let pet: PersonalTheme
let get: GroupTheme
beforeEach(() => {
  project = withoutUndo(createProject({ title: 'Tides' }).id)
  todo = todos.add(request, project, 'Read') as Todo
  studyContext.set(request, project, { sample: 'Six' })
  studioNotes.set(request, project, 'map', 'Hm.')
  meeting = supervision.add(request, project, { date: '2025-03-04' }) as SupervisionMeeting
  const link = { meeting_id: meeting.id, part: 'notes' } as const
  entry = diary.add(request, project, { text: 'Kept.', supervision: link }) as DiaryEntry
  diary.add(request, project, { text: 'Kept.', supervision: { meeting_id: '', part: 'bring' } })
  analysis.create(request, project, 'memos', 'Sea')
  theme = themes.add(request, project, { name: 'Home' }) as LegacyTheme
  sea = codebook.add(request, project, { name: 'Sea', linked_theme: 'Home' }) as Code
  tide = codebook.add(request, project, { name: 'Tide' }) as Code
  pet = ipa.addPet(request, project, { name: 'Loss' }) as PersonalTheme
  get = ipa.addGet(request, project, { name: 'Change' }) as GroupTheme
  const links = { theme: 'Home', pet: 'Loss', get: 'Change', code_ids: [sea.id] }
  writeAnnotations(project, [makeAnnotation(links)])
  addInterview(project, 'one', makeDocument({ text: 'We waited.' }))
})

const THEMED = ['ipa.json', 'annotations.json']
const PASSAGE = { transcriptId: 'one', segmentId: 'turn-1', start: 0, end: 9 }

const changes: [operation: string, writes: string[], change: () => unknown][] = [
  ['todos.add', ['todos.json'], () => todos.add(request, project, 'Write')],
  ['todos.update', ['todos.json'], () => todos.update(request, project, todo.id, { done: true })],
  [
    'todos.prefs.set',
    ['todos.json'],
    () => todos.prefs.set(request, project, { dismissed: ['a'] }),
  ],
  [
    'studyContext.set',
    ['study-context.json'],
    () => studyContext.set(request, project, { sample: '' }),
  ],
  ['diary.add', ['diary.json'], () => diary.add(request, project, { text: 'New.' })],
  ['diary.update', ['diary.json'], () => diary.update(request, project, entry.id, { text: '' })],
  ['diary.remove', ['diary.json'], () => diary.remove(request, project, entry.id)],
  [
    'supervision.add',
    ['supervision.json', 'diary.json'],
    () => supervision.add(request, project, { date: '9999-01-01' }),
  ],
  [
    'supervision.remove',
    ['supervision.json', 'diary.json'],
    () => supervision.remove(request, project, meeting.id),
  ],
  [
    'supervision.agree',
    ['supervision.json'],
    () => supervision.agree(request, project, meeting.id, 'Rest'),
  ],
  ['studioNotes.set', ['studio-notes.json'], () => studioNotes.set(request, project, 'map', '')],
  [
    'studioNotes.keep',
    ['studio-notes.json', 'diary.json'],
    () => studioNotes.keep(request, project, 'map', { text: 'Hm.' }),
  ],
  ['analysis.write', ['memos/Sea.md'], () => analysis.write(request, project, 'memos/Sea.md', '')],
  [
    'codebook.merge',
    ['annotations.json', 'codebook.json'],
    () => codebook.merge(request, project, sea.id, tide.id),
  ],
  [
    'themes.update',
    ['themes.json', 'annotations.json', 'codebook.json'],
    () => themes.update(request, project, theme.id, { name: 'Away' }),
  ],
  ['ipa.updatePet', THEMED, () => ipa.updatePet(request, project, pet.id, { name: 'Grief' })],
  ['ipa.removePet', THEMED, () => ipa.removePet(request, project, pet.id)],
  ['ipa.updateGet', THEMED, () => ipa.updateGet(request, project, get.id, { name: 'Growth' })],
  ['ipa.removeGet', THEMED, () => ipa.removeGet(request, project, get.id)],
  [
    'Coding a passage',
    ['codebook.json', 'annotations.json'],
    () => codeSourcePassage(project, { ...PASSAGE, name: 'Waiting' }),
  ],
]
for (const [operation, writes, change] of changes) {
  for (const file of writes) {
    test(`${operation} changes nothing when ${file} can’t be written`, () => {
      mkdirSync(join(analysisDir(project), `${file}.tmp`))
      const before = analysisFiles()
      vi.spyOn(console, 'error').mockReturnValue()
      expect(change).toThrow('EISDIR')
      expect(analysisFiles()).toEqual(before)
    })
  }
}

/** All but the undo steps: a refused change leaves one that changes nothing. */
function analysisFiles(): Record<string, string> {
  const entries = readdirSync(analysisDir(project), { recursive: true, withFileTypes: true })
  const paths = entries
    .filter((entry) => entry.isFile() && !entry.parentPath.includes('.history'))
    .map(({ parentPath, name }) => join(parentPath, name))
  return Object.fromEntries(paths.map((path) => [path, readFileSync(path, 'utf8')]))
}
