import { beforeEach, expect, test } from 'vitest'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../../testing/api'
import { makeCode } from '../../testing/makeCode'
import { makeDocument } from '../../testing/makeTurn'
import { codeKey, queueCodeEdit, reflexiveCodeSaves } from '../coding/reflexiveCodeSaves'
import { saveBeforeExport } from '../frame/saving/unsavedWork'
import { loadAnalysisTranscript } from './loadAnalysisTranscript'
import { loadLatestTranscript, transcriptKey, transcriptSaves } from './transcriptSaves'

const key = transcriptKey('tea', 'ruth')
let file: TranscriptDocument

beforeEach(() => {
  file = makeDocument({ text: 'I bought a kettel.' }, { text: 'Why?' })
  api.transcript.load.mockImplementation(async () => file)
  api.transcript.save.mockImplementation(async (_project, _interview, document) => {
    file = document
    return { ok: true }
  })
})

/** Changes a turn as any screen does: from the latest copy, and through the one queue. */
async function change(line: number, fields: Partial<TranscriptDocument['segments'][number]>) {
  const latest = await loadLatestTranscript('tea', 'ruth')
  const segments = latest.segments.map((turn) =>
    turn.line_number === line ? { ...turn, ...fields } : turn,
  )
  const doc = { ...latest, segments }
  transcriptSaves.queue(key, { projectId: 'tea', transcriptId: 'ruth', doc })
}

const asksBeforeClosing = () => !dispatchEvent(new Event('beforeunload', { cancelable: true }))

test('a correction that could not be saved outlives a change from another screen', async () => {
  api.transcript.save.mockRejectedValueOnce(new Error('This Mac has run out of space.'))
  await change(1, { text: 'I bought a kettle.' })
  expect(await transcriptSaves.flush(key)).toBe(false)
  await change(2, { experiential_statement: 'Being asked for reasons' })
  expect(await transcriptSaves.flush(key)).toBe(true)
  expect(file.segments).toMatchObject([
    { text: 'I bought a kettle.' },
    { experiential_statement: 'Being asked for reasons' },
  ])
})

test('nothing is exported without the corrections that could not be saved', async () => {
  api.transcript.save.mockRejectedValueOnce(new Error('This Mac has run out of space.'))
  await change(1, { text: 'I bought a kettle.' })
  await expect(saveBeforeExport('tea')).rejects.toThrow(
    'An interview has corrections waiting to save. Return to Edit transcript and retry the save before exporting.',
  )
  await saveBeforeExport('tea')
  expect(file.segments[0]?.text).toBe('I bought a kettle.')
})

test('an interview read while it is being changed elsewhere is the changed one', async () => {
  const opening = loadLatestTranscript('tea', 'ruth')
  const doc = makeDocument({ text: 'Changed.' })
  transcriptSaves.queue(key, { projectId: 'tea', transcriptId: 'ruth', doc })
  expect(await opening).toBe(doc)
  await transcriptSaves.flush()
})

test('the window is held while a correction is on its way, and sends it at once', async () => {
  expect(asksBeforeClosing()).toBe(false)
  await change(1, { text: 'I bought a kettle.' })
  expect(asksBeforeClosing()).toBe(true)
  await expect.poll(() => file.segments[0]?.text).toBe('I bought a kettle.')
  await expect.poll(asksBeforeClosing).toBe(false)
})

test('an interview is analysed with its corrections, or not at all', async () => {
  await change(1, { text: 'I bought a kettle.' })
  expect(await loadAnalysisTranscript('tea', 'ruth')).toBe(file)
  expect(file.segments[0]?.text).toBe('I bought a kettle.')

  api.transcript.save.mockRejectedValueOnce(new Error('This Mac has run out of space.'))
  await change(2, { text: 'Why not?' })
  api.transcript.load.mockClear()
  await expect(loadAnalysisTranscript('tea', 'ruth')).rejects.toThrow('waiting to save')
  expect(api.transcript.load).not.toHaveBeenCalled()
  expect(await transcriptSaves.flush()).toBe(true)
})

test('a code without a label is kept as a draft, with everything else written about it', async () => {
  api.codebook.update.mockResolvedValue(makeCode())
  const code = { projectId: 'tea', codeId: 'belonging' }
  const key = codeKey('tea', 'belonging')
  queueCodeEdit({ ...code, patch: { name: ' ', memo: 'Kept' } })
  expect(await reflexiveCodeSaves.flush(key)).toBe(false)
  expect(reflexiveCodeSaves.getError(key)).toMatchObject({
    message: 'Give this code a label. Your draft is kept.',
  })
  expect(api.codebook.update).not.toHaveBeenCalled()
  queueCodeEdit({ ...code, patch: { name: 'Home', short_definition: 'Where tea is' } })
  expect(await reflexiveCodeSaves.flush()).toBe(true)
  expect(api.codebook.update).toHaveBeenCalledExactlyOnceWith('tea', 'belonging', {
    name: 'Home',
    memo: 'Kept',
    short_definition: 'Where tea is',
  })
})
