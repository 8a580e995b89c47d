/**
 * What `import()` becomes. What several later screens share lies in files of its own, which come before the first screen
 * that needs them; `scripts/codeFiles.js` tells their addresses. On the phone all code is there.
 */
const importModule = require('expo/internal/async-require-module');

const there = new Set();

function importLater(id, paths, name) {
  const missing = (globalThis.sharedCode ?? []).filter(
    ({ file, users }) => !there.has(file) && users.includes(id),
  );
  if (missing.length === 0) return importModule(id, paths, name);
  for (const { file } of missing) hint(file);
  hint(paths?.[id]);
  // The shared code first: a module that runs without it would stay broken.
  return Promise.all(missing.map(fetchShared)).then(() => importModule(id, paths, name));
}

const fetchShared = ({ file }) => globalThis.__loadBundleAsync(file).then(() => there.add(file));

/** Lets the browser fetch a file while another is on its way. */
function hint(href) {
  if (!href || document.querySelector(`link[href="${href}"]`)) return;
  document.head.append(Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', href }));
}

module.exports = Object.assign(importLater, importModule);
