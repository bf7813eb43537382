import { readFileSync } from 'node:fs'
import { expect } from 'vitest'
import { type Kelpwick, test } from '../../testing/kelpwick'

/** Answers the cell of the worked example that is left for the researcher. */
async function openChart({ page }: Kelpwick) {
  await page.evaluate(async () => {
    const studies = await window.kelpwick.project.list()
    const study = studies.find(({ method_type }) => method_type === 'framework')
    location.hash = `#/projects/${study?.id}/studio?phase=chart`
  })
  const cell = page.getByRole('button', { name: /^Kezia.*Being asked back/ })
  await cell.waitFor()
  return cell
}

test('what is reviewed right after the last word is so after a restart, and in the export', async ({
  kelpwick,
}) => {
  const { page } = kelpwick
  await page.evaluate(() => window.kelpwick.demo.createExamples())
  await (await openChart(kelpwick)).click()
  await page.keyboard.type('She came back for the photograph.')
  await page.getByRole('button', { name: 'Mark reviewed' }).click()
  await page.getByRole('button', { name: 'Reopen review' }).waitFor()
  await page.getByText('Saved', { exact: true }).waitFor()

  await kelpwick.restart()
  expect(await (await openChart(kelpwick)).innerText()).toContain('✓ Reviewed')
  const path = await kelpwick.page.evaluate(async () => {
    const [, projectId = ''] = /projects\/([^/]+)/.exec(location.hash) ?? []
    return (await window.kelpwick.framework.export(projectId, 'md')).output_path
  })
  expect(readFileSync(path, 'utf8')).toContain(
    '**Charted summary**\nShe came back for the photograph.\n\n**Review**\nReviewed\n',
  )
})
