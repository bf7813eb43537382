/*
 * Shows the IPA studio in a real page, over a store that lives in memory. Importing it registers
 * the setup, which before each test puts the interview and its two statements back and lets the
 * api read and write the same disk object. A test then calls openIpaStudio, acts on the page, and
 * can compare the screen with what disk holds. Changes to disk made before opening are what the
 * studio loads.
 */
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect } from 'vitest'
import { page } from 'vitest/browser'
import { type Annotation, EMPTY_FLAGS } from '../shared/coding/annotations'
import { api } from './api'
import { makeAnnotation } from './makeAnnotation'
import { makeInterview, makeStudy } from './makeProject'
import { makeDocument } from './makeTurn'
import { root } from './pageRoot'
import '../renderer/frame/base.css'
import { SharedAudioProvider } from '../renderer/audio/SharedAudioProvider'
import { PromptHost } from '../renderer/frame/dialogs/PromptHost'
import { removeDraftsOf } from '../renderer/frame/saving/Drafts'
import { AnalysisStudio } from '../renderer/ipa/AnalysisStudio'

/**
 * The interview has the default id ruth, to which the statements below refer.
 */
export const project = makeStudy({ method_type: 'ipa', transcripts: [makeInterview()] })
/**
 * The end is exclusive and follows from the quote: tea starts at 4 in the second turn and ends at
 * 7. Quote and start must fit the words of turn-2.
 */
const statement = (id: string, quote: string, quote_start: number, note_text: string) =>
  makeAnnotation({
    ...{ id, quote, quote_start, quote_end: quote_start + quote.length, note_text },
    ...{ transcript_id: 'ruth', segment_id: 'turn-2', note_kind: 'experiential' },
  })

/** What is stored of the study. */
export const disk = { file: makeDocument(), extracts: [] as Annotation[] }

/** A study that answers as the stores do. */
beforeEach(async () => {
  await page.viewport(1200, 800)
  localStorage.clear()
  removeDraftsOf(project.id)
  disk.file = makeDocument(
    { speaker: 'Interviewer', text: 'And then?' },
    { speaker: 'Ruth', text: 'The tea was cold, and nobody came.' },
  )
  disk.extracts = [
    statement('waits', 'tea', 4, 'Waits for someone who is late'),
    statement('cold', 'cold', 12, 'Feels it'),
  ]
  // Reads disk when called, so a load after a save gives the saved document.
  api.transcript.load.mockImplementation(async () => disk.file)
  api.transcript.save.mockImplementation(async (_project, _interview, document) => {
    disk.file = document
    return { ok: true }
  })
  api.annotations.list.mockImplementation(async () => disk.extracts)
  api.annotations.add.mockImplementation(async (_project, input) => {
    const flags = { ...EMPTY_FLAGS, ...input.flags }
    // The id is set after the input and counts the stored extracts: with the two from the setup,
    // the first one added is new-2.
    const added = makeAnnotation({
      ...input,
      flags,
      id: `new-${disk.extracts.length}`,
    } as Annotation)
    disk.extracts = [...disk.extracts, added]
    return added
  })
  api.annotations.update.mockImplementation(async (_project, id, patch) => {
    // Makes a new list and a new record, so a list that the page was given earlier doesn't change
    // under it.
    disk.extracts = disk.extracts.map((each) =>
      each.id === id ? ({ ...each, ...patch } as Annotation) : each,
    )
    return disk.extracts.find((each) => each.id === id) as Annotation
  })
  api.annotations.remove.mockImplementation(async (_project, id) => {
    disk.extracts = disk.extracts.filter((each) => each.id !== id)
    return { ok: true }
  })
  api.ipa.list.mockResolvedValue({ pets: [], gets: [] })
  for (const lists of [api.codebook, api.themes, api.diary]) lists.list.mockResolvedValue([])
  api.history.next.mockResolvedValue({ undo: null, redo: null })
})

export async function openIpaStudio(shown = 'And then?') {
  // Renders at once, so the elements exist when the waiting below begins.
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <main
            style={{ display: 'grid', grid: 'minmax(0, 1fr) / minmax(0, 1fr)', height: '100vh' }}
          >
            <AnalysisStudio project={project} />
          </main>
          <PromptHost />
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
  // The transcript arrives asynchronously. A test that stores other turns must pass a text that
  // will be visible, or this waits in vain.
  await expect.element(page.getByText(shown)).toBeVisible()
}

/** The text of a turn. */
export const words = (turn: number) =>
  document.querySelector<HTMLElement>(`[data-find-text="turn-${turn}"]`) as HTMLElement
/** Where something stands in a margin. */
export const item = (key: string) =>
  document.querySelector(`[data-margin-key="${key}"]`)?.getBoundingClientRect() as DOMRect
