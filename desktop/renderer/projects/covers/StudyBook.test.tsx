/*
 * Opens a study's book by its board and checks the list of interviews inside, then both ways of
 * closing it: Escape and a press elsewhere.
 */
import { MemoryRouter } from 'react-router'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { ProjectDetailForScreens } from '../../../shared/study/projectRecords'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { StudyBook } from './StudyBook'

/**
 * Covers a title with a second part, an empty one, a done interview and two more than fit.
 */
const titles = ['Ruth | pilot', '', 'Ada', 'Maria', 'Leo']
/**
 * The cast allows a record with just the fields this test needs.
 */
const study = {
  id: 'tea',
  title: 'Tea',
  transcripts: titles.map((title, index) => ({ id: `${index}`, title, done: title === 'Ada' })),
} as ProjectDetailForScreens

test('the book opens at the interviews there is room for, and closes again', async () => {
  root.render(
    <MemoryRouter>
      <StudyBook project={study} worn={{ id: 'sea/dots', derived: 'sea/dots' }} height={80} />
    </MemoryRouter>,
  )
  const board = page.getByRole('button', { name: 'Open the book: 5 interviews' })
  const contents = page.getByRole('navigation', { name: 'Interviews in this study' })
  await board.click()
  const names = contents.getByRole('link').elements()
  // At a height of 80 there is room for three of the five, so the last link counts the other 2.
  expect(names.map((link) => link.getAttribute('aria-label') ?? link.textContent)).toEqual([
    'Ruth',
    'Untitled interview',
    'Ada, done',
    'and 2 more',
  ])
  await userEvent.keyboard('{Tab}')
  await expect.element(contents.getByRole('link', { name: 'Ruth' })).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  // Escape gives the focus back to the board, so a keyboard user isn't left on a link that has
  // gone.
  await expect.element(board).toHaveFocus()
  await expect.element(contents).not.toBeInTheDocument()
  await board.click()
  await userEvent.click(document.body, { position: { x: 900, y: 500 } })
  await expect.element(contents).not.toBeInTheDocument()
})
