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

/** Fast tests first: `unit` in Node, `page` in a real browser, `e2e` with the whole application. */
export default defineConfig({
  test: {
    projects: [
      {
        test: {
          ...patient,
          name: 'unit',
          include: ['desktop/**/*.test.ts', 'tools/**/*.test.{mjs,ts}'],
          environment: 'node',
          env,
        },
      },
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
          name: 'e2e',
          include: ['desktop/**/*.e2e.ts'],
          ...patient,
          env,
          maxWorkers: 4,
        },
      },
    ],
  },
})
