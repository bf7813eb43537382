// Sets up what is missing, builds what has changed, and opens the application.
import { root, run } from './run.mjs'
import { orExplain, setUp } from './setup.mjs'

await orExplain(async () => {
  await setUp()
  const { isBuilt } = await import('./isBuilt.mjs')
  if (!isBuilt() && (await run(process.execPath, [`${root}tools/build.mjs`])) !== 0) {
    throw new Error('Kelpwick could not be built.')
  }
  await import(`${new URL('../desktop/out/main/main.js', import.meta.url)}`)
})
