import { makeStudyIn } from '../../tools/study/makeStudyIn'
import type { Kelpwick } from './kelpwick'

/** Starts the application again with a study of one short interview. */
export async function bringShortInterview(kelpwick: Kelpwick) {
  await kelpwick.quit()
  const size = { interviews: 1, turns: 12, extracts: 0, steps: 0 }
  const study = makeStudyIn(kelpwick.dataFolder, size)
  await kelpwick.start()
  return study
}

/** Goes to the list with that interview, as a person does. */
export async function openInterviewList({ page }: Kelpwick): Promise<void> {
  await page.getByRole('link', { name: 'Projects', exact: true }).click()
  await page.getByRole('link', { name: /Second starts/ }).click()
  await page.getByRole('link', { name: 'Interviews', exact: true }).click()
}

export async function openShortInterview(kelpwick: Kelpwick): Promise<void> {
  await openInterviewList(kelpwick)
  await kelpwick.page.getByRole('button', { name: 'Edit transcript' }).click()
}
