/*
 * Runs the orientation screen in a browser page over a mocked api whose reads and writes of the
 * study context meet in one variable, `file`. The tests make the first save or the first read
 * fail, then check what the researcher sees and what reaches `file` in the end. `Stage` holds the
 * statements as the screen's parent would, while `Aims` edits another field of the same record.
 */
import { useState } from 'react'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { EMPTY_STUDY_CONTEXT, type StudyContext } from '../../shared/records/studyContext'
import { EMPTY_REFLEXIVE_ORIENTATION } from '../../shared/reflexive/reflexiveState'
import { api } from '../../testing/api'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { useStudyContextDraft } from '../records/studyContextSaves'
import { Orientation } from './Orientation'

/**
 * The stored record. It is shared by the tests, so it is emptied before each.
 */
let file: StudyContext

beforeEach(() => {
  file = EMPTY_STUDY_CONTEXT
  api.studyContext.get.mockImplementation(async () => file)
  api.studyContext.set.mockImplementation(async (_project, patch) => {
    // A new object each time, as changing `file` in place would write into the shared empty
    // context.
    file = { ...file, ...patch }
    return file
  })
  api.history.next.mockResolvedValue({ undo: null, redo: null })
})

function Stage() {
  const [orientation, setOrientation] = useState(EMPTY_REFLEXIVE_ORIENTATION)
  return (
    <MemoryRouter>
      <Orientation projectId="tea" value={orientation} change={setOrientation} />
    </MemoryRouter>
  )
}

/** Another screen with other fields of the same record. */
function Aims() {
  const { context, edit } = useStudyContextDraft('tea')
  return (
    context && (
      <input
        aria-label="Aims"
        value={context.study_aims}
        onChange={(event) => edit({ study_aims: event.target.value })}
      />
    )
  )
}

const question = page.getByLabelText('Research question')

test('a question that could not be saved is kept, and saved with what another screen wrote', async () => {
  // Fails once only; later saves reach the implementation set above.
  api.studyContext.set.mockRejectedValueOnce(new Error('This Mac has run out of space.'))
  root.render(<Stage />)
  await question.fill('Why tea?')
  await expect
    .element(page.getByRole('alert'))
    .toHaveTextContent('This Mac has run out of space. Your context draft is retained.')
  // This takes `Stage` off the page, so the unsaved question has to outlive the component.
  root.render(<Aims />)
  await page.getByLabelText('Aims').fill('To know')
  root.render(<Stage />)
  await expect.element(question).toHaveValue('Why tea?')
  await expect
    .poll(() => file)
    .toMatchObject({ research_question: 'Why tea?', study_aims: 'To know' })
})

test('a context that could not be read can be asked for again', async () => {
  // Only the first read fails, so `Try again` gets the record.
  api.studyContext.get.mockRejectedValueOnce(new Error('The file is locked.'))
  root.render(<Stage />)
  await expect.element(page.getByRole('alert')).toHaveTextContent('The file is locked.')
  await expect.element(page.getByText('Opening study context…')).not.toBeInTheDocument()
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect.element(question).toBeVisible()
})
