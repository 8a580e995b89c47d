import 'tsx/cjs'; // lets this file read the app's own TypeScript
import type { ExpoConfig } from 'expo/config';

import { withReleaseSigning } from './scripts/releaseSigning';
import { unusedPermissions } from './scripts/unusedPermissions';
import { getUserAppOrigin } from './src/core/settings';

// A folder of development pages instead of the app's own, so that several people can each build theirs.
const stage = process.env.STAGE;

/** Links to the web app open the phone app where it is installed. */
function webLinks(): NonNullable<ExpoConfig['android']>['intentFilters'] {
  const origin = getUserAppOrigin();
  if (!origin.startsWith('https://')) return undefined;
  const data = [{ scheme: 'https', host: new URL(origin).hostname }];
  return [{ action: 'VIEW', autoVerify: true, data, category: ['BROWSABLE', 'DEFAULT'] }];
}

/** One name for the installed app, the page's title and the splash. */
const branding = { appName: 'Velun' };

const version = '1.0.0';
/** The version as one number, by which the phone refuses an older app in place of a newer one. */
const versionCode = version.split('.').reduce((code, part) => code * 1000 + Number(part), 0);

const config: ExpoConfig = {
  name: branding.appName,
  slug: 'velun',
  scheme: 'velun',
  version,
  icon: './assets/app/icon.png',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  platforms: ['android', 'web'],
  android: {
    package: 'com.velun.app',
    versionCode,
    adaptiveIcon: { foregroundImage: './assets/app/icon-foreground.png', backgroundColor: '#1F4FD1' },
    permissions: ['android.permission.REQUEST_INSTALL_PACKAGES'], // for updates of its own
    blockedPermissions: unusedPermissions,
    intentFilters: webLinks(),
    // The push service's own settings file; without it the app runs and gets no push messages.
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE,
  },
  web: {
    bundler: 'metro',
    output: 'single',
    favicon: './assets/app/favicon.png',
  },
  // Updates over the air, for builds that name a server for them.
  ...(process.env.UPDATES_URL && {
    updates: {
      url: process.env.UPDATES_URL,
      requestHeaders: process.env.UPDATES_CHANNEL
        ? { 'expo-channel-name': process.env.UPDATES_CHANNEL }
        : undefined,
      // The app asks by itself, and only while there is no newer package. This one is for scripts that failed to start.
      checkAutomatically: 'ON_ERROR_RECOVERY',
      // With it the app runs only scripts that were signed with the certificate's key, whatever the server sends.
      ...(process.env.UPDATES_CERTIFICATE && {
        codeSigningCertificate: process.env.UPDATES_CERTIFICATE,
        codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
      }),
    },
    runtimeVersion: { policy: 'appVersion' },
  }),
  plugins: [
    'expo-secure-store', // keeps the encrypted tokens out of the phone's cloud backup
    [
      'expo-router',
      {
        root: stage ? `./e2e/stage/${stage}` : './src/routes',
        asyncRoutes: { web: true, default: 'development' },
        sitemap: false, // a page that lists every address
      },
    ],
    [
      'expo-splash-screen',
      {
        // The colour on which the app's own splash begins, so that the change is not seen. No dark form: the app
        // starts light until the user chooses otherwise, whatever the phone's own setting.
        image: './assets/app/splash-light.png',
        imageWidth: 96,
        backgroundColor: '#FAFBFF',
      },
    ],
    [
      'expo-notifications',
      { icon: './assets/app/notification-icon.png', color: '#1F4FD1', defaultChannel: 'default' },
    ],
  ],
  extra: { branding },
  experiments: { typedRoutes: true, reactCompiler: true },
};

export default withReleaseSigning(config);
