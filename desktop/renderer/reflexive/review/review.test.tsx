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

test('passages that lost their codes are still offered where a theme rests on them', async () => {
  const passage = (id: string) => makeAnnotation({ id, quote: `${id}.`, transcript_id: 'i1' })
  openReflexiveStudio('review', {
    themes: [
      makeReflexiveTheme({ name: 'Home', linkedEvidenceIds: ['Linked'] }),
      makeReflexiveTheme({ id: 'away', name: 'Away', evidenceIds: ['Quoted'] }),
    ],
    annotations: [passage('Linked'), passage('Quoted'), passage('Left')],
  })
  const passages = page.getByRole('region', { name: 'Passages', exact: true })
  await passages.getByRole('button', { name: 'The rest of the study' }).click()
  await expect.element(passages.getByText('Linked.')).toBeVisible()
  await expect.element(passages.getByText('Quoted.')).toBeVisible()
  await expect.element(passages.getByText('Left.')).not.toBeInTheDocument()
  const link = passages.getByRole('button', { name: /^Link/ }).first()
  await expect.element(link).toHaveAttribute('aria-pressed', 'true')
  await link.click()
  await expect.element(link).toHaveAttribute('aria-pressed', 'false')
  await expect.element(passages.getByText('Linked.')).toBeVisible()
})
