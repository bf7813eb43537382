import { expect, test } from 'vitest'
import { doomed, withoutInterview } from './withoutInterview'

const interview = { ...doomed('ann', '', 'Ann'), extractIds: ['a', ''] }

const cleaned: [rule: string, file: string, content: object, left: object][] = [
  [
    'extracts of others stay',
    'annotations',
    [{ transcript_id: 'ann' }, { transcript_id: 'ben' }],
    [{ transcript_id: 'ben' }],
  ],
  [
    'a personal theme leaves its subtheme too',
    'ipa',
    {
      pets: [
        { name: 'Ann: loss', transcript_id: 'ann' },
        { name: 'Loss', transcript_id: 'ben' },
      ],
      gets: [{ name: 'Ann: loss', subthemes: [{ pet_names: ['Ann: loss', 'Loss'] }] }],
    },
    {
      pets: [{ name: 'Loss', transcript_id: 'ben' }],
      gets: [{ name: 'Ann: loss', subthemes: [{ pet_names: ['Loss'] }] }],
    },
  ],
  [
    'a reflection that was kept loses its link, and one that was deleted goes',
    'diary',
    [
      { id: 'kept', transcript_id: 'ann', links: [{ ref: 'a' }, { ref: 'b' }] },
      { id: 'gone', transcript_id: 'ann', links: [] },
      { id: 'free', transcript_id: '', links: [] },
    ],
    [
      { id: 'kept', transcript_id: '', links: [{ ref: 'b' }] },
      { id: 'free', transcript_id: '', links: [] },
    ],
  ],
  [
    'what was written about a single case of a framework goes with it',
    'framework',
    {
      comparisons: [
        { id: 'hers', title: 'Ann', caseIds: ['ann'] },
        { id: 'both', caseIds: ['ann', 'ben'] },
      ],
      findingsSections: [{ comparisonIds: ['hers', 'both'] }],
    },
    {
      comparisons: [{ id: 'both', caseIds: ['ben'] }],
      findingsSections: [{ comparisonIds: ['both'] }],
    },
  ],
]
for (const [rule, name, content, left] of cleaned) {
  test(rule, () => {
    const text = JSON.stringify(content)
    const after = withoutInterview(`analysis/${name}.json`, text, interview, new Set(['kept']))
    expect(JSON.parse(after)).toEqual(left)
  })
}

test('an account that has another interview by now can’t be brought back without any', () => {
  const text = JSON.stringify({ accounts: [{ id: 'kept', transcriptIds: ['ann'] }] })
  const clean = () =>
    withoutInterview('analysis/method-workspace.json', text, interview, new Set(['kept']))
  expect(clean).toThrow('could not be taken out')
})

test('the audit trail loses the title, and no other word or time', () => {
  const lines = (name: string) =>
    `- 2026-10-04: extract added (L4, ${name})\n- 2026-10-05: Anna, An`
  const titles = ['Ann', '04', 'Ann Lee']
  for (const title of ['Ann', 'Ann Lee']) {
    const left = withoutInterview('analysis/audit-trail.md', lines(title), { ...interview, titles })
    expect(left).toBe(lines('…'))
  }
})
