/*
 * Gujarati labels for `tabs`; the type demands every key of the English ones.
 */
import type { Catalogue } from '../types';

export const tabs: Catalogue['tabs'] = {
  explore: 'એક્સપ્લોર',
  ranks: 'રેન્ક',
  tavelle: 'ટેવેલે',
  wallet: 'વૉલેટ',
  portfolio: 'પોર્ટફોલિયો',
  profile: 'પ્રોફાઇલ',
  me: 'હું',
};
