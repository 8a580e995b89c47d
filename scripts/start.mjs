// npm start: the stand-in servers and the app as a web page, from nothing but Node and npm.
import { spawn } from 'node:child_process';
import { checkNode, giveUp, installPackages, isPortFree, root } from './ready.mjs';

const SERVERS_PORTS = [8787, 8788]; // built into the development settings
const APP_PORT = Number(process.env.PORT ?? 8081);

checkNode();
installPackages();
for (const port of SERVERS_PORTS) {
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

const children = [];
let stopping = false;
function stop(code) {
  if (stopping) return;
  stopping = true;
  for (const child of children) child.kill('SIGTERM');
  process.exitCode = code;
}
function run(args, options = {}) {
  const child = spawn(process.execPath, args, { cwd: root, stdio: 'inherit', ...options });
  child.on('exit', (code) => stop(code ?? 0));
  children.push(child);
  return child;
}
process.on('SIGINT', () => stop(0));
process.on('SIGTERM', () => stop(0));

run(['--watch-path=sandbox', '--watch-preserve-output', '--import', 'tsx', 'sandbox/main.ts']);
run(['node_modules/expo/bin/cli', 'start', '--web', '--port', String(APP_PORT)], {
  env: { ...process.env, BROWSER: 'none', EXPO_NO_TELEMETRY: '1' },
});

// The first build takes a while: name the address once the page really opens.
const address = `http://localhost:${APP_PORT}`;
while (!stopping) {
  try {
    const page = await (await fetch(address, { headers: { accept: 'text/html' } })).text();
    const script = /<script src="([^"]+)"/.exec(page)?.[1];
    if (script && (await fetch(new URL(script.replaceAll('&amp;', '&'), address))).ok) {
      console.log(`\nThe app is ready: ${address}\n`);
      break;
    }
  } catch {
    // not listening yet
  }
  await new Promise((resolve) => setTimeout(resolve, 500));
}
