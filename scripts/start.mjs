// npm start: the stand-in servers and the app as a web page, from nothing but Node and npm.
import { spawn } from 'node:child_process';
import path from 'node:path';
import { checkNode, endTogether, giveUp, installPackages, isPortFree, root } from './ready.mjs';

// The page's build reads them too, so they may name the servers. What is set already stays.
for (const file of ['.env.development.local', '.env.local', '.env.development', '.env']) {
  try {
    process.loadEnvFile(path.join(root, file));
  } catch {
    // There is none.
  }
}

const SERVERS_PORTS = [8787, 8788]; // built into the development settings
const APP_PORT = Number(process.env.PORT ?? 8081);
const npm = process.ppid;

/** With one of these the app talks to servers of somebody's own. */
const SERVERS = [
  'EXPO_PUBLIC_USER_API_BASE_URL',
  'EXPO_PUBLIC_PAY_API_BASE_URL',
  'EXPO_PUBLIC_REALTIME_WS_URL',
];
const hasOwnServers = SERVERS.some((name) => process.env[name] !== undefined);
const missing = hasOwnServers ? SERVERS.filter((name) => !process.env[name]?.trim()) : [];
if (missing.length > 0) {
  giveUp(`Not set: ${missing.join(', ')}. An app that names one server of its own needs all three.`);
}

checkNode();
installPackages();
for (const port of hasOwnServers ? [] : SERVERS_PORTS) {
  if (!(await isPortFree(port))) {
    giveUp(
      `Port ${port} is taken: end the program that uses it (perhaps another npm start), then try again.`,
    );
  }
}
if (!(await isPortFree(APP_PORT))) {
  giveUp(
    `Port ${APP_PORT} is taken: end the program that uses it, or choose another with PORT=8082 npm start.`,
  );
}

process.on('SIGINT', () => process.exit());
process.on('SIGTERM', () => process.exit());
setInterval(() => process.ppid !== npm && process.exit(), 500).unref(); // npm was killed and could not pass that on

/** Starts a program and keeps what it says until `speak` is called, which may drop that; one that ends before says why. */
function run(args, env = {}) {
  const child = spawn(process.execPath, endTogether(process.execPath, ...args), {
    cwd: root,
    env: { ...process.env, ...env },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  let held = '';
  const speak = ({ fromNow = false } = {}) => {
    if (held === null) return;
    if (!fromNow) process.stdout.write(held);
    held = null;
  };
  for (const [source, target] of [
    [child.stdout, process.stdout],
    [child.stderr, process.stderr],
  ]) {
    source.on('data', (text) => {
      if (held === null) target.write(text);
      else held += text;
    });
  }
  child.on('close', (code) => {
    speak();
    process.exit(code);
  });
  return speak;
}

const letServersSpeak = hasOwnServers
  ? () => {}
  : run(['--watch-path=sandbox', '--watch-preserve-output', '--import', 'tsx', 'sandbox/main.ts']);
const letBundlerSpeak = run(['node_modules/expo/bin/cli', 'start', '--web', '--port', String(APP_PORT)], {
  BROWSER: 'none',
  EXPO_NO_TELEMETRY: '1',
  EXPO_UNSTABLE_HEADLESS: '1',
});
console.log('Building the page: a minute or two at the first start …');

// Name the address once the page really opens.
const address = `http://localhost:${APP_PORT}`;
for (;;) {
  try {
    const page = await (await fetch(address, { headers: { accept: 'text/html' } })).text();
    const script = /<script src="([^"]+)"/.exec(page)?.[1];
    if (script) {
      const { ok } = await fetch(new URL(script.replaceAll('&amp;', '&'), address));
      if (ok) break;
      letBundlerSpeak(); // it says what is wrong with the code, and builds anew once that is mended
    }
  } catch {
    // not listening yet
  }
  await new Promise((resolve) => setTimeout(resolve, 500));
}
console.log(`\nThe app is ready: ${address}`);
letServersSpeak();
letBundlerSpeak({ fromNow: true }); // when code that is being changed has a mistake
