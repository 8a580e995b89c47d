import { defineConfig } from '@playwright/test';

export default defineConfig({
  testDir: './e2e',
  testMatch: '**/*.test.ts',
  // Runs against different builds go on side by side and must not clear each other's files.
  outputDir: process.env.APP_DIST ? `./${process.env.APP_DIST}-results` : './test-results/browser',
  timeout: 30_000,
  workers: 4,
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
    trace: 'retain-on-failure',
    screenshot: 'only-on-failure',
  },
});
