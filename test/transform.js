// babel-jest whose cache also serves a fresh clone in another folder.
const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const path = require('node:path');
const babelJest = require('babel-jest').default;

/**
 * The separator keeps the parts apart: 'ab', 'c' and 'a', 'bc' give different hashes.
 */
const sha = (...parts) => createHash('sha1').update(parts.join('\0')).digest('hex');
const root = path.join(__dirname, '..');
/**
 * Part of each key, so a new lockfile or Babel config makes every cached result stale.
 */
const tools = sha(...['package-lock.json', 'babel.config.js'].map((f) => readFileSync(path.join(root, f))));

module.exports = {
  createTransformer: (options) =>
    Object.assign(babelJest.createTransformer(options), {
      getCacheKeyAsync: undefined,
      // The path counts from the root, so both clones ask for the same key.
      getCacheKey: (text, file, { instrument }) =>
        sha(tools, JSON.stringify(options), instrument, path.relative(root, file), text),
    }),
};
