/*
 * Pins down what exports and interviews are called. A label is cleaned and shortened, then gets
 * the time and, if the name is taken, a number. Interviews that must not show their titles are
 * called by numbers, which `neutralTitles` gives out over the whole list.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import { basename } from 'node:path'
import { expect, test } from 'vitest'
import { neutralTitles } from '../../shared/study/neutralTitles'
import { addInterview } from '../../testing/addInterview'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { userDataDir } from '../store/dataFolder'
import { createProject } from '../store/projects'
import { exportFileName, exportFolderPath, exportPath, titledLabel } from './exportNames'
import { interviewLabel } from './interviewLabel'

temporaryDataFolder()

/**
 * Months count from 0, so 9 is October. The time is local, and stands in the names with a full
 * stop for its colon.
 */
const morning = new Date(2026, 9, 4, 9, 5)

/**
 * The end that tells of pseudonyms comes on top of the 80 characters. The Thai letter takes three
 * bytes in UTF-8, so 66 of them make 198 bytes and one more would make 201.
 */
const names: [rule: string, label: string, name: string][] = [
  ['leaves out what files can’t be called', ' Study: wave\n1/2 ', 'Study wave 1 2'],
  ['hides no file behind a full stop', ' ...and then?', 'and then'],
  ['has a name for nothing', ' /: ', 'Export'],
  ['keeps 80 characters', 'x'.repeat(100), 'x'.repeat(80)],
  [
    'keeps the end that tells of pseudonyms',
    `${'x'.repeat(100)}, pseudonymised`,
    `${'x'.repeat(80)}, pseudonymised`,
  ],
  ['keeps what a file system takes', 'ก'.repeat(100), 'ก'.repeat(66)],
]
for (const [rule, label, name] of names) {
  test(`the name of an export ${rule}`, () => {
    expect(exportFileName(label, 'md', morning)).toBe(`${name} 2026-10-04 09.05.md`)
  })
}

// The title alone has 240 characters, so cutting the finished label at its end would lose the
// words "analysis table".
test('the name of a file says what it is, however long the title before that', () => {
  const label = titledLabel('Tides '.repeat(40), 'analysis table')
  expect(exportFileName(label, 'csv', morning)).toMatch(/^Tides .* Tides analysis table 2026/)
})

test('an export never takes the place of an earlier one', () => {
  // Looks for a free name at each call. The file takes the plain name and the folder takes (2),
  // which leaves (3), so either sort of entry blocks a name.
  const file = () => exportPath(userDataDir(), 'Codebook', 'md', morning)
  writeFileSync(file(), '')
  mkdirSync(file())
  expect(basename(file())).toBe('Codebook 2026-10-04 09.05 (3).md')

  const folder = () => exportFolderPath(userDataDir(), 'Notes', morning)
  writeFileSync(folder(), '')
  expect(basename(folder())).toBe('Notes 2026-10-04 09.05 (2)')
})

test('an interview is called by its title, or by its number', () => {
  const { id } = createProject({ title: 'Tides' })
  // The order of adding counts: "second" gets 02 as the second of three. An id that isn't found
  // gives a bare "Interview" both ways.
  for (const interview of ['first', 'second', 'third']) addInterview(id, interview)
  const labels = [true, false].map((pseudonymised) => interviewLabel(id, 'second', pseudonymised))
  expect(labels).toEqual(['Interview 02', 'second'])
  expect(interviewLabel(id, 'gone', true)).toBe('Interview')
  expect(interviewLabel(id, 'gone', false)).toBe('Interview')
})

/**
 * The numbers stand in the order of the titles. In the fourth case the first title takes 2,
 * "Interview 02" finds it taken and gets 1, the lowest one left, and 0 doesn't count as a number,
 * so the last gets 3.
 */
const numbered: [rule: string, oldestFirst: string[], numbers: string][] = [
  ['names give way to numbers, the oldest first', ['Zoe Hill', 'Ann', ''], '01 02 03'],
  [
    'a title with a number keeps it',
    ['Interview 03', 'interview 1', 'Interview 2: Zoe'],
    '03 01 02',
  ],
  ['names take the numbers that are left', ['Zoe Hill', 'Interview 01', 'Ann'], '02 01 03'],
  ['no number is given twice', ['Interview 2', 'Interview 02', 'Interview 0'], '02 01 03'],
  ['a year is no number', ['Interview 2026 with Zoe', 'Interview 120'], '01 120'],
]
for (const [rule, titles, numbers] of numbered) {
  test(rule, () => {
    const interviews = titles.map((title, index) => ({ id: String(index), title }))
    // Handed over with the newest first, while the numbers begin with the oldest. The ids bring
    // the answers back into the order of `titles`.
    const shown = neutralTitles(interviews.toReversed())
    expect(interviews.map(({ id }) => shown.get(id)?.replace('Interview ', '')).join(' ')).toBe(
      numbers,
    )
  })
}
