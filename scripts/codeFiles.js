const { createHash } = require('node:crypto');

/** Browsers compile files side by side, so what the page starts with comes in several. */
const START_FILES = 3;
/** Most of it is called at once: the browser compiles it while the rest still comes in, not only when it is called. */
const COMPILE_ALL = '//# allFunctionsCalledOnLoad';
/** Areas that most people don't open on most days: what only their screens share comes with the first of them. */
const AREAS = ['fantasy', 'casino'];
/** The last line of each start file tells the page (`public/index.html`) that it came whole. */
const WHOLE = '\ndocument.currentScript.isWhole=true;';
/** Drawn while the start goes on: what it shares with later screens is a file too, and a small one. */
const SPLASH = 'splash';

/**
 * The files that the app's code comes in, in browsers.
 *
 * The bundler puts what several later screens share into one file, and that file into the page, so that every new screen
 * would slow the start. Here it stays out of the page, which only learns its address, and for which modules
 * `src/core/importLater.js` has to fetch it first.
 */
module.exports = function withCodeFiles(config) {
  const serialize = config.serializer.customSerializer;
  config.serializer.customSerializer = async (entry, preModules, graph, options) => {
    const output = await serialize(entry, preModules, graph, options);
    const find = (name) =>
      output.artifacts?.find(({ type, filename }) => type === 'js' && filename.includes(`/${name}-`));
    const [shared, start, runtime] = ['__common', 'entry', '__expo-metro-runtime'].map(find);
    if (!shared) return output;

    const context = { platform: graph.transformOptions.platform, environment: 'client' };
    const idOf = (path) => options.createModuleId(path, context);
    const users = new Map([...importedLater(graph)].map((path) => [path, loadedWith(path, graph)]));
    const usersOf = (paths) => [...users].filter(([, loaded]) => paths.some((path) => loaded.has(path)));
    const isCut = !options.serializerOptions?.includeSourceMaps; // they count the lines of the bundler's own files

    /** @type {Map<string | undefined, string[]>} */
    const sharedPaths = new Map([[undefined, []]]);
    for (const path of shared.metadata.modulePaths) {
      const areas = new Set(usersOf([path]).map(([user]) => areaOf(user)));
      const [area] = !isCut ? [] : areas.has(SPLASH) ? [SPLASH] : areas.size === 1 ? areas : [];
      sharedPaths.set(area, [...(sharedPaths.get(area) ?? []), path]);
    }
    shared.metadata.isAsync = true; // not in the page
    const late = [...sharedPaths].map(([area, paths]) => {
      const ids = new Set(paths.map(idOf));
      const file = area ? takeOut(shared, `__${area}`, (module) => ids.has(numberOf(module))) : shared;
      if (area && modulesOf(file).length !== ids.size)
        throw new Error('The bundler writes modules in another way.');
      return { file, users: usersOf(paths).map(([path]) => idOf(path)) };
    });

    const parts = isCut ? cut(start, START_FILES) : [];
    start.metadata.requires.push(...parts.map(({ filename }) => filename));

    const newNames = new Map();
    const rename = (file) => newNames.set(file.filename, (file.filename = nameOf(file)));
    const others = new Set([...late.map(({ file }) => file), ...parts, start]);
    if (isCut) {
      letPageStart(start);
      for (const file of [...parts, start]) file.source += WHOLE;
      others.forEach(rename);
    }
    const told = late.map(({ file, users: ids }) => ({ file: `/${file.filename}`, users: ids }));
    runtime.source += `\nsharedCode=${JSON.stringify(told)};${isCut ? WHOLE : ''}`;
    rename(runtime);

    output.artifacts = [...new Set([...output.artifacts, ...others])];
    for (const { metadata } of output.artifacts) {
      metadata.requires &&= metadata.requires.map((name) => newNames.get(name) ?? name);
    }
    return output;
  };
};

const areaOf = (user) =>
  user.includes(`/shell/${SPLASH}/`)
    ? SPLASH
    : AREAS.find((area) => new RegExp(`/(features|routes)/${area}/`).test(user));
const isLater = ({ data }) => data.data.asyncType != null;

/** Every module that the code fetches by `import()`. */
function importedLater({ dependencies }) {
  const found = new Set();
  for (const module of dependencies.values()) {
    for (const link of module.dependencies.values()) if (isLater(link)) found.add(link.absolutePath);
  }
  return found;
}

/** The module and all that has to be there for it. */
function loadedWith(path, { dependencies }, found = new Set()) {
  found.add(path);
  for (const link of dependencies.get(path)?.dependencies.values() ?? []) {
    if (!isLater(link) && !found.has(link.absolutePath))
      loadedWith(link.absolutePath, { dependencies }, found);
  }
  return found;
}

/** Each module of a file begins on a line of its own, and ends with its number and those of what it needs. */
const modulesOf = ({ source }) => source.split(/\n(?=__d\()/);
const numberOf = (module) => Number(/,(\d+),[[{][^[{]*\);$/.exec(module)?.[1]);

/** Moves modules out of a file into a new one. */
function takeOut(file, name, isTaken) {
  const taken = new Set(modulesOf(file).filter(isTaken));
  const left = modulesOf(file).filter((module) => !taken.has(module));
  file.source = left.join('\n');
  const filename = file.filename.replace(/[^/]+(?=-[0-9a-f]{32}\.js$)/, name);
  const metadata = { ...file.metadata, requires: [], modulePaths: [] };
  return { ...file, filename, source: [...taken].join('\n'), metadata };
}

/** Cuts a file into some of about one size. The last stays what it was: it runs the app. */
function cut(file, count) {
  const size = file.source.length / count;
  const parts = Array.from({ length: count - 1 }, (_, index) => {
    let taken = 0;
    return takeOut(file, `start${index + 1}`, ({ length }) => (taken += length) < size);
  });
  for (const part of [...parts, file]) part.source = `${COMPILE_ALL}\n${part.source}`;
  return parts;
}

/** The page runs the app once all its start files are there: without one it would break for good. */
function letPageStart(file) {
  const run = /(\n__r\(\d+\);)+$/.exec(file.source)?.[0];
  if (!run) throw new Error('The bundler runs the app in another way.');
  file.source = `${file.source.slice(0, -run.length)}\nstartApp=()=>{${run.replaceAll('\n', '')}};`;
}

/** Browsers keep a file under its name, which so has to follow from what is in it. */
const nameOf = ({ filename, source }) =>
  filename.replace(/[0-9a-f]{32}/, createHash('md5').update(source).digest('hex'));
