/*
 * Follows one real name through what can be written about an interview, and checks that an
 * anonymised export replaces it throughout. The test codes a passage and sends it to a memo
 * through the same panels as the annotator, adds a theme and a code memo through the API, then
 * exports twice and reads the files back.
 */
import { expect, test, vi } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { textsIn } from '../../testing/filesIn'
import { makeDocument, makeTurn } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { api } from '../frame/api'
import { draftFor } from './Draft'
import { savePanel } from './savePassage'

// Vitest lifts this call above the imports, so the helper is imported within it. The handlers are
// in place before the real module loads.
vi.mock('../frame/api', async (importOriginal) => {
  const { answerFromHandlers } = await import('../../testing/answerFromHandlers')
  answerFromHandlers()
  return importOriginal()
})
temporaryDataFolder()

test('what is coded leaves with its interview, with all that is written about it', async () => {
  const { id: projectId } = await api.project.create({ title: 'Tides' })
  const text = 'The tea went cold. Zoe never came.'
  addInterview(
    projectId,
    'Ann',
    makeDocument({ text, anonymised_text: text.replace('Zoe', 'Ada') }),
  )
  await api.pseudonym.add(projectId, { real_value: 'Zoe', pseudonym: 'Ada' })
  // "The tea went cold. " takes 19 characters and the quote 14, hence 19 to 33.
  const target = {
    segment: makeTurn({ id: 'turn-1', line_number: 1, text }),
    ...{ quote: 'Zoe never came', quoteStart: 19, quoteEnd: 33, x: 0, y: 0 },
  }
  const save = async (action: 'code' | 'memo', fields: object) =>
    savePanel[action]({
      source: {
        projectId,
        transcriptId: 'Ann',
        transcriptTitle: 'Ann',
        participant: '',
        source: '',
      },
      ...{ target, draft: { ...draftFor(target), ...fields }, alsoQuotation: false },
      ...{ extracts: [], sentTo: new Set<string>() },
    })
  await save('code', { name: 'Waiting for Zoe' })
  await save('memo', { text: 'Ask about Zoe' })
  await api.themes.add(projectId, { name: 'Time', description: 'It stands still for Zoe.' })
  const [code] = await api.codebook.list(projectId)
  const about = { linked_theme: 'Time', memo: 'Zoe is expected.' }
  await api.codebook.update(projectId, code?.id ?? '', about)

  const exported = async (option: 'obsidian' | 'ipa_csv') => {
    const { output_path } = await api.export.run(projectId, 'Ann', option, { anonymised: true })
    return textsIn(output_path)
  }
  const notes = await exported('obsidian')
  // The `s` flag lets the dots run across lines, so this also checks that the memo comes before
  // the quote.
  expect(notes['codes/Waiting for Ada.md']).toMatch(/Ada is expected\..*Ada never came/s)
  expect(notes['themes/Time.md']).toMatch(
    /It stands still for Ada\..*Codes: Waiting for Ada.*Ada never came/s,
  )
  expect(notes['Memos.md']).toContain('Ask about Ada')
  const { '': table } = await exported('ipa_csv')
  expect(table).toContain('"Waiting for Ada","Time","Ask about Ada"')
  // The matches above look at chosen places; this one searches the text of both exports for the
  // real name.
  expect(`${JSON.stringify(notes)}${table}`).not.toContain('Zoe')
})
