import { readdirSync, readFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { playwright } from '@vitest/browser-playwright'
import { defineConfig } from 'vitest/config'
import { findBrowser } from './tools/findPrograms.mjs'

/** The one that the set-up found, under whatever name. */
const browser = findBrowser()
const env = { TEST_BROWSER: browser ?? '' }

/** A busy computer makes every test slower, and none wrong. */
const patient = {
  testTimeout: 60_000,
  hookTimeout: 60_000,
  expect: { poll: { timeout: 20_000 } },
}

const testsWhere = (ending: string, isSo: (text: string) => boolean) =>
  readdirSync('desktop', { recursive: true, encoding: 'utf8' })
    .filter((path) => path.endsWith(ending))
    .map((path) => `desktop/${path}`)
    .filter((path) => isSo(readFileSync(path, 'utf8')))

/** Others in the same process would get the replaced modules too. */
const replacingModules = testsWhere('.test.ts', (text) => text.includes('vi.mock('))
const withoutWindow = testsWhere('.e2e.ts', (text) => !text.includes('testing/kelpwick'))

/**
 * Fast tests first: `unit` in Node, in shared processes but for `unit-apart`; `page` in a real browser;
 * `e2e` with the whole application, and `long` where that needs neither a window nor the build.
 * Vitest runs one after the other what has a `groupOrder`, and asks for it where `maxWorkers` differs.
 */
export default defineConfig({
  test: {
    projects: [
      {
        test: {
          ...patient,
          name: 'unit',
          include: ['desktop/**/*.test.ts', 'tools/**/*.test.{mjs,ts}'],
          exclude: replacingModules,
          isolate: false,
          // Each test finds its process as if it were the first.
          unstubGlobals: true,
          unstubEnvs: true,
          restoreMocks: true,
          env,
        },
      },
      { test: { ...patient, name: 'unit-apart', include: replacingModules, env } },
      {
        // Found only while a test runs, a package would reload the page under it.
        optimizeDeps: {
          include: ['react', 'react/jsx-dev-runtime', 'react-dom/client', 'react-router'],
        },
        test: {
          ...patient,
          name: 'page',
          include: ['desktop/renderer/**/*.test.tsx'],
          setupFiles: 'desktop/testing/answerPage.ts',
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions: { executablePath: browser } }),
            instances: [{ browser: 'chromium', viewport: { width: 1200, height: 800 } }],
          },
        },
      },
      {
        test: {
          ...patient,
          name: 'e2e',
          include: ['desktop/**/*.e2e.ts'],
          exclude: withoutWindow,
          globalSetup: 'tools/buildIfChanged.mjs',
          // People wait until a movement is over; a test would press in the middle of it.
          env: { ...env, TEST_BROWSER_FLAGS: '--force-prefers-reduced-motion' },
          maxWorkers: Math.min(4, availableParallelism()),
          sequence: { groupOrder: 1 },
        },
      },
      {
        test: {
          ...patient,
          name: 'long',
          include: withoutWindow,
          env,
          maxWorkers: 2,
          sequence: { groupOrder: 2 },
        },
      },
    ],
  },
})
