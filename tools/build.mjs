import { fileURLToPath } from 'node:url'
import { build } from 'vite'
import { dropRepeatedRules } from './dropRepeatedRules.mjs'

const desktop = fileURLToPath(new URL('../desktop/', import.meta.url))
const out = `${desktop}out/`
const common = { configFile: false, logLevel: 'warn', publicDir: false }

/** Holds the first paint until the page has its colours: a dark room never starts with a white flash. */
const paintOnceReady = {
  name: 'paint-once-ready',
  transformIndexHtml: {
    order: 'post',
    handler: (html) => html.replace('<script type="module"', '$& blocking="render"'),
  },
}

/** Packages mark files for servers, which means nothing here. */
const warnOfOurs = (warning, warn) => warning.code !== 'MODULE_LEVEL_DIRECTIVE' && warn(warning)

// The page, the script before the page, and the main process.
await Promise.all([
  build({
    ...common,
    root: `${desktop}renderer`,
    base: './',
    plugins: [paintOnceReady, dropRepeatedRules],
    build: {
      outDir: `${out}page`,
      emptyOutDir: true,
      target: 'chrome120',
      // Done once repeated rules are dropped.
      cssMinify: false,
      assetsInlineLimit: 0,
      modulePreload: { polyfill: false },
      rollupOptions: { onwarn: warnOfOurs },
    },
  }),
  build({
    ...common,
    root: desktop,
    build: {
      outDir: `${out}bridge`,
      emptyOutDir: true,
      target: 'chrome120',
      lib: {
        entry: 'bridge/exposeKelpwick.ts',
        formats: ['iife'],
        name: 'bridge',
        fileName: () => 'bridge.js',
      },
    },
  }),
  build({
    ...common,
    root: desktop,
    ssr: { external: true },
    build: {
      outDir: `${out}main`,
      emptyOutDir: true,
      target: 'node20',
      ssr: 'main/app/main.ts',
      sourcemap: true,
      rollupOptions: { output: { entryFileNames: 'main.js' } },
    },
  }),
])
