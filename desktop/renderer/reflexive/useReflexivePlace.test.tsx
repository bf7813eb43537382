/*
 * Checks where the reflexive studio opens when an address, a route's hint, a stored request and
 * the last stage compete. Each case seeds those sources, renders the hook through a small
 * component that prints stage and interview, and compares the printed pair. Ann has an annotation
 * and Ben has none, which is what tells an interview already worked on from a new one.
 */
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeInterview, makeStudy } from '../../testing/makeProject'
import { makeReflexiveState } from '../../testing/makeReflexiveState'
import { root } from '../../testing/pageRoot'
import { type OpeningHint, requestStudioOpen, type StudioRequest } from '../studio/studioRequest'
import { useReflexivePlace } from './useReflexivePlace'

const project = makeStudy({
  transcripts: [makeInterview({ id: 'Ann' }), makeInterview({ id: 'Ben', title: 'Ben' })],
})
const said = vi.fn()

// The hook writes the stage and what was read to localStorage, so one case would otherwise decide
// the next.
beforeEach(() => {
  localStorage.clear()
  said.mockClear()
})

function Place({ hint }: { hint?: OpeningHint }) {
  const road = { controller: { get: () => makeReflexiveState() }, say: said }
  const coded = [makeAnnotation({ transcript_id: 'Ann' })]
  const { stage, caseId } = useReflexivePlace(project, hint, road as never, coded)
  return <p>{`${stage} ${caseId}`}</p>
}

interface Asked {
  phase?: string
  hint?: OpeningHint
  request?: StudioRequest
  left?: string
}
const to = (caseId: string, destination: StudioRequest['destination']) => ({
  request: { caseId, destination },
})
/**
 * The fourth field is left out where no greeting is expected. The request to annotate Ben names no
 * stage of its own, so his lack of coding picks familiarise, and that first reading is announced.
 */
const openings: [rule: string, asked: Asked, place: string, isGreeted?: boolean][] = [
  ['nothing known opens the overview', {}, 'home Ann'],
  ['an odd place does too', { left: 'paint' }, 'home Ann'],
  ['the last stage comes back', { left: 'orientation' }, 'orientation Ann'],
  [
    'an address says it before all else',
    { phase: 'review', ...to('Ben', 'findings') },
    'review Ben',
  ],
  ['and a route before a request', { hint: 'themes', ...to('Ben', 'findings') }, 'themes Ben'],
  ['a request leads on', to('Ben', 'getbuilder'), 'themes Ben'],
  ['a known interview opens to be coded', to('Ann', 'annotate'), 'code Ann'],
  ['a new one to be read', to('Ben', 'annotate'), 'familiarise Ben', true],
  ['also where one left off', { left: 'code' }, 'code Ann'],
]
for (const [rule, { phase, hint, request, left }, place, isGreeted = false] of openings) {
  test(rule, async () => {
    if (request) requestStudioOpen(project.id, request)
    if (left) localStorage.setItem(`kw-reflexive-phase-${project.id}`, left)
    root.render(
      <MemoryRouter key={rule} initialEntries={[phase ? `/?phase=${phase}` : '/']}>
        <Place hint={hint} />
      </MemoryRouter>,
    )
    await expect.element(page.getByText(place)).toBeVisible()
    // A request is used up by opening, even where the address or the hint won over it.
    expect(localStorage.getItem(`kw-studio-open-${project.id}`)).toBeNull()
    expect(said.mock.calls.length > 0).toBe(isGreeted)
  })
}
