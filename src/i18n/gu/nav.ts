/*
 * Gujarati texts for the menu and its sections. Signs around a value belong to the text: a version
 * of 1.2.0 shows as "v 1.2.0", and the arrow of settingsLink is part of its label.
 */
import type { Catalogue } from '../types';

export const nav: Catalogue['nav'] = {
  openMenu: 'મેનૂ ખોલો',
  closeMenu: 'મેનૂ બંધ કરો',
  openWallet: 'વૉલેટ ખોલો',
  notifications: 'સૂચનાઓ',
  balance: 'બૅલેન્સ',
  open: 'ખુલ્લા',
  id: 'આઈડી',
  settingsLink: 'સેટિંગ્સ ›',
  footerVersion: 'v {{version}}',
  hotNow: 'અત્યારે હૉટ',
  trendingWeek: 'આ અઠવાડિયે ટ્રેન્ડિંગ',
  liveNow: 'અત્યારે લાઇવ',
  closingSoon: 'જલદી બંધ',
  forYou: 'તમારા માટે',
  cricket: 'ક્રિકેટ',
  stocks: 'સ્ટૉક્સ',
  crypto: 'ક્રિપ્ટો',
  politics: 'રાજકારણ',
  esports: 'ઈ-સ્પોર્ટ્સ',
  weather: 'હવામાન',
};
