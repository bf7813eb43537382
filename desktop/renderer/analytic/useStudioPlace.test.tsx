import { Link, MemoryRouter } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { AnalyticMethod } from '../../shared/analytic/analyticState'
import { makeInterview, makeStudy } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import { type OpeningHint, requestStudioOpen } from '../studio/studioRequest'
import { useStudioPlace } from './useStudioPlace'

beforeEach(() => localStorage.clear())

const studyOf = (method_type: AnalyticMethod) =>
  makeStudy({
    method_type,
    transcripts: [makeInterview({ id: 'Ann' }), makeInterview({ id: 'Ben' })],
  })

function Place({ method, hint }: { method: AnalyticMethod; hint?: OpeningHint }) {
  const { stage, caseId, mode } = useStudioPlace(studyOf(method), hint)
  return <p>{[stage, caseId, mode].join(' ')}</p>
}

type Request = Parameters<typeof requestStudioOpen>[1]
const openings: [
  rule: string,
  asked: { phase?: string; hint?: OpeningHint; request?: Request; method?: AnalyticMethod },
  place: string,
][] = [
  ['nothing asked for opens the overview', {}, 'home Ann familiarise'],
  ['an address can ask for a stage', { phase: 'orientation' }, 'orientation Ann familiarise'],
  [
    'not for one of another method',
    { phase: 'memos', method: 'narrative' },
    'home Ann familiarise',
  ],
  [
    'a screen can ask for coding in an interview',
    { request: { caseId: 'Ben', destination: 'annotate' } },
    'read Ben code',
  ],
  [
    'and for the findings, whatever the address hints at',
    { hint: 'themes', request: { caseId: 'gone', destination: 'findings' } },
    'write Ann familiarise',
  ],
]
for (const [rule, { phase, hint, request, method = 'grounded_theory' }, place] of openings) {
  test(rule, async () => {
    if (request) requestStudioOpen(studyOf(method).id, request)
    root.render(
      <MemoryRouter initialEntries={[phase ? `/?phase=${phase}` : '/']}>
        <Place method={method} hint={hint} />
      </MemoryRouter>,
    )
    await expect.element(page.getByText(place)).toBeVisible()
  })
}

test('the address of the studio itself leaves one where one is', async () => {
  root.render(
    <MemoryRouter initialEntries={['/?phase=organise']}>
      <Place method="narrative" />
      <Link to="/">Analysis</Link>
      <Link to="/?phase=write">Writing</Link>
    </MemoryRouter>,
  )
  await page.getByText('Analysis').click()
  await expect.element(page.getByText('organise Ann')).toBeVisible()
  await page.getByText('Writing').click()
  await page.getByText('Analysis').click()
  await expect.element(page.getByText('write Ann')).toBeVisible()
})
