/*
 * Generates a fresh Android project with Expo's prebuild in a temporary folder, then checks the
 * manifest and the Gradle file that come out. The project is built once before the tests, which
 * only read from it. What the libraries bring is asked of autolinking in the repository itself, so
 * installed `node_modules` are needed there.
 */
import { execFileSync } from 'node:child_process';
import {
  copyFileSync,
  existsSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

const root = path.join(__dirname, '..', '..');
/**
 * A command that exits with an error throws here, so a failed prebuild stops the tests instead of
 * leaving them an old result. The values after `process.env` win over those of the machine, and
 * some come back in the expectations: `play.velun.test` must turn up as the host of the app's
 * links.
 */
const run = (cwd: string, name: string, ...args: string[]) =>
  execFileSync(path.join(root, 'node_modules', '.bin', name), args, {
    cwd,
    encoding: 'utf8',
    stdio: 'pipe',
    env: {
      ...process.env,
      CI: '1',
      NODE_ENV: 'development',
      EXPO_PUBLIC_USER_APP_ORIGIN: 'https://play.velun.test',
      UPDATES_URL: 'https://updates.velun.test',
      UPDATES_CERTIFICATE: 'updates.pem',
    },
  });

/** The project is generated beside a copy of the app, so that nobody's own `android/` is touched. */
const copy = mkdtempSync(path.join(tmpdir(), 'velun-android-'));
// Removing the folder takes away the links in it, not the folders that they point to.
afterAll(() => rmSync(copy, { recursive: true }));
const generated = (file: string) => readFileSync(path.join(copy, 'android', 'app', file), 'utf8');

const librariesOf = (command: 'resolve' | 'react-native-config') =>
  run(root, 'expo-modules-autolinking', command, '--platform', 'android', '--json');

function libraryManifests(): string[] {
  // The two answers are joined as plain text and never parsed, which is enough for the search
  // below. It relies on JSON without spaces after the colon.
  const libraries = librariesOf('resolve') + librariesOf('react-native-config');
  return [...libraries.matchAll(/"sourceDir":"([^"]+)"/g)]
    .map(([, folder]) => path.join(folder ?? '', 'src', 'main', 'AndroidManifest.xml'))
    .filter((file) => existsSync(file))
    .map((file) => readFileSync(file, 'utf8'));
}

beforeAll(() => {
  for (const file of ['app.config.ts', 'package.json'])
    copyFileSync(path.join(root, file), path.join(copy, file));
  // Linked rather than copied, as these are only needed for reading. The two files above are real
  // copies, so a change that prebuild makes to `package.json` stays in the temporary folder.
  for (const folder of ['assets', 'modules', 'node_modules', 'scripts', 'src']) {
    symlinkSync(path.join(root, folder), path.join(copy, folder));
  }
  // The text itself ends up in the manifest, where the test of the signature looks for it.
  writeFileSync(path.join(copy, 'updates.pem'), 'the certificate');
  const template = path.join(root, 'node_modules', 'expo', 'template.tgz');
  run(copy, 'expo', 'prebuild', '--platform', 'android', '--no-install', '--template', template);
});

/** Without these the phone drops updates and messages, and no other test would notice. */
test('the Android project brings what updates and messages need', () => {
  const manifest = generated('src/main/AndroidManifest.xml');
  for (const part of [
    '"com.google.firebase.messaging.default_notification_channel_id" android:value="default"',
    '"expo.modules.notifications.default_notification_icon" android:resource="@drawable/notification_icon"',
  ]) {
    expect(manifest).toContain(part);
  }
});

test('the Android project takes our own modules in', () => {
  const libraries = librariesOf('resolve');
  expect(libraries).toContain('com.velun.apkcheck.ApkCheckModule');
  expect(libraries).toContain('com.velun.httpclient.HttpClientModule');
});

test('the app opens its own links and those to the web app', () => {
  // The piece from the first activity up to the next one. Without any activity it is undefined,
  // and the expectations below fail.
  const screen = generated('src/main/AndroidManifest.xml').split('<activity ')[1];
  expect(screen?.match(/<data .*>/g)).toEqual([
    '<data android:scheme="velun"/>',
    '<data android:scheme="https" android:host="play.velun.test"/>',
  ]);
  expect(screen).toContain('android:autoVerify="true"'); // else the phone asks which app to use
});

/** A library brings its permissions along unasked, so a new one may show up here: block it or find its use. */
test('the phone is asked for these permissions only', () => {
  // Stands in for the merging of manifests that a real build does. The pattern takes in longer tag
  // names that begin the same way, too.
  const asked = [generated('src/main/AndroidManifest.xml'), ...libraryManifests()].flatMap(
    (manifest) => manifest.match(/<uses-permission[^>]*>/g) ?? [],
  );
  // A tag without a name stands for itself, so it shows up in the list below instead of getting
  // lost.
  const nameOf = (tag: string) => /android:name="([^"]*)"/.exec(tag)?.[1] ?? tag;
  // A removal holds for the name wherever it is asked for: when a library wants a permission and
  // the app's manifest marks it with `remove`, both tags drop out of `left`.
  const blocked = asked.filter((tag) => tag.includes('tools:node="remove"')).map(nameOf);
  const left = new Set(asked.map(nameOf).filter((name) => !blocked.includes(name)));
  expect([...left].sort()).toEqual([
    'android.permission.ACCESS_NETWORK_STATE',
    'android.permission.INTERNET',
    'android.permission.POST_NOTIFICATIONS',
    'android.permission.REQUEST_INSTALL_PACKAGES', // updates of its own
    'android.permission.VIBRATE',
  ]);
});

test('the phone runs newer scripts only with the signature that belongs to the certificate', () => {
  expect(generated('src/main/AndroidManifest.xml')).toContain(
    'CODE_SIGNING_CERTIFICATE" android:value="the certificate"',
  );
});

test('a release is not signed with the key that everybody has', () => {
  // Of several lines the last one counts.
  const release = generated('build.gradle')
    .split(/\brelease \{/)
    .at(-1);
  // The text starts right behind the brace of the last `release {`, so the signing config has to
  // be the first thing in that block.
  expect(release).toMatch(/^\s*signingConfig signingConfigs\.release\s/);
  expect(release).toContain('throw new GradleException("A release needs a signing key of its own.');
});
