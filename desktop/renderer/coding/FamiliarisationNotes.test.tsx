/*
 * Tests how the list of passage notes handles focus and links back to the text. A small parent
 * component holds the journal and the id of the newest note, as the list itself keeps neither and
 * reports each edit through its change callback.
 */
import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { FamiliarisationNotes } from './FamiliarisationNotes'

const openAnchor = vi.fn()

function Journal() {
  const [newNoteId, setNew] = useState<string>()
  const [journal, setJournal] = useState({
    text: '',
    observations: [{ id: 'free', text: 'She laughs here.' }],
  })
  // The new note has no words yet but names a segment and a quote, which the free note lacks. The
  // way back to the passage depends on that.
  const passage = { id: 'new', text: '', segmentId: 'said', quote: 'It was heavy' }
  return (
    <>
      <button
        type="button"
        onClick={() => {
          // Both updates land in one render, so the note and the id that marks it as new arrive
          // together.
          setJournal({ ...journal, observations: [...journal.observations, passage] })
          setNew('new')
        }}
      >
        Note it
      </button>
      <FamiliarisationNotes
        journal={journal}
        change={setJournal}
        scope="source"
        setScope={() => undefined}
        sourceName="Ruth"
        newNoteId={newNoteId}
        openAnchor={openAnchor}
      />
    </>
  )
}

test('a new note on a passage is written next, and leads back there', async () => {
  root.render(<Journal />)
  const back = page.getByRole('button', { name: 'Return to passage' })
  await expect.element(page.getByLabelText('Passage note')).toHaveValue('She laughs here.')
  await expect.element(back).not.toBeInTheDocument()
  await page.getByRole('button', { name: 'Note it' }).click()
  // Typed without choosing a field first, so the words land in the new note only if it took the
  // focus by itself.
  await userEvent.keyboard('Or was it light?')
  await expect.element(page.getByLabelText('Passage note').last()).toHaveValue('Or was it light?')
  await back.click()
  const written = { id: 'new', text: 'Or was it light?', segmentId: 'said', quote: 'It was heavy' }
  // The callback gets the whole note with the words just typed, once, and not just its segment.
  expect(openAnchor.mock.calls).toEqual([[written]])
  await page.getByRole('button', { name: 'Remove note' }).first().click()
  await expect.element(page.getByLabelText('Passage note')).toHaveValue('Or was it light?')
  // Removing a note takes its pressed button away with it. The focus has to be moved on, or
  // keyboard users would start again from the top of the page.
  expect(document.activeElement).not.toBe(document.body)
})

test('a note that comes back with its words leaves the focus where it is', async () => {
  // The id is still marked as new, but the note already has words, as when the researcher returns
  // to the screen. Taking the focus then would interrupt them.
  const journal = { text: '', observations: [{ id: 'new', text: 'Or was it light?' }] }
  const props = { change: vi.fn(), setScope: vi.fn(), sourceName: 'Ruth', openAnchor }
  root.render(<FamiliarisationNotes {...props} journal={journal} scope="source" newNoteId="new" />)
  await expect.element(page.getByLabelText('Passage note')).toBeVisible()
  await expect.element(page.getByLabelText('Passage note')).not.toHaveFocus()
})
