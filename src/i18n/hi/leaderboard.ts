/*
 * Hindi texts for `leaderboard`. With a count, i18next tries `traders_one` first for 0 and 1,
 * which Hindi both counts as one, and uses the bare `traders` for the rest; both read alike here.
 */
import type { Catalogue } from '../types';

export const leaderboard: Catalogue['leaderboard'] = {
  title: 'लीडरबोर्ड',
  info: 'लीडरबोर्ड की जानकारी',
  couldNotLoad: 'रैंकिंग लोड नहीं हो सकी।',
  traders: '{{count}} ट्रेडर',
  traders_one: '{{count}} ट्रेडर',
  noRankedYet: 'इस अवधि में अभी किसी ट्रेडर की रैंक नहीं।',
  periodToday: 'आज',
  periodWeek: 'इस सप्ताह',
  periodMonth: 'इस महीने',
  periodAll: 'सभी समय',
  sortBy: 'क्रम',
  sortAccuracy: 'सटीकता',
  sortVolume: 'वॉल्यूम',
  sortPnl: 'लाभ/हानि',
  you: 'आप',
  topPercent: 'शीर्ष {{pct}}%',
  activeCount: '{{count}} सक्रिय',
  trader: 'ट्रेडर',
  accuracy: 'सटीकता',
  youUnranked: 'अभी रैंक नहीं — बोर्ड पर आने के लिए ट्रेड करें',
};
