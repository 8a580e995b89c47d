const { createHash } = require('node:crypto');

/**
 * The bundler puts what several later screens share into one file, and that file into the page, so that every new screen
 * would slow the start. Here it stays out of the page, which only learns its address, and for which modules
 * `src/core/importLater.js` has to fetch it first.
 */
module.exports = function withLateSharedCode(config) {
  const serialize = config.serializer.customSerializer;
  config.serializer.customSerializer = async (entry, preModules, graph, options) => {
    const output = await serialize(entry, preModules, graph, options);
    const files = output.artifacts?.filter(({ type }) => type === 'js') ?? [];
    const shared = files.find(({ originFilename }) => originFilename.endsWith('__common.js'));
    if (!shared) return output;

    const sharedPaths = new Set(shared.metadata.modulePaths);
    const context = { platform: graph.transformOptions.platform, environment: 'client' };
    const users = [...importedLater(graph)]
      .filter((path) => needs(path, sharedPaths, graph))
      .map((path) => options.createModuleId(path, context));
    shared.metadata.isAsync = true; // not in the page

    const runtime = files.find(({ originFilename }) => originFilename.endsWith('__expo-metro-runtime.js'));
    runtime.source += `\nsharedCode=${JSON.stringify({ file: `/${shared.filename}`, users })};`;
    const { filename } = runtime;
    const hash = createHash('md5').update(runtime.source).digest('hex');
    runtime.filename = filename.replace(/[0-9a-f]{32}/, hash);
    for (const { metadata } of files) {
      metadata.requires = metadata.requires.map((name) => (name === filename ? runtime.filename : name));
    }
    return output;
  };
};

const isLater = ({ data }) => data.data.asyncType != null;

/** Every module that the code fetches by `import()`. */
function importedLater({ dependencies }) {
  const found = new Set();
  for (const module of dependencies.values()) {
    for (const link of module.dependencies.values()) if (isLater(link)) found.add(link.absolutePath);
  }
  return found;
}

/** Whether the module itself, or anything that loads with it, is among the wanted ones. */
function needs(path, wanted, { dependencies }, seen = new Set()) {
  if (wanted.has(path)) return true;
  seen.add(path);
  return [...(dependencies.get(path)?.dependencies.values() ?? [])].some(
    (link) =>
      !isLater(link) &&
      !seen.has(link.absolutePath) &&
      needs(link.absolutePath, wanted, { dependencies }, seen),
  );
}
