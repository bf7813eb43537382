import { isBuilt } from './isBuilt.mjs'
import { root, run } from './run.mjs'

/** Vitest calls it too, before tests that open the application. */
export default async function buildIfChanged() {
  if (isBuilt()) return
  // Vitest says "test" here, with which the page would be built as for developers.
  const env = { ...process.env, NODE_ENV: 'production' }
  if ((await run(process.execPath, [`${root}tools/build.mjs`], { env })) !== 0) {
    throw new Error('Kelpwick could not be built.')
  }
}
