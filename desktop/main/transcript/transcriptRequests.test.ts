import { expect, test } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { MemoryShell, type MemoryWindow } from '../../testing/MemoryShell'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { createWindow } from '../app/createWindow'
import { routes } from '../app/requestHandlers'
import { answerRequest } from '../requests/answerRequest'
import { annotationsPath } from '../store/analysisFolder'
import { insertJob, updateJob } from '../store/jobs'
import { readJson, writeJson } from '../store/jsonFiles'
import { createProject } from '../store/projects'

temporaryDataFolder()

test('the page corrects an interview, takes it back and renames it', async () => {
  const shell = new MemoryShell()
  await createWindow(shell, (text, sender) => answerRequest(routes, shell, text, sender))
  const page = shell.window as MemoryWindow
  const { id } = createProject({ title: 'Study' })
  const [first, corrected] = ['Frist.', 'First.'].map((text) => makeDocument({ text }))
  addInterview(id, 'one', first)
  writeJson(annotationsPath(id), [{ id: 'a', transcript_id: 'one', transcript_title: 'one' }])

  const params_json = JSON.stringify({ transcriptId: 'one' })
  insertJob({ id: 'job', project_id: id, kind: 'transcribe', label: null, params_json })
  await expect(page.ask('transcript.load', id, 'one')).rejects.toThrow(
    'This interview is still being transcribed.',
  )
  updateJob('job', { status: 'succeeded' })

  await page.ask('transcript.save', id, 'one', corrected)
  expect(await page.ask('transcript.load', id, 'one')).toEqual(corrected)
  expect(await page.ask('history.next', id)).toMatchObject({
    undo: 'Edit transcript notes',
    redo: null,
  })
  expect(await page.ask('history.undo', id)).toMatchObject({ files: ['transcripts/one.json'] })
  expect(await page.ask('transcript.load', id, 'one')).toEqual(first)

  await page.ask('transcript.rename', 'one', ' Second talk ')
  const titled = [{ transcript_title: 'Second talk' }]
  expect(readJson(annotationsPath(id), null)).toMatchObject(titled)
  expect(await page.ask('project.get', id)).toMatchObject({
    transcripts: [{ title: 'Second talk' }],
  })

  await page.ask('annotations.update', id, 'a', { memo: 'Hm.' })
  await page.ask('transcript.rename', 'one', 'Third talk')
  for (const direction of ['undo', 'redo']) {
    await page.ask(`history.${direction}`, id)
    const [extract] = readJson(annotationsPath(id), [{ memo: '', transcript_title: '' }])
    expect(extract?.transcript_title).toBe('Third talk')
    expect(extract?.memo).toBe(direction === 'redo' ? 'Hm.' : undefined)
  }
})
