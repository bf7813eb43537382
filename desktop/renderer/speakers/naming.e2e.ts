import { makeStudyIn } from '../../../tools/study/makeStudyIn'
import { test } from '../../testing/kelpwick'

test('a speaker has the new name on every line, also after a restart, until it is undone', async ({
  kelpwick,
}) => {
  await kelpwick.quit()
  makeStudyIn(kelpwick.dataFolder, { interviews: 1, turns: 12, extracts: 0, steps: 0 })
  await kelpwick.start()
  const button = (name: string) => kelpwick.page.getByRole('button', { name, exact: true })
  const open = async () => {
    await kelpwick.page.getByRole('link', { name: 'Projects', exact: true }).click()
    await kelpwick.page.getByRole('link', { name: /Second starts/ }).click()
    await kelpwick.page.getByRole('link', { name: 'Interviews', exact: true }).click()
    await button('Edit transcript').click()
  }

  await open()
  await button('Speaker for line 1: Interviewer').click()
  await kelpwick.page.getByRole('menuitem', { name: 'Rename Interviewer everywhere' }).click()
  await kelpwick.page.keyboard.type('Ada\n')
  await kelpwick.page.getByText('Interviewer is now Ada on 6 turns.').waitFor()
  await kelpwick.restart()
  await open()
  await button('Speaker for line 3: Ada').click()
  await kelpwick.page.getByRole('menuitem', { name: 'Rename Ada everywhere' }).click()
  await kelpwick.page.keyboard.type('Eve\n')
  await button('Speaker for line 1: Eve').waitFor()
  await button('Undo').click()
  await button('Speaker for line 1: Ada').waitFor()
})
