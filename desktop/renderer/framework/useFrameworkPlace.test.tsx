import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { makeInterview, makeStudy } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import { type OpeningHint, requestStudioOpen, takeStudioRequest } from '../studio/studioRequest'
import { useFrameworkPlace } from './useFrameworkPlace'

const project = makeStudy({
  transcripts: [makeInterview({ id: 'Ann' }), makeInterview({ id: 'Ben' })],
})

beforeEach(() => localStorage.clear())

function Place({ hint }: { hint?: OpeningHint }) {
  const { stage, caseId, mode } = useFrameworkPlace(project, hint)
  return <p>{[stage, caseId, mode].join(' ')}</p>
}

type Destination = Parameters<typeof requestStudioOpen>[1]['destination']
const openings: [
  rule: string,
  asked: { phase?: string; hint?: OpeningHint; request?: Destination; left?: string },
  place: string,
][] = [
  ['a new study opens at reading', {}, 'read Ann familiarise'],
  ['another opens where it was left', { left: 'chart' }, 'chart Ann familiarise'],
  ['unless that is no stage', { left: 'home' }, 'read Ann familiarise'],
  [
    'a screen can ask for coding, wherever it was left',
    { left: 'chart', request: 'annotate' },
    'read Ben code',
  ],
  ['and for what is written', { request: 'findings' }, 'compare Ben familiarise'],
  ['the codebook leads to the categories', { hint: 'themes', left: 'chart' }, 'framework Ann'],
  [
    'an address wins, and the request still names the interview',
    { phase: 'chart', request: 'annotate' },
    'chart Ben code',
  ],
]
for (const [rule, { phase, hint, request, left }, place] of openings) {
  test(rule, async () => {
    if (left) localStorage.setItem(`kw-framework-phase-${project.id}`, left)
    if (request) requestStudioOpen(project.id, { caseId: 'Ben', destination: request })
    root.render(
      <MemoryRouter initialEntries={[phase ? `/?phase=${phase}` : '/']}>
        <Place hint={hint} />
      </MemoryRouter>,
    )
    await expect.element(page.getByText(place)).toBeVisible()
    expect(takeStudioRequest(project.id)).toBeUndefined()
  })
}
