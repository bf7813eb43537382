/*
 * Shows the reader for reflexive coding in a real page, inside a small studio that plays its host.
 * Before each test the setup restores one code and one extract and has the api answer from study.
 * The studio keeps reading notes in its own state and passes other requests to the mocks in asked,
 * where a test can look them up. Tests open the reader first and then press keys on a turn.
 */
import { useState } from 'react'
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import '../renderer/frame/base.css'
import { SharedAudioProvider } from '../renderer/audio/SharedAudioProvider'
import type { ReaderHost, ReadingNote, ReflexiveHost } from '../renderer/coding/reader/ReaderHost'
import { ReflexiveCoding } from '../renderer/coding/reader/reflexive/ReflexiveCoding'
import { api } from './api'
import { makeAnnotation } from './makeAnnotation'
import { makeCode } from './makeCode'
import { makeInterview, makeStudy } from './makeProject'
import { makeDocument } from './makeTurn'
import { root } from './pageRoot'

/** What is stored of the study that the reader shows. */
export const study = { codes: [makeCode()], extracts: [makeAnnotation()] }

/** What the studio around the reader is asked for. */
export const asked = { openSource: vi.fn(), openCollection: vi.fn(), observe: vi.fn() }

const project = makeStudy({ method_type: 'reflexive_ta', transcripts: [makeInterview()] })
const ignore = () => undefined

beforeEach(() => {
  localStorage.clear()
  study.codes = [makeCode()]
  // The quote is cold in The tea was cold., letters 12 up to but not including 16, and it already
  // has the code home.
  study.extracts = [
    makeAnnotation({
      ...{ transcript_id: 'ruth', segment_id: 'turn-2', code_ids: ['home'] },
      ...{ quote: 'cold', quote_start: 12, quote_end: 16 },
    }),
  ]
  const file = makeDocument({ text: 'And then?' }, { text: 'The tea was cold.' })
  api.transcript.load.mockResolvedValue(file)
  api.annotations.list.mockImplementation(async () => study.extracts)
  api.codebook.list.mockImplementation(async () => study.codes)
  // The patch is in the answer alone. The stored extracts stay as they are, so listing them again
  // gives the record without it.
  api.annotations.update.mockImplementation(async (_project, id, patch) => {
    const extract = study.extracts.find((each) => each.id === id) ?? makeAnnotation({ id })
    return { ...extract, ...(patch as object) }
  })
  api.codebook.update.mockImplementation(async (_project, id, patch) => {
    const code = study.codes.find((each) => each.id === id) ?? makeCode({ id })
    return { ...code, ...patch }
  })
  api.reflexive.code.mockImplementation(async (_project, input) => {
    const { segmentId, start, end, words, codeId, name = '' } = input
    // A passage counts as known by its start alone, whatever its turn or end.
    const known = study.extracts.find(({ quote_start }) => quote_start === start)
    // A new name makes a code whose id is the name in small letters, so Loss becomes loss. The
    // name Home makes none, and its id home is that of the code in the setup.
    if (!codeId && !study.codes.some((code) => code.name === name)) {
      study.codes = [...study.codes, makeCode({ id: name.toLowerCase(), name })]
    }
    const id = codeId ?? name.toLowerCase()
    // A known extract is spread over the new values and so keeps its id and quote. The codes come
    // last and are joined without duplicates: coding from 12 with Loss gives home and loss, and
    // with Home just home.
    return makeAnnotation({
      ...{ id: 'new', transcript_id: 'ruth', segment_id: segmentId },
      ...{ quote: words, quote_start: start, quote_end: end },
      ...known,
      code_ids: [...new Set([...(known?.code_ids ?? []), id])],
    })
  })
})

/** A studio that keeps reading notes, and is asked for the rest. */
function Studio({ rta, ...host }: Partial<Omit<ReaderHost, 'rta'>> & Rta) {
  const [focus, setFocus] = useState(false)
  const [notes, setNotes] = useState<ReadingNote[]>([])
  return (
    <main style={{ display: 'grid', grid: 'minmax(0, 1fr) / auto', height: 600 }}>
      <ReflexiveCoding
        project={project}
        caseId="ruth"
        openSource={asked.openSource}
        observe={({ id: segmentId, text }, start, end, typed = '') => {
          // The request is noted before the state changes, with an empty text if nothing was
          // typed.
          asked.observe(segmentId, start, end, typed)
          const note = { segmentId, start, end, quote: text.slice(start, end) }
          setNotes([...notes, { id: `note-${notes.length + 1}`, text: typed, ...note }])
        }}
        rta={{
          ...{
            focus,
            setFocus,
            notes,
            themes: [],
            archivedCodeIds: [],
            newNoteId: notes.at(-1)?.id,
          },
          // An undefined text removes the note, as the empty list vanishes in flatMap, while an
          // empty text keeps it. Working from the current notes lets several changes in a row
          // build on each other.
          noteChange: (id, text) =>
            setNotes((now) =>
              now.flatMap((note) =>
                note.id !== id ? note : text === undefined ? [] : { ...note, text },
              ),
            ),
          openCollection: asked.openCollection,
          ...{ onNoteOpen: ignore, onParticipant: ignore, onQuestion: ignore },
          ...rta,
        }}
        {...host}
      />
    </main>
  )
}

/**
 * Kept apart from the rest of the host, so that a test can replace single members of rta. Spread
 * as a whole, it would push out the notes and their handlers.
 */
interface Rta {
  rta?: Partial<ReflexiveHost>
}

/**
 * Without an argument the studio's own defaults hold. It resolves once the first turn is visible,
 * as the transcript loads after the first rendering.
 */
export async function openReflexiveReader(host: Partial<Omit<ReaderHost, 'rta'>> & Rta = {}) {
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <Studio {...host} />
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
  await expect.element(page.getByText('And then?')).toBeVisible()
}

/** On the text of a turn. */
export async function pressOnTurn(turn: number, keys: string): Promise<void> {
  // Keys go to the element that has the focus, so the turn gets it first.
  document.querySelector<HTMLElement>(`[data-turn-words="turn-${turn}"]`)?.focus()
  await userEvent.keyboard(keys)
}
