import { expect, test } from 'vitest'
import type { NewDiaryEntry } from './diary'
import { diaryAddLabel, diaryNoun } from './diaryWording'

const cases: [entry: NewDiaryEntry | undefined, noun: string, label: string][] = [
  [undefined, 'reflection', 'Add reflection'],
  [{ tags: ['method'] }, 'reflection', 'Add reflection'],
  [{ tags: ['supervision'] }, 'supervision notes', 'Add supervision notes'],
  [
    { supervision: { meeting_id: '', part: 'notes' } },
    'supervision notes',
    'Add supervision notes',
  ],
  [{ supervision: { meeting_id: '', part: 'bring' } }, 'supervision notes', 'Add to supervision'],
]
for (const [entry, noun, label] of cases) {
  test(`${JSON.stringify(entry)} is called ${noun}`, () => {
    expect([diaryNoun(entry), diaryAddLabel(entry)]).toEqual([noun, label])
  })
}
