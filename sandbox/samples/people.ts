/*
 * Builds sample records of people: profiles, their trades, the ranking, copying, referrals and an
 * affiliate. The first three raw records take their types from the server's row functions; the
 * others are plain literals checked only by use. Shares are in basis points, where 10,000 is the
 * whole, and Minor amounts are in paise.
 */
import { coerceAffiliateAccount } from '@/api/affiliate';
import { coerceCopySubscription } from '@/api/copy';
import { coerceLeaderboard } from '@/api/leaderboard';
import { coerceProfile, coerceSocialRow, coerceTrade } from '@/api/profiles';
import { coerceReferrals } from '@/api/referrals';

import type { profileRow, profileTrades, socialRow } from '../wire/people';
import { sampleOf } from './sampleOf';

type Profile = ReturnType<typeof profileRow>;
type Person = ReturnType<typeof socialRow>;
/**
 * profileTrades returns a list, so this takes the type of one entry.
 */
type Trade = ReturnType<typeof profileTrades>[number];

/**
 * The ranking row and the copy subscription name the same user number, so the samples can be shown
 * together. A commission of 1000 basis points is 10 percent.
 */
const PROFILE: Profile = {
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
};
/** A trader whom others may copy for a tenth of what they win. */
export const aProfile = sampleOf(PROFILE, coerceProfile);

/**
 * The picture and bio are null, which covers a person who has filled in neither.
 */
const PERSON: Person = {
  userNo: 'USR1031',
  username: 'arjun_k',
  avatarUrl: null,
  bio: null,
  isFollowing: false,
};
export const aPerson = sampleOf(PERSON, coerceSocialRow);

const TRADE: Trade = {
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
};
export const aProfileTrade = sampleOf(TRADE, coerceTrade);

const RANKED = {
  rank: 1,
  userNo: 'USR1030',
  username: 'nisha_reads_pitches',
  avatarUrl: null,
  accuracyPct: 88.9,
  volume: '8339.66',
  pnl: '3747.79',
};
/** A row of the ranking. */
export const aRankedUser = sampleOf(RANKED, (row) => coerceLeaderboard({ entries: [row] }).entries[0]);

/**
 * 100 basis points are 1 percent and the cap is 10,000 paise: a trade of 5,000 rupees is copied
 * with 50, one of 20,000 would make 200 and stops at 100.
 */
const SUBSCRIPTION = {
  id: 'c-1',
  leaderUserNo: 'USR1030',
  leaderUsername: 'nisha_reads_pitches',
  mirrorBps: 100,
  maxNotionalMinor: 10_000,
  eventTypes: [],
  enabled: true,
  createdAt: '2028-01-07T14:30:00.000Z',
};
/** Copies a hundredth of each trade, for 100 rupees at most. */
export const aCopySubscription = sampleOf(SUBSCRIPTION, coerceCopySubscription);

/**
 * The one credited referral brings 5000 paise, so earnedMinor, referredCount and the list have to
 * change together.
 */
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
      username: 'manav_rao',
      phoneLast4: '0040',
      createdAt: '2028-01-05T14:30:00.000Z',
      status: 'credited',
      amountMinor: 5000,
    },
  ],
};
export const aReferralSummary = sampleOf(REFERRALS, (data) => coerceReferrals({ data }));

/**
 * 200 basis points of the 5,000,000 paise traded make the 100,000 earned. That is split 7000 to
 * 3000, giving 70,000 to move into the deposit wallet and 30,000 to pay out.
 */
const AFFILIATE = {
  status: 'approved',
  referralCode: 'AG1021',
  referralLink: 'http://localhost:8787/register?affiliate=AG1021',
  canChangeCode: true,
  rejectionReason: null,
  application: { email: 'ravi@example.in', mobile: '+919876543211' },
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
export const anAffiliate = sampleOf(AFFILIATE, (data) => coerceAffiliateAccount({ data }));
