/*
 * Gujarati texts for the leaderboard. The _one ending is i18next's plural form: a count of 1 takes
 * traders_one, and larger counts fall back to traders, though both read the same here. The percent
 * sign after pct belongs to the text.
 */
import type { Catalogue } from '../types';

export const leaderboard: Catalogue['leaderboard'] = {
  title: 'લીડરબોર્ડ',
  info: 'લીડરબોર્ડ વિશે',
  couldNotLoad: 'રેન્કિંગ લોડ થઈ શકી નહીં.',
  traders: '{{count}} ટ્રેડર',
  traders_one: '{{count}} ટ્રેડર',
  noRankedYet: 'આ સમયગાળામાં હજી કોઈ ટ્રેડરનો રેન્ક નથી.',
  periodToday: 'આજે',
  periodWeek: 'આ અઠવાડિયે',
  periodMonth: 'આ મહિને',
  periodAll: 'બધો સમય',
  sortBy: 'ક્રમ',
  sortAccuracy: 'ચોકસાઈ',
  sortVolume: 'વૉલ્યુમ',
  sortPnl: 'નફો/નુકસાન',
  you: 'તમે',
  topPercent: 'ટોચના {{pct}}%',
  activeCount: '{{count}} સક્રિય',
  trader: 'ટ્રેડર',
  accuracy: 'ચોકસાઈ',
  youUnranked: 'હજી રેન્ક નથી — બોર્ડ પર આવવા ટ્રેડ કરો',
};
