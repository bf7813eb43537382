import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { api } from '../../testing/api'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeInterview, makeStudy } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import { usePassages } from './usePassages'

const study = makeStudy({
  transcripts: [
    makeInterview({ id: 'heard', audio_file_id: 'tape' }),
    makeInterview({ id: 'typed', audio_file_id: null }),
  ],
})

function Rows() {
  const { row } = usePassages(study, async () => undefined)
  return ['heard', 'typed'].map((id) => <div key={id}>{row(id)}</div>)
}

test('a time that was stored with a passage is told only where something can be heard', async () => {
  const passage = (id: string, speaker: string) =>
    makeAnnotation({ id, transcript_id: id, speaker, timestamp: '00:00' })
  api.annotations.list.mockResolvedValue([passage('heard', 'Ann'), passage('typed', 'Zoe')])
  root.render(<Rows />)
  await expect.element(page.getByText('Ann · 00:00', { exact: true })).toBeVisible()
  await expect.element(page.getByText('Zoe', { exact: true })).toBeVisible()
})
