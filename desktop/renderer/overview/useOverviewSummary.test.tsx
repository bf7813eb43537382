/*
 * Draws the summary hook through a small component that prints its result as JSON, while the
 * requests behind it are mocked. The first test follows which transcripts are loaded when the
 * study is drawn, changed and drawn again after an undo. The second checks how a framework case
 * made of two interviews is counted.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { api as requests } from '../../testing/api'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeCode } from '../../testing/makeCode'
import { makeFrameworkCategory, makeFrameworkState } from '../../testing/makeFrameworkState'
import { makeInterview, makeStudy } from '../../testing/makeProject'
import { makeDocument } from '../../testing/makeTurn'
import { clearPage, root } from '../../testing/pageRoot'
import { api } from '../frame/api'
import { useOverviewSummary } from './useOverviewSummary'

const interviews = ['ruth', 'ada', 'lost'].map((id) => makeInterview({ id }))
const study = makeStudy({ transcripts: interviews })

const Summary = ({ project }: { project: ProjectDetail }) => (
  <output>{JSON.stringify(useOverviewSummary(project) ?? 'Counting')}</output>
)
const shown = page.getByRole('status')

test('statements are counted where they stand, and each interview is read once until an undo', async () => {
  const statement = { note_kind: 'experiential', note_text: 'Waits.' } as const
  requests.annotations.list.mockResolvedValue([
    makeAnnotation({ ...statement, id: 'one', transcript_id: 'ruth' }),
    makeAnnotation({ ...statement, id: 'two', transcript_id: 'lost' }),
  ])
  requests.ipa.list.mockResolvedValue({ pets: [], gets: [] })
  // One of the three loads fails, and the summary must still come out for the others.
  requests.transcript.load.mockImplementation(async (_project, id) => {
    if (id === 'lost') throw new Error('This interview’s file is damaged.')
    return makeDocument({ experiential_statement: 'Waits.' }, { text: 'And so on.' })
  })
  root.render(<Summary project={study} />)
  await expect.element(shown).toHaveTextContent('"statements":2,"personalThemes":0')
  const reads = () => requests.transcript.load.mock.calls.map(([, id]) => id)
  expect(reads()).toEqual(['ruth', 'ada', 'lost'])

  await clearPage()
  const [ruth, ...others] = interviews
  const changed = { ...study, transcripts: [{ ...ruth, updated_at: 'later' }, ...others] }
  root.render(<Summary project={changed as ProjectDetail} />)
  // Ruth is read again because `updated_at` differs, and the lost one because its failed read was
  // not kept. Ada is unchanged and causes no third load.
  await expect.poll(reads).toEqual(['ruth', 'ada', 'lost', 'ruth', 'lost'])

  await clearPage()
  requests.history.undo.mockResolvedValue(null)
  // This goes through the app's own `api`, not the mock, because what was kept of the turns has to
  // be dropped along the way.
  await api.history.undo('tea')
  root.render(<Summary project={study} />)
  // The first five loads are the three of the first drawing and the two of the second.
  await expect.poll(() => reads().slice(5)).toEqual(['ruth', 'ada', 'lost'])
})

test('two interviews that make up one case are charted once', async () => {
  requests.codebook.list.mockResolvedValue([makeCode()])
  const cell = { summary: 'Waits alone.', evidenceIds: [] }
  // The cells of a group stand under the id of the group, so Ruth and Ada share one row. The lost
  // interview has a cell too, but its summary is a single space without evidence, which is not
  // charted. That leaves 1.
  requests.framework.read.mockResolvedValue(
    makeFrameworkState({
      categories: [makeFrameworkCategory()],
      caseGroups: [{ id: 'family', name: 'Family', transcriptIds: ['ruth', 'ada'] }],
      cells: { family: { category: cell }, lost: { category: { ...cell, summary: ' ' } } },
    }),
  )
  root.render(<Summary project={{ ...study, method_type: 'framework' }} />)
  await expect.element(shown).toHaveTextContent('{"categories":1,"chartedCases":1,"codes":1}')
})
