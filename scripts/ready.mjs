// Brings a fresh machine to where the app can run. Only Node's own modules: nothing is installed yet.
import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync, readFileSync } from 'node:fs';
import { createServer } from 'node:net';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = path.join(path.dirname(fileURLToPath(import.meta.url)), '..');

export function giveUp(line) {
  console.error(line);
  process.exit(1);
}

export function checkNode() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major < 20 || (major === 20 && minor < 19)) {
    giveUp(
      `This needs Node 20.19 or newer, and this is ${process.versions.node}. Install it from nodejs.org.`,
    );
  }
}

/** What Node has to run for a program that ends with this process, however this one ends. */
export const endTogether = (...command) => ['scripts/endTogether.mjs', String(process.pid), ...command];

const readLock = (file) => {
  try {
    return JSON.parse(readFileSync(path.join(root, file), 'utf8')).packages;
  } catch {
    return {};
  }
};

/** Whether npm's own list of what it has installed holds the lock file's versions. */
function hasPackages() {
  const installed = readLock('node_modules/.package-lock.json');
  return Object.entries(readLock('package-lock.json')).every(
    ([name, { version, optional }]) =>
      name === '' || (optional && !installed[name]) || installed[name]?.version === version,
  );
}

/** Installs the packages of the lock file, unless exactly these are there already. */
export function installPackages() {
  if (hasPackages()) return;
  console.log('Installing packages, about a minute …');
  const install = endTogether('npm', 'ci', '--no-audit', '--no-fund', '--loglevel=error');
  const { status } = spawnSync(process.execPath, install, {
    cwd: root,
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  if (status !== 0) giveUp('npm ci failed: see above. Is the network reachable, and the disk not full?');
}

/**
 * For tests and measurements, which sign in with made-up numbers and trade: what they build knows no real server, whatever
 * a `.env` or the shell names.
 */
export const envWithoutSettings = () => ({
  ...Object.fromEntries(
    Object.entries(process.env).filter(
      ([name]) => !/^(EXPO_PUBLIC|UPDATES)_|^GOOGLE_SERVICES_FILE$/.test(name),
    ),
  ),
  EXPO_NO_DOTENV: '1',
  EXPO_NO_TELEMETRY: '1',
});

function onPath(name) {
  for (const folder of (process.env.PATH ?? '').split(path.delimiter)) {
    const file = path.join(folder, name);
    try {
      accessSync(file, constants.X_OK);
      return file;
    } catch {
      // not here
    }
  }
  return null;
}

const findBrowser = () =>
  process.env.CHROMIUM_PATH || ['chromium', 'chromium-browser', 'google-chrome'].map(onPath).find(Boolean);

/** The browser for the browser tests, and letters for the Indian languages, where we may install them. */
export function ensureBrowser() {
  const found = findBrowser();
  const hasFonts = existsSync('/usr/share/fonts/truetype/lohit-devanagari');
  const mayInstall = process.getuid?.() === 0 && onPath('apt-get') !== null;
  if (mayInstall && (!found || !hasFonts)) {
    console.log('Installing the test browser …');
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    const run = (...args) =>
      spawnSync('apt-get', args, { env, stdio: ['ignore', 'ignore', 'inherit'] }).status;
    run('update', '-qq');
    const packages = ['fonts-lohit-deva', 'fonts-lohit-gujr', ...(found ? [] : ['chromium'])];
    run('install', '-y', '-qq', '--no-install-recommends', ...packages);
  }
  return (
    findBrowser() ??
    giveUp('The browser tests need Chromium: install it, or name its program in CHROMIUM_PATH.')
  );
}

export const isPortFree = (port) =>
  new Promise((resolve) => {
    const probe = createServer()
      .once('error', () => resolve(false))
      .once('listening', () => probe.close(() => resolve(true)))
      .listen(port);
  });
