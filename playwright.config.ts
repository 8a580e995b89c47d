import { availableParallelism } from 'node:os';
import { defineConfig } from '@playwright/test';

export default defineConfig({
  testDir: './e2e',
  testMatch: '**/*.test.ts',
  // Runs against different builds go on side by side and must not clear each other's files.
  outputDir: process.env.APP_DIST ? `./${process.env.APP_DIST}-results` : './test-results/browser',
  // For machines on which pages are several times slower. What never comes is told within half a minute all the same.
  timeout: 120_000,
  expect: { timeout: 20_000, toPass: { timeout: 30_000 } },
  workers: Math.max(1, Math.floor(availableParallelism() / 2)),
  fullyParallel: false,
  forbidOnly: Boolean(process.env.CI),
  // A busy machine may fail a test once; the report then calls it flaky.
  retries: process.env.CI ? 1 : 0,
  reporter: 'list',
  use: {
    viewport: { width: 393, height: 852 },
    deviceScaleFactor: 2,
    hasTouch: true,
    locale: 'en-IN',
    timezoneId: 'Asia/Kolkata',
    actionTimeout: 20_000,
    navigationTimeout: 30_000,
    // Without the film, which takes a tenth of the run.
    trace: { mode: 'retain-on-failure', screenshots: false },
    screenshot: 'only-on-failure',
  },
});
