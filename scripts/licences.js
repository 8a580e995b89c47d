const { readdirSync, readFileSync } = require('node:fs');
const path = require('node:path');

const root = path.join(__dirname, '..');
/**
 * Takes `LICENSE`, `LICENSE-MIT`, `Copying.txt` or `NOTICE.md`, but not `license.js`: after the
 * first dot only `md` or `txt` may follow.
 */
const LICENCE = /^(licen[cs]e|copying|notice)[^.]*(\.(md|txt))?$/i;
/** What a package has taken over without its licence (MIT), and whose it is. */
const TAKEN_OVER = {
  'expo-router/build/react-navigation': 'Copyright (c) 2017 React Navigation Contributors',
};
const PACKAGE = /\/node_modules\/(@[^/]+\/)?[^@/][^/]*$/;

/** Adds `licences.txt` to the page: the libraries and fonts in it ask for the text of their licence beside every copy. */
module.exports = function withLicences(config) {
  const serialize = config.serializer.customSerializer;
  config.serializer.customSerializer = async (entry, preModules, graph, options) => {
    const output = await serialize(entry, preModules, graph, options);
    if (output.artifacts && graph.transformOptions.platform === 'web') {
      const source = licencesOf([...preModules.map((module) => module.path), ...graph.dependencies.keys()]);
      output.artifacts.push({ type: 'text', filename: 'licences.txt', source, metadata: {} });
    }
    return output;
  };
};

/** Those of the packages and fonts that the files belong to, and of what a package has taken over from others. */
function licencesOf(files) {
  const folders = new Map();
  for (const file of files) {
    let folder = path.dirname(file);
    // Climbs from the file to its package, or to just below the root. A folder seen before ends
    // the climb, since its parents were entered then. The first file that led to a folder stays
    // with it, for `writeLicence` to search.
    while (folder.startsWith(`${root}/`) && !folder.endsWith('/node_modules') && !folders.has(folder)) {
      folders.set(folder, file);
      folder = path.dirname(folder);
    }
  }
  const owners = new Map();
  for (const [folder, file] of folders) {
    const texts = readdirSync(folder)
      .filter((name) => LICENCE.test(name))
      .map((name) => readFileSync(path.join(folder, name), 'utf8').trim());
    // `node_modules/a/node_modules/b` becomes `b`, while a folder of the app keeps its path from
    // the root.
    const owner = path.relative(root, folder).split('node_modules/').at(-1);
    if (TAKEN_OVER[owner]) texts.push(mitLicence(TAKEN_OVER[owner]));
    else if (texts.length === 0 && PACKAGE.test(folder)) texts.push(writeLicence(folder, file));
    // The text is the key, so that packages with the same licence share one entry and a name
    // appears in it once.
    for (const text of texts) owners.set(text, (owners.get(text) ?? new Set()).add(owner));
  }
  const parts = [...owners].map(([text, names]) => `${[...names].join(', ')}\n\n${text}\n`);
  return parts.sort().join(`\n${'-'.repeat(80)}\n\n`);
}

/** For a package that only names its licence. */
function writeLicence(folder, file) {
  const { name, license, author } = JSON.parse(readFileSync(path.join(folder, 'package.json'), 'utf8'));
  // MIT is the one licence whose wording is held here, so no other can be filled in.
  if (license !== 'MIT')
    throw new Error(`${name} lacks the text of its licence, which the page has to carry.`);
  // The match ends with its line. Without one the author in `package.json` is named, which may be
  // an object or a plain text, and failing that the package.
  const [notice] = /Copyright .*/.exec(readFileSync(file, 'utf8')) ?? [];
  return mitLicence(notice ?? `Copyright (c) ${author?.name ?? author ?? `the authors of ${name}`}`);
}

const mitLicence = (notice) => `MIT License

${notice}

Permission is hereby granted, free of charge, to any person obtaining a copy of this software and associated documentation files (the "Software"), to deal in the Software without restriction, including without limitation the rights to use, copy, modify, merge, publish, distribute, sublicense, and/or sell copies of the Software, and to permit persons to whom the Software is furnished to do so, subject to the following conditions:

The above copyright notice and this permission notice shall be included in all copies or substantial portions of the Software.

THE SOFTWARE IS PROVIDED "AS IS", WITHOUT WARRANTY OF ANY KIND, EXPRESS OR IMPLIED, INCLUDING BUT NOT LIMITED TO THE WARRANTIES OF MERCHANTABILITY, FITNESS FOR A PARTICULAR PURPOSE AND NONINFRINGEMENT. IN NO EVENT SHALL THE AUTHORS OR COPYRIGHT HOLDERS BE LIABLE FOR ANY CLAIM, DAMAGES OR OTHER LIABILITY, WHETHER IN AN ACTION OF CONTRACT, TORT OR OTHERWISE, ARISING FROM, OUT OF OR IN CONNECTION WITH THE SOFTWARE OR THE USE OR OTHER DEALINGS IN THE SOFTWARE.`;
