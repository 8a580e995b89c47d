// npm run bench [AREA …]: measures each area of bench/, one after the other, on an otherwise quiet machine.
import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { checkNode, ensureBrowser, envWithoutSettings, installPackages, root } from './ready.mjs';

checkNode();
installPackages();
const env = { ...envWithoutSettings(), CHROMIUM_PATH: ensureBrowser() };

const wanted = process.argv.slice(2);
const areas = readdirSync(path.join(root, 'bench'))
  .filter((file) => file.endsWith('.ts'))
  .map((file) => path.basename(file, '.ts'))
  .filter((area) => wanted.length === 0 || wanted.includes(area));

let failed = false;
for (const area of areas) {
  console.log(`\n${area}`);
  const { status } = spawnSync(process.execPath, ['--import', 'tsx', `bench/${area}.ts`], {
    cwd: root,
    env,
    stdio: 'inherit',
  });
  failed ||= status !== 0;
}
process.exitCode = failed ? 1 : 0;
