import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { openReflexiveStudio } from '../../../testing/openReflexiveStudio'

test('a note on a passage is stored before the mark that follows it, so that Undo begins with the mark', async () => {
  const passage = makeAnnotation({ quote: 'We waited.', transcript_id: 'i1', code_ids: ['Rent'] })
  const file = openReflexiveStudio('review', {
    themes: [makeReflexiveTheme({ name: 'Home', codeIds: ['Rent'] })],
    annotations: [passage],
  })
  let noted: unknown
  api.annotations.update.mockImplementation(async () => {
    noted = file().themes[0]?.evidenceNotes
    return passage
  })
  const passages = page.getByRole('region', { name: 'Passages', exact: true })
  await passages.getByRole('button', { name: 'Note' }).click()
  await userEvent.keyboard('Strains it{Escape}')
  await expect.element(passages.getByRole('textbox')).not.toBeInTheDocument()
  await expect.element(passages.getByRole('button', { name: 'Edit note' })).toHaveFocus()
  await passages.getByRole('button', { name: 'Complicates' }).click()
  await expect.poll(() => noted).toEqual({ [passage.id]: 'Strains it' })
})
