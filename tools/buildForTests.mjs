// Tests that open the application find it as its code is now.
import { isBuilt } from './isBuilt.mjs'
import { root, run } from './run.mjs'

export async function setup() {
  if (isBuilt()) return
  // Vitest calls this a test, and the page would be built for developers.
  const env = { ...process.env, NODE_ENV: 'production' }
  if ((await run(process.execPath, [`${root}tools/build.mjs`], { env })) !== 0) {
    throw new Error('Kelpwick could not be built.')
  }
}
