/**
 * The router's list of the pages that Back leads to overlooks the browser's own Back. The next address would be written into
 * the wrong place of it, and a later Back draw all screens anew.
 */
const followBack = ({ template }) => ({
  visitor: {
    ObjectMethod({ node }, { filename }) {
      if (filename.endsWith('createMemoryHistory.js') && node.key.name === 'replace')
        node.body.body.unshift(template.statement.ast('index = history.index;'));
    },
  },
});

module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  return {
    // In a browser, animations run on the page's own thread: code that only the phone's second engine needs stays out.
    presets: [['babel-preset-expo', isWeb ? { worklets: false, reanimated: false } : {}]],
    plugins: isWeb ? [followBack, ['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : [],
    env: { test: { plugins: ['./test/lazyImport.js'] } },
  };
};
