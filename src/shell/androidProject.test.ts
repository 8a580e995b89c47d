import { execFileSync } from 'node:child_process';
import path from 'node:path';

const root = path.join(__dirname, '..', '..');
const run = (name: string, ...args: string[]) =>
  JSON.parse(
    execFileSync(path.join(root, 'node_modules', '.bin', name), args, {
      cwd: root,
      encoding: 'utf8',
      env: {
        ...process.env,
        NODE_ENV: 'development',
        EXPO_PUBLIC_USER_APP_ORIGIN: 'https://play.velun.test',
      },
    }),
  );

/** Without these the phone drops updates, messages and links, and no other test would notice. */
test('the Android project asks for what updates, messages and links need', () => {
  const { modResults } = run('expo', 'config', '--type', 'introspect', '--json')._internal;
  const manifest = JSON.stringify(modResults.android.manifest);
  for (const part of [
    'android.permission.REQUEST_INSTALL_PACKAGES',
    '"com.google.firebase.messaging.default_notification_channel_id","android:value":"default"',
    '"expo.modules.notifications.default_notification_icon","android:resource":"@drawable/notification_icon"',
    '"android:scheme":"velun"',
    '"android:scheme":"https","android:host":"play.velun.test"',
    '"android:autoVerify":"true"',
  ]) {
    expect(manifest).toContain(part);
  }

  const { modules } = run('expo-modules-autolinking', 'resolve', '--platform', 'android', '--json');
  expect(JSON.stringify(modules)).toContain('com.velun.apkcheck.ApkCheckModule');
});
