import { execFileSync } from 'node:child_process';
import { copyFileSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

const root = path.join(__dirname, '..', '..');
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
    },
  });

/** The project is generated beside a copy of the app, so that nobody's own `android/` is touched. */
const copy = mkdtempSync(path.join(tmpdir(), 'velun-android-'));
afterAll(() => rmSync(copy, { recursive: true }));
const generated = (file: string) => readFileSync(path.join(copy, 'android', 'app', file), 'utf8');

beforeAll(() => {
  for (const file of ['app.config.ts', 'package.json'])
    copyFileSync(path.join(root, file), path.join(copy, file));
  for (const folder of ['assets', 'modules', 'node_modules', 'scripts', 'src']) {
    symlinkSync(path.join(root, folder), path.join(copy, folder));
  }
  const template = path.join(root, 'node_modules', 'expo', 'template.tgz');
  run(copy, 'expo', 'prebuild', '--platform', 'android', '--no-install', '--template', template);
});

/** Without these the phone drops updates, messages and links, and no other test would notice. */
test('the Android project asks for what updates, messages and links need, and for no more', () => {
  const manifest = generated('src/main/AndroidManifest.xml');
  for (const part of [
    '"android.permission.REQUEST_INSTALL_PACKAGES"',
    '"com.google.firebase.messaging.default_notification_channel_id" android:value="default"',
    '"expo.modules.notifications.default_notification_icon" android:resource="@drawable/notification_icon"',
    'android:scheme="velun"',
    'android:scheme="https" android:host="play.velun.test"',
    'android:autoVerify="true"',
    '"android.permission.SYSTEM_ALERT_WINDOW" tools:node="remove"', // drawing over other apps
  ]) {
    expect(manifest).toContain(part);
  }

  const modules = run(root, 'expo-modules-autolinking', 'resolve', '--platform', 'android', '--json');
  expect(modules).toContain('com.velun.apkcheck.ApkCheckModule');
});

test('a release is not signed with the key that everybody has', () => {
  // Of several lines the last one counts.
  const release = generated('build.gradle')
    .split(/\brelease \{/)
    .at(-1);
  expect(release).toMatch(/^\s*signingConfig signingConfigs\.release\s/);
  expect(release).toContain('throw new GradleException("A release needs a signing key of its own.');
});
