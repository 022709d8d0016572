import { playwright } from '@vitest/browser-playwright'
import { resolve } from 'node:path'
import { defineConfig } from 'vitest/config'
import manifest from './package.json' with { type: 'json' }
import { patience } from './tests/support/patience.ts'
import { launchOptions } from './tests/support/phone_driver.ts'
import { alias as ownAlias, views } from './tools/vite_config.ts'

const alias = { ...ownAlias, '#tests': resolve(import.meta.dirname, 'tests') }
const expect = { poll: { timeout: patience } }

// The tests bring a service of their own, whatever one `.env.local` names.
process.env.VITE_SERVICE_ADDRESS = ''

export default defineConfig({
  test: {
    projects: [
      {
        // What runs in pages is tested in a page, with real layout and real touches.
        plugins: [views()],
        resolve: { alias },
        // Named beforehand: a library that is found only during the tests makes their page load anew.
        optimizeDeps: { include: [...Object.keys(manifest.dependencies), 'hls.js/light'] },
        test: {
          name: 'pages',
          expect,
          testTimeout: 60_000,
          include: ['src/**/*.test.ts', 'phone/**/*.test.ts'],
          setupFiles: ['tests/support/wait_longer.ts', 'tests/support/page_setup.ts'],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({
              launchOptions,
              contextOptions: { hasTouch: true, viewport: { width: 375, height: 812 } },
            }),
            instances: [{ browser: 'chromium' }],
            viewport: { width: 375, height: 812 },
          },
        },
      },
      {
        resolve: { alias },
        test: {
          name: 'service',
          environment: 'node',
          include: ['service/**/*.test.ts', 'tools/**/*.test.ts'],
        },
      },
      {
        resolve: { alias },
        test: {
          name: 'journeys',
          expect,
          environment: 'node',
          include: ['tests/journeys/**/*.test.ts'],
          globalSetup: ['tests/support/built_app.ts'],
          setupFiles: ['tests/support/wait_longer.ts'],
          // Each drives a browser full of pages. They run last, and a few at a time, or they would time out.
          sequence: { groupOrder: 1 },
          maxWorkers: 4,
          testTimeout: 180_000,
          hookTimeout: 180_000,
        },
      },
    ],
  },
})
