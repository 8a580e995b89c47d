const { createHash } = require('node:crypto');

/** Areas that most people don't open on most days: what only their screens share comes with the first of them. */
const AREAS = ['fantasy', 'casino'];

/**
 * The bundler puts what several later screens share into one file, and that file into the page, so that every new screen
 * would slow the start. Here it stays out of the page, each area gets a file of its own, and the page only learns their
 * addresses, and which modules `src/core/importLater.js` has to fetch them for.
 */
module.exports = function withLateSharedCode(config) {
  const serialize = config.serializer.customSerializer;
  config.serializer.customSerializer = async (entry, preModules, graph, options) => {
    const output = await serialize(entry, preModules, graph, options);
    const files = output.artifacts?.filter(({ type }) => type === 'js') ?? [];
    const shared = files.find(({ originFilename }) => originFilename.endsWith('__common.js'));
    if (!shared) return output;

    const context = { platform: graph.transformOptions.platform, environment: 'client' };
    const idOf = (path) => options.createModuleId(path, context);
    const users = new Map([...importedLater(graph)].map((path) => [path, loadedWith(path, graph)]));
    const usersOf = (paths) => [...users].filter(([, loaded]) => paths.some((path) => loaded.has(path)));

    /** @type {Map<string | undefined, string[]>} */
    const parts = new Map([[undefined, []]]);
    for (const path of shared.metadata.modulePaths) {
      const areas = new Set(usersOf([path]).map(([user]) => areaOf(user)));
      const area = areas.size === 1 ? [...areas][0] : undefined;
      parts.set(area, [...(parts.get(area) ?? []), path]);
    }
    const sharedCode = [...parts].map(([area, paths]) => {
      const file = area ? take(shared, paths, paths.map(idOf), area) : shared;
      file.metadata.isAsync = true; // not in the page
      if (area) output.artifacts.push(file);
      return { file, users: usersOf(paths).map(([path]) => idOf(path)) };
    });
    const runtime = files.find(({ originFilename }) => originFilename.endsWith('__expo-metro-runtime.js'));
    const oldNames = [shared.filename, runtime.filename];
    name(shared);
    const told = sharedCode.map(({ file, users: ids }) => ({ file: `/${file.filename}`, users: ids }));
    runtime.source += `\nsharedCode=${JSON.stringify(told)};`;
    name(runtime);
    const newNames = new Map([shared, runtime].map(({ filename }, index) => [oldNames[index], filename]));
    for (const { metadata, type } of output.artifacts) {
      if (type !== 'js') continue;
      metadata.requires = metadata.requires.map((required) => newNames.get(required) ?? required);
    }
    return output;
  };
};

const areaOf = (user) => AREAS.find((area) => new RegExp(`/(features|routes)/${area}/`).test(user));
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

/** Moves modules out of a file, where each stands on a line that ends with its number, into one of their own. */
function take(file, paths, ids, area) {
  const isTaken = (line) => ids.includes(Number(/,(\d+),\[[^[\]]*\](?:,[^[\]]*)?\);?$/.exec(line)?.[1]));
  const lines = file.source.split('\n');
  const taken = lines.filter(isTaken);
  if (taken.length !== paths.length)
    throw new Error(`${area}: ${taken.length} of ${paths.length} modules found`);
  file.source = lines.map((line) => (isTaken(line) ? '' : line)).join('\n'); // a source map counts lines
  const { modulePaths, ...metadata } = file.metadata;
  file.metadata.modulePaths = modulePaths.filter((path) => !paths.includes(path));
  const filename = file.filename.replace('__common', `__${area}`);
  const part = { ...file, filename, source: taken.join('\n'), metadata: { ...metadata, modulePaths: paths } };
  return name(part);
}

/** A file is kept by browsers under its name, which so follows from what is in it. */
function name(file) {
  const hash = createHash('md5').update(file.source).digest('hex');
  file.filename = file.filename.replace(/[0-9a-f]{32}/, hash);
  return file;
}
