import { beforeEach, expect, test, vi } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { api } from '../frame/api'
import { noteKey, noteSaves, sendToNote } from './noteSaves'

vi.mock('../frame/api', async (importOriginal) => {
  const { answerFromHandlers } = await import('../../testing/answerFromHandlers')
  answerFromHandlers()
  return importOriginal()
})
temporaryDataFolder()

let projectId: string
beforeEach(async () => {
  projectId = (await api.project.create({ title: 'Tides', method_type: 'ipa' })).id
})

test('a passage is not sent to a note whose latest words would take its place later', async () => {
  const { rel_path: path } = await api.analysis.create(projectId, 'memos', 'Sea')
  vi.spyOn(api.analysis, 'write').mockRejectedValueOnce(new Error('The disk is full.'))
  const send = () =>
    sendToNote(projectId, {
      ...{ folder: 'memos', note_title: 'Sea', text: 'Low tide.', speaker: 'Ada' },
      ...{ line_number: 1, timestamp: '00:01', source: '' },
    })

  noteSaves.queue(noteKey(projectId, path), { projectId, path, text: '# Sea\nMy own words.' })
  await expect(send()).rejects.toThrow('The disk is full.')
  await send()
  await noteSaves.flush()
  const { content } = await api.analysis.read(projectId, path)
  expect(content).toMatch(/My own words\..*> Low tide\./s)
})
