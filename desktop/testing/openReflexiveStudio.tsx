/*
 * Draws the reflexive studio in a test page over mocked requests, with one variable standing for
 * the stored workspace. The mocked read answers that variable and the mocked save replaces it, so
 * what the studio saves is what it reads next, and what the returned function tells the test. The
 * mocks are set before the render, because the studio may ask for its data as soon as it is drawn.
 */
import { MemoryRouter } from 'react-router'
import { afterEach } from 'vitest'
import { SharedAudioProvider } from '../renderer/audio/SharedAudioProvider'
import { PromptHost } from '../renderer/frame/dialogs/PromptHost'
import '../renderer/frame/base.css'
import { removeDraftsOf } from '../renderer/frame/saving/Drafts'
import { ReflexiveStudio } from '../renderer/reflexive/ReflexiveStudio'
import { reflexiveWorkspaces } from '../renderer/reflexive/reflexiveWorkspaces'
import type { Annotation } from '../shared/coding/annotations'
import type { ReflexiveState, ReflexiveTheme } from '../shared/reflexive/reflexiveState'
import { api } from './api'
import { makeCode } from './makeCode'
import { makeInterview, makeStudy } from './makeProject'
import { makeReflexiveState } from './makeReflexiveState'
import { root } from './pageRoot'

const project = makeStudy({
  method_type: 'reflexive_ta',
  transcripts: [makeInterview({ id: 'i1', title: 'Ann' })],
})

interface Study {
  themes: ReflexiveTheme[]
  /** Names, which are their ids too. */
  codes?: string[]
  annotations?: Annotation[]
}

/** Draws the studio of a reflexive study in one of its phases. Answers how its workspace is stored by now. */
export function openReflexiveStudio(
  phase: string,
  { themes, codes = [], annotations = [] }: Study,
): () => ReflexiveState {
  let file = makeReflexiveState({ themes })
  api.reflexive.read.mockImplementation(async () => file)
  api.reflexive.save.mockImplementation(async (_id, _expected, draft, label) => {
    // The label of each save is added to the revision: after saves labelled A and B, a file of
    // revision r stands at "r A B", so its history can be read from it. The expected revision
    // isn't compared, so no save is refused as stale.
    file = { ...draft, revision: `${file.revision} ${label}` }
    return file
  })
  api.codebook.list.mockResolvedValue(codes.map((name) => makeCode({ id: name, name })))
  api.annotations.list.mockResolvedValue(annotations)
  api.diary.list.mockResolvedValue([])
  api.quoteBank.places.mockResolvedValue([])
  api.history.next.mockResolvedValue({ undo: null, redo: null })
  api.history.list.mockResolvedValue({
    entries: [{ id: 'step', at: '', label: '', undone: false }],
  })
  root.render(
    <MemoryRouter initialEntries={[`/?phase=${phase}`]}>
      <SharedAudioProvider>
        <main style={{ height: 760 }}>
          <ReflexiveStudio project={project} />
          <PromptHost />
        </main>
      </SharedAudioProvider>
    </MemoryRouter>,
  )
  return () => file
}

// The study is made once for the module and keeps its id, so what is stored under that id would
// otherwise meet the next test.
afterEach(() => {
  reflexiveWorkspaces.drop(project.id)
  removeDraftsOf(project.id)
  localStorage.clear()
})
