/**
 * What `import()` becomes. What several later screens share is a file of its own, which comes before the first of them;
 * `scripts/lateSharedCode.js` tells its address. On the phone all code is there.
 */
const importModule = require('expo/internal/async-require-module');

let isSharedCodeThere = false;

function importLater(id, paths, name) {
  const { sharedCode } = globalThis;
  if (isSharedCodeThere || !sharedCode?.users.includes(id)) return importModule(id, paths, name);
  hint(sharedCode.file);
  hint(paths?.[id]);
  // The shared code first: a module that runs without it would stay broken.
  return globalThis.__loadBundleAsync(sharedCode.file).then(() => {
    isSharedCodeThere = true;
    return importModule(id, paths, name);
  });
}

/** Lets the browser fetch a file while another is on its way. */
function hint(href) {
  if (!href || document.querySelector(`link[href="${href}"]`)) return;
  document.head.append(Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', href }));
}

module.exports = Object.assign(importLater, importModule);
