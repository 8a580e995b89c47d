import { execFileSync } from 'node:child_process';
import path from 'node:path';

const root = path.join(__dirname, '..', '..');

/** Builds the page, or one of the pages in `e2e/stage/`, and tells the folder in which it lies. */
export function buildPage(name: string, { stage = '', options = [] as string[] } = {}): string {
  const dist = path.join(root, '.bench', name);
  execFileSync('npx', ['expo', 'export', '--platform', 'web', '--output-dir', dist, ...options], {
    cwd: root,
    env: { ...process.env, STAGE: stage },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  return dist;
}
