const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const withCodeFiles = require('./scripts/codeFiles');
const withLicences = require('./scripts/licences');

require('tsx/cjs'); // lets this file read the app's own TypeScript
const { checkReleaseSettings } = require('./src/core/releaseSettings');
const { isLocalBuild } = require('./src/core/settings');

// Here the settings of `.env` files are known too, and nobody has waited yet for a build that can't be used.
if (process.env.NODE_ENV === 'production') {
  try {
    checkReleaseSettings();
  } catch (error) {
    console.error(error.message);
    process.exit(1);
  }
  if (isLocalBuild())
    console.warn("No server is named: this build looks for its servers on the user's own device.");
}

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push('woff2');

// The bundler's cache would keep the servers' addresses and the app's name of an earlier build.
const { plugins: _plugins, extra, ...app } = getConfig(__dirname).exp;
const env = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([env, app, { ...extra, router: extra.router.sitemap }]);

// A build without the fantasy area carries none of its screens: its gate leads home before one is drawn.
if (process.env.EXPO_PUBLIC_FANTASY !== 'true') {
  const GATE = 'tabs/FantasyLayout';
  const isAtGate = ({ originModulePath: from }) => from.includes('/routes/fantasy/') || from.includes(GATE);
  config.resolver.resolveRequest = (context, name, platform) =>
    isAtGate(context) && /features\/fantasy\/|\.\.\/join\//.test(name) && !name.endsWith(GATE)
      ? { type: 'sourceFile', filePath: require.resolve('./scripts/noScreen.js') }
      : context.resolveRequest(context, name, platform);
}

// The empty app and the development pages (`STAGE`) come without our screens.
if (process.env.STAGE) {
  config.resolver.resolveRequest = (context, name, platform) =>
    ['./firstRoutes', './nextScreens'].includes(name)
      ? { type: 'empty' }
      : context.resolveRequest(context, name, platform);
}

// Browsers compile a function in parentheses while the file still comes in, and not once more when it is called: each module
// is such a function, and nearly all that are in the page run at its start.
config.transformer.minifierConfig.output.wrap_func_args = true;
config.transformer.asyncRequireModulePath = require.resolve('./src/core/importLater.js');
// It cuts up what the bundler writes, so an upgrade may stop it. All works without this line, but a first visit has to wait for
// 247 KB more.
withCodeFiles(config);
withLicences(config);

module.exports = config;
