/**
 * English labels of the tabs, held as literal types by as const.
 */
export const tabs = {
  explore: 'Explore',
  ranks: 'Ranks',
  tavelle: 'Tavelle',
  wallet: 'Wallet',
  portfolio: 'Portfolio',
  profile: 'Profile',
  me: 'Me',
} as const;
