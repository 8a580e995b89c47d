/*
 * Hindi texts for `nav`: menu, wallet and category labels. Only `footerVersion` takes a value, and
 * it brings its own "v", so the version is passed without one.
 */
import type { Catalogue } from '../types';

export const nav: Catalogue['nav'] = {
  openMenu: 'मेनू खोलें',
  closeMenu: 'मेनू बंद करें',
  openWallet: 'वॉलेट खोलें',
  notifications: 'सूचनाएँ',
  balance: 'बैलेंस',
  open: 'खुला',
  id: 'आईडी',
  settingsLink: 'सेटिंग्स ›',
  footerVersion: 'v {{version}}',
  hotNow: 'अभी हॉट',
  trendingWeek: 'इस सप्ताह ट्रेंडिंग',
  liveNow: 'अभी लाइव',
  closingSoon: 'जल्द बंद',
  forYou: 'आपके लिए',
  cricket: 'क्रिकेट',
  stocks: 'स्टॉक्स',
  crypto: 'क्रिप्टो',
  politics: 'राजनीति',
  esports: 'ई-स्पोर्ट्स',
  weather: 'मौसम',
};
