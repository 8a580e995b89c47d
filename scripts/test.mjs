// npm test: everything that must hold before a change lands. Steps that don't need each other run side by side.
import { spawn } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import path from 'node:path';
import { checkNode, ensureBrowser, envWithoutSettings, installPackages, root } from './ready.mjs';

checkNode();
installPackages();
const browser = ensureBrowser();

const reports = path.join(root, 'test-results');
// Reports of an earlier run must go: a step that breaks off before writing its own would otherwise
// be counted with old figures.
rmSync(reports, { recursive: true, force: true });
mkdirSync(reports, { recursive: true });
const unitReport = path.join(reports, 'unit.json');
const browserReport = path.join(reports, 'browser.json');

const failures = [];
const bin = (name) => path.join(root, 'node_modules', '.bin', name);

/** Runs one step to its end and prints its output in one piece, so that steps side by side stay readable. */
function step(name, command, args, env = {}) {
  const startedAt = Date.now();
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd: root,
      env: { ...envWithoutSettings(), CI: '1', FORCE_COLOR: '0', ...env },
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    let output = '';
    child.stdout.on('data', (text) => (output += text));
    child.stderr.on('data', (text) => (output += text));
    // A program that can't be started reports it here; without a listener that event would throw
    // and end the whole run.
    child.on('error', (error) => (output += error.message));
    // `close` comes after both streams have ended, so the output is complete. A step killed by a
    // signal has the code null and counts as failed.
    child.on('close', (code) => {
      const seconds = ((Date.now() - startedAt) / 1000).toFixed(1);
      console.log(`${code === 0 ? '✓' : '✗'} ${name} (${seconds} s)`);
      if (code !== 0) {
        console.log(output);
        failures.push(name);
      }
      // A failure resolves to false and doesn't reject, so the other steps run on and the caller
      // decides what still makes sense.
      resolve(code === 0);
    });
  });
}

async function typesAndLint() {
  // Writes the types of the app's addresses; without them a wrong address passes.
  await step('addresses', bin('expo'), ['customize', 'tsconfig.json']);
  await step('types and lint', bin('oxlint'), [
    '-c',
    'oxlint.config.mjs',
    '--type-aware',
    '--type-check',
    '.',
  ]);
  await step('format', bin('oxfmt'), ['--check', '.']);
}
/**
 * The builds run one after another and the first failure ends the chain: if the one with fantasy
 * fails, neither the development build nor the browser tests start, and only that build is listed
 * as failed.
 */
async function webAndBrowser() {
  const build = (name, folder, env, ...options) =>
    step(name, bin('expo'), ['export', '--platform', 'web', '--output-dir', folder, ...options], env);
  const built =
    (await build('web build', 'dist')) &&
    (await build('web build with fantasy', 'dist-fantasy', { EXPO_PUBLIC_FANTASY: 'true' })) &&
    (await build(
      'web build for development',
      'dist-dev',
      { EXPO_NO_BUNDLE_SPLITTING: '1' },
      '--dev',
      '--no-minify',
    ));
  if (!built) return;
  await step('browser tests', bin('playwright'), ['test', '--reporter=list,json'], {
    CHROMIUM_PATH: browser,
    PLAYWRIGHT_JSON_OUTPUT_FILE: browserReport,
  });
}
const units = () =>
  step('rule and component tests', bin('jest'), ['--json', `--outputFile=${unitReport}`, '--maxWorkers=50%']);
const android = () =>
  step('Android bundle', bin('expo'), ['export', '--platform', 'android', '--output-dir', 'dist-android']);

// Three chains side by side. The Android bundle waits for the unit tests to end, but is built even
// if they failed.
await Promise.all([typesAndLint(), webAndBrowser(), units().then(android)]);

const read = (file) => {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    // A missing or broken report counts as no tests; the step that should have written it shows up
    // in `failures`.
    return null;
  }
};
const unit = read(unitReport);
const browsers = read(browserReport)?.stats;
/**
 * Playwright calls a test flaky if it passed only when repeated, so 30 expected and 2 flaky make
 * 32 passed.
 */
const passed = (unit?.numPassedTests ?? 0) + (browsers?.expected ?? 0) + (browsers?.flaky ?? 0);
const failed = (unit?.numFailedTests ?? 0) + (browsers?.unexpected ?? 0);
if (failures.length > 0) console.log(`\nFailed: ${failures.join(', ')}`);
console.log(`${passed} passed, ${failed} failed`);
// Follows the steps and not the counts: a lint mistake gives "0 failed" below its name and still
// the exit code 1.
process.exitCode = failures.length > 0 ? 1 : 0;
