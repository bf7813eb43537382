import { beforeEach, expect, test } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { exportTextFilter } from '../analysis/coding/exportAnnotations'
import { setTranscriptPseudonymised } from '../store/interviews'
import { createProject } from '../store/projects'
import { addPseudonym } from '../store/pseudonyms'

temporaryDataFolder()

let project: string
beforeEach(() => {
  project = createProject({ title: 'Roads' }).id
  addPseudonym(project, { real_value: 'Ruth', pseudonym: 'Mia' })
  const speakers = ['Interviewer', 'Leila Haddad', 'June', 'Mother']
  addInterview(project, 'one', makeDocument(...speakers.map((speaker) => ({ speaker }))))
})

const exported = (text: string) => exportTextFilter(project, { anonymised: true })(text)

test('what names somebody who speaks and isn’t listed is refused, until their interview is checked', () => {
  const written = 'Leila was never alone on the road, said Ruth.'
  expect(() => exported(written)).toThrow('You wrote of “Leila”, who speaks in “one”')
  setTranscriptPseudonymised('one', true)
  expect(exported(written)).toBe('Leila was never alone on the road, said Mia.')
  setTranscriptPseudonymised('one', false)
  addPseudonym(project, { real_value: 'Leila Haddad', pseudonym: 'Ada Hill' })
  expect(exported('Leila Haddad, and Ruth')).toBe('Ada Hill, and Mia')
})

test('whoever was left standing may still be named once a line is corrected', () => {
  const turns = [{ text: 'I waitd.', anonymised_text: 'I waitd.' }, { text: 'I waited.' }]
  const tom = { speaker: 'Tom', anonymised_speaker: 'Tom' }
  addInterview(project, 'two', makeDocument(...turns.map((turn) => ({ ...tom, ...turn }))))
  expect(exported('Tom was calm.')).toBe('Tom was calm.')
})

test('what names nobody leaves at once', () => {
  const written = 'In June her mother came, and the interviewer asked.'
  expect(exported(written)).toBe(written)
})

test('whoever an interview is called after is refused too, until it is checked', () => {
  const turn = { speaker: 'Participant', text: 'I waited.' }
  const checked = { ...turn, anonymised_text: turn.text, anonymised_speaker: turn.speaker }
  addInterview(project, 'anna', makeDocument(turn), { title: 'Anna Walker' })
  const corrected = makeDocument(checked, { ...turn, text: 'And left.' })
  addInterview(project, 'tom', corrected, { title: 'Tom Hall' })
  expect(() => exported('Anna was calm.')).toThrow('“Anna”, which is in the title of “Anna Walker”')
  expect(exported('Tom was calm.')).toBe('Tom was calm.')
})

const titles: [title: string, written: string, told?: string][] = [
  ['Interview with Sam', 'Sam waits.', 'Sam'],
  ['Anna & Tom, second round', 'Tom waits.', 'Tom'],
  ['王小明', '小明在等。', '小明'],
  ['Anna', 'In Anna’s account, and in Anna’s case, she waits.', 'Anna'],
  ['Leeds', 'In Leeds, they wait. They grew up in Leeds.'],
  ['Night Shift', 'Night work: the night is long.'],
  ['Teacher 1', 'Teacher 1 waits.'],
]
for (const [title, written, told] of titles) {
  test(`beside an unchecked interview called “${title}”, “${written}” names ${told ?? 'nobody'}`, () => {
    addInterview(project, 'titled', makeDocument({ text: 'I waited.' }), { title })
    if (told) expect(() => exported(written)).toThrow(`You wrote of “${told}”`)
    else expect(exported(written)).toBe(written)
  })
}

test('a damaged interview keeps from leaving only what names whoever it is called after', () => {
  addInterview(project, 'damaged', undefined, { title: 'Anna Walker' })
  expect(exported('They wait.')).toBe('They wait.')
  expect(() => exported('Anna waits.')).toThrow('You wrote of “Anna”')
  addPseudonym(project, { real_value: 'Anna', pseudonym: 'Ida' })
  addPseudonym(project, { real_value: 'Anna Walker', pseudonym: 'Ida Hill' })
  expect(exported('Anna waits.')).toBe('Ida waits.')
})
