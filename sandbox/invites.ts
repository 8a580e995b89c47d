import type { Account } from './accounts';
import { perAccount } from './area';
import { total, type Market } from './book';
import { Refusal } from './refusal';
import type { World } from './world';

/** Both friends get it, in their bonus wallets. */
export const REFERRAL_BONUS = 5000;
const NEW_FOR_MS = 7 * 24 * 3_600_000;
const DAY_MS = 24 * 3_600_000;
/** Reserved, because they are parts of addresses. */
const RESERVED = 'admin api app login r ref refer referral support help me null undefined'.split(' ');

/** Of the money that those whom an affiliate brought put into markets. */
const SHARE_BPS = 200;
/** Of the first money that each of them paid in, which belongs to no market. */
const FIRST_DEPOSIT_BPS = 500;

export const AFFILIATE_TERMS = {
  shareBps: SHARE_BPS,
  depositShareBps: 7000,
  withdrawShareBps: 3000,
  depositBonusBps: 500,
  minPayoutMinor: 1000,
};

export type AffiliateStatus = 'pending' | 'under_review' | 'approved' | 'rejected' | 'suspended' | 'blocked';
interface Affiliate {
  status: AffiliateStatus | null;
  code: string;
  hasChangedCode: boolean;
  rejectionReason: string | null;
  application: object;
  /** Earnings that were moved to the deposit wallet, paid out, and asked for as a payout that has yet to begin. */
  transferred: number;
  withdrawn: number;
  requested: number;
  isCelebrated: boolean;
}
export const affiliateOf = perAccount((account): Affiliate => ({
  status: null,
  code: `AG${(account as Account).id}`,
  hasChangedCode: false,
  rejectionReason: null,
  application: {},
  transferred: 0,
  withdrawn: 0,
  requested: 0,
  isCelebrated: false,
}));

export type BonusStatus = 'pending' | 'credited' | 'skipped' | 'failed';
/** The bonus for a friend who has joined, which the one who invited gets as well. */
export const bonusOf = perAccount(() => ({ status: 'pending' as BonusStatus, amount: REFERRAL_BONUS }));

/** When a user changed the referral code, which works once. */
export const referralOf = perAccount(() => ({ hasChangedCode: false }));

const isSame = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

/** The owner's other code counts as taken as well, or nobody could tell by which of the two a friend joins. */
export function checkNewCode(world: World, code: string) {
  if (!/^(?![-_])[\w-]{3,24}(?<![-_])$/.test(code) || RESERVED.includes(code.toLowerCase()))
    throw new Refusal(400, 'This code is not allowed.', { code: 'invalid_code' });
  const taken = world.accounts.find(
    (one) => isSame(one.referralCode, code) || isSame(affiliateOf(one).code, code),
  );
  if (taken) throw new Refusal(409, 'That code is taken.', { code: 'code_taken' });
}

/** The code itself, or the last piece of an invite link, or the one that a register link names. */
function codeIn(text: string) {
  const [path = '', query = ''] = text.trim().split('?');
  return new URLSearchParams(query).get('affiliate') ?? path.split('/').findLast(Boolean) ?? '';
}

/** Lets a user join by somebody's code, whichever kind it is. Null when there is nobody of that code. */
export function joinBy(
  world: World,
  account: Account,
  text: string,
  bonus: BonusStatus = 'credited',
): 'referral' | 'affiliate' | null {
  const code = codeIn(text);
  const find = (test: (one: Account) => boolean) =>
    world.accounts.find((one) => one !== account && test(one)) ?? null;
  account.referredBy = find((one) => isSame(one.referralCode, code));
  if (account.referredBy) {
    decideBonus(world, account, bonus);
    return 'referral';
  }
  account.affiliatedTo = find(
    (one) => affiliateOf(one).status === 'approved' && isSame(affiliateOf(one).code, code),
  );
  return account.affiliatedTo && 'affiliate';
}

