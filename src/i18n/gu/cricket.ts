/*
 * Gujarati text for cricket, checked against the cricket part of Catalogue.
 */
import type { Catalogue } from '../types';

export const cricket: Catalogue['cricket'] = {
  allMatches: 'બધી મેચ',
};
