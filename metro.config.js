const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const withLateSharedCode = require('./scripts/lateSharedCode');

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push('woff2');

// The bundler's cache would keep the servers' addresses and the app's name of an earlier build.
const { plugins: _plugins, extra, ...app } = getConfig(__dirname).exp;
const env = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([env, app, { ...extra, router: extra.router.sitemap }]);

// The empty app and the development pages (`STAGE`) begin without our first screen.
if (process.env.STAGE) {
  config.resolver.resolveRequest = (context, name, platform) =>
    name === './firstRoutes' ? { type: 'empty' } : context.resolveRequest(context, name, platform);
}

config.transformer.asyncRequireModulePath = require.resolve('./src/core/importLater.js');
withLateSharedCode(config);

module.exports = config;
