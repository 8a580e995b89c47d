import type { profileRow, profileTrades, socialRow } from '../wire/people';

type Profile = ReturnType<typeof profileRow>;
type Person = ReturnType<typeof socialRow>;
type Trade = ReturnType<typeof profileTrades>[number];

/** A trader whom others may copy for a tenth of what they win. */
export const aProfile = (fields: Partial<Profile> = {}): Profile => ({
  userNo: 'USR1030',
  username: 'nisha_reads_pitches',
  avatarUrl: 'http://localhost:8787/pictures/face/nisha.svg',
  bio: 'Cricket only.',
  joinedAt: '2027-11-28T14:30:00.000Z',
  activeTrader: true,
  followerCount: 126,
  followingCount: 4,
  viewsCount: 30,
  isFollowing: false,
  isSelf: false,
  copyLeader: { optedIn: true, enabled: true, commissionBps: 1000 },
  ...fields,
});

export const aPerson = (fields: Partial<Person> = {}): Person => ({
  userNo: 'USR1031',
  username: 'arjun_k',
  avatarUrl: null,
  bio: null,
  isFollowing: false,
  ...fields,
});

export const aProfileTrade = (fields: Partial<Trade> = {}): Trade => ({
  tradeId: 't-1-1030',
  marketTitle: 'Will Mumbai Indians win the match?',
  eventTitle: 'Mumbai Indians vs Chennai Super Kings',
  side: 'buy',
  outcome: 'Mumbai Indians',
  matchedPrice: '6.20',
  matchedShares: '10',
  imageUrl: 'http://localhost:8787/pictures/banner/cricket-MI-CSK.svg',
  eventType: 'cricket',
  casinoGame: null,
  createdAt: '2028-01-07T14:30:00.000Z',
  ...fields,
});

const RANKED = {
  rank: 1,
  userNo: 'USR1030',
  username: 'nisha_reads_pitches' as string | null,
  avatarUrl: null as string | null,
  accuracyPct: 88.9 as number | null,
  volume: '8339.66',
  pnl: '3747.79',
};
/** A row of the ranking. */
export const aRankedUser = (fields: Partial<typeof RANKED> = {}) => ({ ...RANKED, ...fields });

const SUBSCRIPTION = {
  id: 'c-1',
  leaderUserNo: 'USR1030',
  leaderUsername: 'nisha_reads_pitches' as string | null,
  mirrorBps: 100,
  maxNotionalMinor: 10_000,
  eventTypes: [] as string[],
  enabled: true,
  createdAt: '2028-01-07T14:30:00.000Z',
};
/** Copies a hundredth of each trade, for 100 rupees at most. */
export const aCopySubscription = (fields: Partial<typeof SUBSCRIPTION> = {}) => ({
  ...SUBSCRIPTION,
  ...fields,
});

const REFERRALS = {
  code: 'VELUN1021',
  referralLink: 'http://localhost:8787/r/VELUN1021',
  canChangeCode: true,
  referredByApplied: false,
  programEnabled: true,
  referrerBonusMinor: 5000,
  refereeBonusMinor: 5000,
  referredCount: 1,
  earnedMinor: 5000,
  referrals: [
    {
      userNo: 'USR1040',
      username: 'manav_rao' as string | null,
      phoneLast4: '0040' as string | null,
      createdAt: '2028-01-05T14:30:00.000Z',
      status: 'credited',
      amountMinor: 5000,
    },
  ],
};
export const aReferralSummary = (fields: Partial<typeof REFERRALS> = {}) => ({ ...REFERRALS, ...fields });

const AFFILIATE = {
  status: 'approved' as string | null,
  referralCode: 'AG1021' as string | null,
  referralLink: 'http://localhost:8787/register?affiliate=AG1021' as string | null,
  canChangeCode: true,
  rejectionReason: null as string | null,
  application: { email: 'ravi@example.in', mobile: '+919876543211' } as object,
  referredUsers: 6,
  activeReferredUsers: 4,
  tradingVolumeMinor: 5_000_000,
  totalDepositMinor: 24_600_000,
  totalInvestmentMinor: 5_000_000,
  earnedMinor: 100_000,
  availableDepositMinor: 70_000,
  availableWithdrawMinor: 30_000,
  shareBps: 200,
  depositShareBps: 7000,
  withdrawShareBps: 3000,
  depositBonusBps: 500,
  minPayoutMinor: 1000,
};
/** Earned 1,000 rupees, of which 700 can be moved and 300 paid out. */
export const anAffiliate = (fields: Partial<typeof AFFILIATE> = {}) => ({ ...AFFILIATE, ...fields });
