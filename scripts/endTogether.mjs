// node scripts/endTogether.mjs NUMBER PROGRAM …  runs the program, and ends it once the process with that number isn't our
// parent any more: however that one ended, nothing stays behind.
import { spawn } from 'node:child_process';

const [parent, program, ...args] = process.argv.slice(2);
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => {}); // the parent hears them too

// In a group of its own, so that what it has started ends with it. At once: `npm ci` would first undo its work, for a
// minute, and so take away the packages that the next start is installing.
const child = spawn(program, args, { stdio: 'inherit', detached: true });
setInterval(() => {
  if (process.ppid !== Number(parent) && child.pid !== undefined) process.kill(-child.pid, 'SIGKILL');
}, 200);
child.on('exit', (code) => process.exit(code ?? 1));
