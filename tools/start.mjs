// Sets up what is missing, builds what has changed, and opens the application.
import buildIfChanged from './buildIfChanged.mjs'
import { orExplain, setUp } from './setup.mjs'

await orExplain(async () => {
  await setUp()
  await buildIfChanged()
  await import(`${new URL('../desktop/out/main/main.js', import.meta.url)}`)
})
