/**
 * What the project's template and the libraries ask the phone for and this app never uses. Several come with packages that
 * only Gradle fetches: the merged manifest of a built app shows them all.
 */
export const unusedPermissions = [
  // Drawing over other apps: only development needs it.
  'android.permission.SYSTEM_ALERT_WINDOW',
  // The app's files stay in its own folders.
  'android.permission.READ_EXTERNAL_STORAGE',
  'android.permission.WRITE_EXTERNAL_STORAGE',
  // Starting with the phone, to set timed notifications again: all of ours show at once.
  'android.permission.RECEIVE_BOOT_COMPLETED',
  // Names of wireless networks.
  'android.permission.ACCESS_WIFI_STATE',
  // The app has a PIN of its own.
  'android.permission.USE_BIOMETRIC',
  'android.permission.USE_FINGERPRINT',
  // From which advertisement the app was installed.
  'com.google.android.finsky.permission.BIND_GET_INSTALL_REFERRER_SERVICE',
  // A number on the app's icon, which each maker's home screen has its own permission for.
  'android.permission.READ_APP_BADGE',
  'com.anddoes.launcher.permission.UPDATE_COUNT',
  'com.htc.launcher.permission.READ_SETTINGS',
  'com.htc.launcher.permission.UPDATE_SHORTCUT',
  'com.huawei.android.launcher.permission.CHANGE_BADGE',
  'com.huawei.android.launcher.permission.READ_SETTINGS',
  'com.huawei.android.launcher.permission.WRITE_SETTINGS',
  'com.majeur.launcher.permission.UPDATE_BADGE',
  'com.oppo.launcher.permission.READ_SETTINGS',
  'com.oppo.launcher.permission.WRITE_SETTINGS',
  'com.sec.android.provider.badge.permission.READ',
  'com.sec.android.provider.badge.permission.WRITE',
  'com.sonyericsson.home.permission.BROADCAST_BADGE',
  'com.sonymobile.home.permission.PROVIDER_INSERT_BADGE',
  'me.everything.badger.permission.BADGE_COUNT_READ',
  'me.everything.badger.permission.BADGE_COUNT_WRITE',
];