/** Pays both friends, or neither. */
export function decideBonus(world: World, friend: Account, status: BonusStatus) {
  const bonus = bonusOf(friend);
  if (bonus.status !== 'pending' || !friend.referredBy) return;
  bonus.status = status;
  if (status !== 'credited') return;
  for (const [account, role] of [
    [friend, 'referee'],
    [friend.referredBy, 'referrer'],
  ] as const) {
    const line = { category: 'referral', txType: 'REFERRAL_BONUS', label: 'Referral bonus', meta: { role } };
    world.accounts.credit(account, bonus.amount, line, 'bonus');
    const payload = { amountMinor: bonus.amount, role };
    world.tellUser({ account, eventType: 'REFERRAL_BONUS_CREDIT', market: null, payload });
  }
}

export function claim(world: World, account: Account, text: string) {
  if (account.referredBy ?? account.affiliatedTo)
    throw new Refusal(409, 'You have used a code already.', { code: 'already_claimed' });
  if (world.now() - account.createdAtMs > NEW_FOR_MS)
    throw new Refusal(403, 'Codes are for new accounts.', { code: 'existing_account' });
  const program = joinBy(world, account, text);
  if (!program) throw new Refusal(400, 'We do not know this code.', { code: 'invalid_code' });
  return program;
}

export const referredBy = (world: World, referrer: Account) =>
  [...world.accounts.all.values()].filter((one) => one.referredBy === referrer);
export const broughtBy = (world: World, affiliate: Account) =>
  [...world.accounts.all.values()].filter((one) => one.affiliatedTo === affiliate);

interface Earning {
  account: Account;
  market: Market | null;
  atMs: number;
  invested: number;
  amount: number;
}

/** The commission on each fill of those whom an affiliate brought, and on what they first paid in. */
export function earningsOf(world: World, affiliate: Account): Earning[] {
  return broughtBy(world, affiliate).flatMap((account) => {
    const ofFills = account.orders
      .filter(({ intent }) => intent === 'buy')
      .flatMap(({ fills, market }) =>
        fills.map(({ atMs, price, shares }) => {
          const amount = Math.floor((price * shares * SHARE_BPS) / 10_000);
          return { account, market, atMs, invested: price * shares, amount };
        }),
      );
    const first = account.ledger.find(({ category }) => category === 'deposit');
    if (!first || first.atMs < affiliate.createdAtMs) return ofFills;
    const amount = Math.floor((first.amount * FIRST_DEPOSIT_BPS) / 10_000);
    return [...ofFills, { account, market: null, atMs: first.atMs, invested: 0, amount }];
  });
}

/** What an affiliate has earned, and how much of it is still to be had in either way. */
export function balanceOf(world: World, affiliate: Account) {
  const { transferred, withdrawn } = affiliateOf(affiliate);
  const earned = total(earningsOf(world, affiliate).map(({ amount }) => amount));
  const part = (bps: number, taken: number) => Math.floor((earned * bps) / 10_000) - taken;
  return {
    earned,
    toDeposit: part(AFFILIATE_TERMS.depositShareBps, transferred),
    toWithdraw: part(AFFILIATE_TERMS.withdrawShareBps, withdrawn),
  };
}

/** Moves earnings to the deposit wallet, with something extra as bonus. */
export function transferEarnings(world: World, affiliate: Account, amountMinor: number) {
  affiliateOf(affiliate).transferred += amountMinor;
  const { depositBonusBps: bonusBps } = AFFILIATE_TERMS;
  const bonusMinor = Math.floor((amountMinor * bonusBps) / 10_000);
  const moved = { category: 'deposit', txType: 'AFFILIATE_TRANSFER_IN', label: 'Affiliate transfer' };
  const extra = { category: 'bonus', txType: 'AFFILIATE_DEPOSIT_BONUS', label: 'Extra on the transfer' };
  world.accounts.credit(affiliate, amountMinor, moved);
  world.accounts.credit(affiliate, bonusMinor, { ...extra, meta: { bonusBps } }, 'bonus');
  return { amountMinor, bonusMinor };
}

/** The day in India, as lists of earnings name it. */
export const dayOf = (atMs: number) => new Date(atMs + (5.5 / 24) * DAY_MS).toISOString().slice(0, 10);
