import { expect, test } from 'vitest'
import { namesRemover } from './namesInWriting'
import { doomed } from './withoutInterview'

const interview = { ...doomed('', ''), titles: ['Ann Lee', 'memo', '12'] }

const written: [rule: string, today: object | null, step: object, left: object][] = [
  ['a name goes after a line break too', [], ['Mind:\nAnn Lee.'], ['Mind:\n….']],
  ['a name that is written there today stays', ['As Ann  Lee says.'], ['Ann Lee.'], ['Ann Lee.']],
  ['a damaged file keeps no name', null, ['Ann Lee.'], ['….']],
  ['what somebody else said stays', [], { quote: 'Ann Lee?' }, { quote: 'Ann Lee?' }],
  [
    'ids, kinds and times stay',
    [],
    ['memo', '2026-12-12T12:12:12.012Z'],
    ['memo', '2026-12-12T12:12:12.012Z'],
  ],
]
for (const [rule, today, step, left] of written) {
  test(rule, () => {
    const remove = namesRemover(() => today && JSON.stringify(today), interview)
    expect(JSON.parse(remove('analysis/codebook.json', JSON.stringify(step)))).toEqual(left)
  })
}
