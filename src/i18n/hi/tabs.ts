/*
 * Hindi labels for `tabs`; the type demands every key of the English ones.
 */
import type { Catalogue } from '../types';

export const tabs: Catalogue['tabs'] = {
  explore: 'एक्सप्लोर',
  ranks: 'रैंक',
  tavelle: 'टेवेले',
  wallet: 'वॉलेट',
  portfolio: 'पोर्टफोलियो',
  profile: 'प्रोफ़ाइल',
  me: 'मैं',
};
