import { Platform } from 'react-native';

export { RootLayout as default } from '@/shell/RootLayout';

/** Where most visits to the web app begin. Their code comes while the splash shows, and not after it. */
function fetchFirstScreens() {
  const screens = [import('./index'), import('./(tabs)/(explore)/index'), import('./(auth)/phone')];
  Promise.all(screens).catch(() => {}); // the router asks again, and tells what is wrong
}

if (Platform.OS === 'web') fetchFirstScreens();
