import { expect, test } from 'vitest'
import { titledPeople } from './titledPeople'

const LIST = [{ real_value: 'Ruth Hall', pseudonym: 'Mia Marsh', category: 'person' }] as const

const cases: [title: string, text: string, told: string[]][] = [
  ['Anna Walker', 'My name is Anna Walker.', ['Anna Walker']],
  ['Anna Walker', 'Anna, they said, walk on.', ['Anna Walker']],
  ['Anna Walker', 'I had a walker then.', []],
  ['Interview 2 with Anna and Tom’s wife | Leeds', 'Anna and Tom left.', ['Anna', 'Tom']],
  ['anna at home', 'They call me Anna.', ['Anna']],
  ['Anna_Walker_2', 'Anna, they said.', ['Anna Walker']],
  ['Hope', 'I hope so. They call me Hope.', ['Hope']],
  ['王小明', '我叫王小明。', ['王小明']],
  ['Helen Marsh', 'Helen Marsh asked me.', []],
  ['Ruth Hall', 'Ruth Hall is my name.', []],
  ['Morning shift', 'Hard. Morning shift was hard, each morning.', []],
  ['Morning Shift', 'Morning shift? I like the morning.', []],
  ['Night Shift', 'Working the Night Shift. At night, the shift is long. A shift at night.', []],
  ['Focus Group 2', 'This focus Group was new.', []],
  ['Second interview', 'Second, I slept.', []],
  ['Participant 3 – follow-up', 'She left before the follow-up.', []],
  ['Anna Follow-Up, Check-In', 'I get up in time. Anna does.', ['Anna']],
  ['Hospital A', 'A hospital is a hospital.', []],
  ['Leeds, first round', 'I grew up in Leeds. Leeds burnt. In Leeds, still.', []],
  ['Pflegerin, Nachtdienst', 'Eine Pflegerin hilft. Einer Pflegerin hört man zu.', []],
  ['Anna at home', 'I confided in Anna. They shouted at Anna.', ['Anna']],
  ['Anna, second round', 'Anna! I am Anna. I am Anna.', ['Anna']],
  ['Ana | Lima', 'Le dijeron a Ana. Vieron a Ana.', ['Ana']],
  ['Anna zu Hause', 'Als Anna kam. Als Anna ging. Ich dachte an Anna.', ['Anna']],
  ['Anna', 'They call me Anna. then anna left, as anna_1.wav tells.', ['Anna']],
  ['Anna-Lena', 'They call me Anna-Lena. then anna-lena left.', ['Anna-Lena']],
  ['Jean-Luc 2', 'hier jean-luc est venu', ['Jean-Luc']],
  ['Anna', 'In Anna’s account, and in the Anna interview, and the Anna case.', ['Anna']],
  ['Tuesday, 12th June 2024, Zoom', 'By June, on Tuesday, I had Zoom.', []],
  ['March group', 'March was cold. By March I slept.', []],
  ['June 2', 'They call me June.', ['June']],
  ['Monday Okafor', 'They call me Monday.', ['Monday Okafor']],
  ['Sunday 2', 'They said Sunday was late.', ['Sunday']],
  ['P3 June', 'They call me June.', ['June']],
  ['03 June', 'They call me June.', ['June']],
  ['3. June', 'They call me June.', ['June']],
  ['2026-10-12 June', 'They call me June.', ['June']],
  ['陈新录音', '陈新来了。', ['陈新']],
  ['Friday 14 June, Interview 12. Juni', 'By June, from Monday to Friday, bis Juni.', []],
  ['Monday, 9am', 'From Monday to Friday.', []],
  ['Wave 2, Site A 04', 'Wave 2 was harder at Site B.', []],
  ['ID12, Case 4', 'Case 4 had no ID.', []],
  ['Tom Ward 2', 'Ward was calm.', ['Tom Ward']],
  ['Neue Aufnahme 12', 'Läuft die Aufnahme?', []],
  ['新录音 3', '录音开始了', []],
  ['مقابلة 3', 'هذه مقابلة', []],
  ['The harbour', 'There was the Harbour.', []],
  ['Interview 04', 'This is interview 04.', []],
  ['第一次采访', '这是第一次采访。', []],
]
for (const [title, text, told] of cases) {
  test(`of “${title}”, “${text}” tells ${told.join(', ') || 'nobody'}`, () => {
    const people = titledPeople([title], [text], LIST, ['Helen Marsh'])
    expect(people.map(({ name }) => name)).toEqual(told)
  })
}
