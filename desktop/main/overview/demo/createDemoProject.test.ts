import { readdirSync } from 'node:fs'
import { expect, test, vi } from 'vitest'
import { auditedLines } from '../../../testing/auditedLines'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { listAnnotations } from '../../analysis/coding/annotations'
import { addExtractToNote } from '../../analysis/notes/addExtractToNote'
import { projectsRoot } from '../../store/dataFolder'
import { listHistory } from '../../store/history'
import { listTranscripts } from '../../store/interviews'
import { listProjects, renameProject } from '../../store/projects'
import { loadTranscript } from '../../store/transcriptDocuments'
import { createDemoProject } from './createDemoProject'

vi.mock('../../analysis/notes/addExtractToNote', { spy: true })
temporaryDataFolder()

test('the demo is ready to analyse, and only one turn had names in it', () => {
  const { id } = createDemoProject()
  const [interview] = listTranscripts(id)
  expect(interview).toMatchObject({ pseudonymised: true, status: 'final', diarized: false })
  const { segments } = loadTranscript(id, interview?.id ?? '')
  const changed = segments.filter(({ text, anonymised_text }) => text !== anonymised_text)
  expect(changed.map(({ line_number }) => line_number)).toEqual([4])
  for (const { quote, quote_start, quote_end, line_number } of listAnnotations(id)) {
    expect(segments[line_number - 1]?.text.slice(quote_start, quote_end)).toBe(quote)
  }
  expect(auditedLines(id)).toEqual([
    'code created: "imposter feelings"',
    ...[2, 6, 10].map((line) => `extract added (L${line}, Interview 01)`),
  ])
  expect(listHistory(id).entries).toEqual([])
})

test('the demo is found again by its title', () => {
  const { id } = createDemoProject()
  expect(createDemoProject().id).toBe(id)
  renameProject(id, 'Mine now')
  expect(createDemoProject().id).not.toBe(id)
})

test('a demo that fails halfway is not listed, and the next request makes a whole one', () => {
  vi.mocked(addExtractToNote).mockImplementationOnce(() => {
    throw new Error('No room.')
  })
  expect(createDemoProject).toThrow('No room.')
  expect([listProjects(), readdirSync(projectsRoot())]).toEqual([[], []])
  expect(listAnnotations(createDemoProject().id)).toHaveLength(3)
})
