/*
 * Renames a speaker twice through the menu of a line in the running app, with a restart between,
 * to show that the name is stored and reaches other lines.
 */
import { test } from '../../testing/kelpwick'
import { bringShortInterview, openShortInterview } from '../../testing/shortInterview'

test('a speaker has the new name on every line, also after a restart, until it is undone', async ({
  kelpwick,
}) => {
  await bringShortInterview(kelpwick)
  const button = (name: string) => kelpwick.page.getByRole('button', { name, exact: true })

  await openShortInterview(kelpwick)
  await button('Interviewer: speaker for line 1').click()
  await kelpwick.page.getByRole('menuitem', { name: 'Rename Interviewer everywhere' }).click()
  // The line break presses Enter, which sends the name.
  await kelpwick.page.keyboard.type('Ada\n')
  await kelpwick.page.getByText('Interviewer is now Ada on 6 turns.').waitFor()
  await kelpwick.restart()
  await openShortInterview(kelpwick)
  await button('Ada: speaker for line 3').click()
  await kelpwick.page.getByRole('menuitem', { name: 'Rename Ada everywhere' }).click()
  await kelpwick.page.keyboard.type('Eve\n')
  await button('Eve: speaker for line 1').waitFor()
  // Takes back the latest rename only: Eve becomes Ada again, not Interviewer.
  await button('Undo').click()
  await button('Ada: speaker for line 1').waitFor()
})
