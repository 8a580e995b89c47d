/*
 * Keeps the records of money paid in and out and moves the money of the account to match. A
 * deposit or withdrawal begins as a pending movement and ends in decide, which acts once per
 * movement, whether a cancellation or the review timer gets there first. A withdrawal sets its
 * amount aside at the start, so deciding it either pays that out or returns it, while a deposit
 * touches the balance only when approved. Delays run on the world's clock through later, not on
 * real timers.
 */
import type { Account } from './accounts';
import { movementsOf, type Movement } from './saved';
import type { Switches } from './switches';
import { iso } from './wire/markets';
import type { World } from './world';

/**
 * In minor units: 1,000 rupees.
 */
export const WITHDRAWAL_MINIMUM = 100_000;
const FEE_PERCENT = 2;
const DAILY_LIMIT_INR = 50_000;
const DAILY_COUNT = 3;
const DAY_MS = 86_400_000;
/** After so long somebody has looked at a withdrawal, and it is on its way. */
const REVIEW_MS = 180_000;

/** What the wallet says about paying in and out. Switches: "deposits", "withdrawals" and "cryptoDeposits". */
export function paymentRules({ flags }: Switches) {
  return {
    depositsEnabled: flags.get('deposits') !== false,
    withdrawalsEnabled: flags.get('withdrawals') !== false,
    withdrawalFeePercent: FEE_PERCENT,
    withdrawalDailyLimitInr: DAILY_LIMIT_INR,
    withdrawalDailyCount: DAILY_COUNT,
    cryptoDepositsEnabled: flags.get('cryptoDeposits') !== false,
    cryptoDisplayName: 'USDT',
  };
}

/**
 * Looks back over a sliding 24 hours rather than a calendar day. Cancelled and failed withdrawals
 * give their share of both limits back. One of 100,000 minor units leaves 50,000 - 1,000 = 49,000
 * rupees and 2 withdrawals.
 */
export function withdrawalsLeft(account: Account, now: number) {
  const today = movementsOf(account).filter(
    ({ kind, status, atMs }) =>
      kind === 'withdraw' && ['pending', 'approved'].includes(status) && atMs > now - DAY_MS,
  );
  const used = today.reduce((all, { amountMinor }) => all + amountMinor, 0);
  return {
    amountLeftInr: Math.max(0, DAILY_LIMIT_INR - used / 100),
    countLeft: Math.max(0, DAILY_COUNT - today.length),
  };
}

/**
 * The id comes from the length of the list, so it stays unique only as long as movements are never
 * removed.
 */
function move(world: World, account: Account, details: Pick<Movement, 'kind' | 'amountMinor' | 'status'>) {
  const movements = movementsOf(account);
  const atMs = world.now();
  const movement: Movement = {
    movementId: `m-${account.id}-${movements.length + 1}`,
    reviewState: null,
    paymentRequestId: null,
    feeMinor: 0,
    atMs,
    createdAt: iso(atMs),
    ...details,
  };
  movements.push(movement);
  return movement;
}

/** Money that somebody still has to see arrive. */
export function awaitDeposit(world: World, account: Account, amountMinor: number) {
  const movement = move(world, account, { kind: 'recharge', status: 'pending', amountMinor });
  return Object.assign(movement, { reviewState: 'awaiting_review' });
}

/** Sets the money aside. Until it has been looked at, the user may take it back. */
export function withdraw(world: World, account: Account, amountMinor: number): Movement {
  const movement = move(world, account, { kind: 'withdraw', status: 'pending', amountMinor });
  const paymentRequestId = `pr-${movement.movementId}`;
  world.accounts.startWithdrawal(account, amountMinor, paymentRequestId);
  // The fee comes out of the amount and is not held on top: 2% of 100,000 is 2,000.
  const feeMinor = Math.round((amountMinor * FEE_PERCENT) / 100);
  return Object.assign(movement, { reviewState: 'awaiting_review', paymentRequestId, feeMinor });
}

/** Somebody has looked at what was pending: the money arrives, is paid out, or is given back, which may take a while. */
export function decide(
  world: World,
  account: Account,
  movement: Movement,
  status: Exclude<Movement['status'], 'pending'>,
  giveBackMs = 0,
) {
  // A review still due after the user has cancelled ends here, so the money is not moved twice.
  if (movement.status !== 'pending') return;
  // The status changes at once even when the money comes back later, so a second decision in
  // between does nothing.
  Object.assign(movement, { status, reviewState: null });
  const { accounts } = world;
  const { kind, amountMinor, feeMinor, paymentRequestId } = movement;
  const isApproved = status === 'approved';
  const tell = (eventType: string) =>
    world.tellUser({ account, eventType, market: null, payload: { amountMinor } });
  if (kind === 'recharge') {
    // Nothing was credited while it was pending, so there is nothing to take back.
    if (!isApproved) return;
    accounts.credit(account, amountMinor, { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' });
    tell('DEPOSIT_CONFIRMED');
  } else if (isApproved) {
    accounts.payWithdrawal(account, amountMinor, feeMinor, paymentRequestId!);
    tell('WITHDRAWAL_COMPLETED');
  } else {
    const giveBack = () => {
      accounts.returnWithdrawal(account, amountMinor, paymentRequestId!);
      tell('FUNDS_UNLOCKED');
    };
    if (giveBackMs > 0) later(world, giveBackMs, giveBack);
    else giveBack();
  }
}

export const deposit = (world: World, account: Account, amountMinor: number) =>
  decide(world, account, awaitDeposit(world, account, amountMinor), 'approved');

/** A deposit that never arrived. */
export const failDeposit = (world: World, account: Account, amountMinor: number) =>
  decide(world, account, awaitDeposit(world, account, amountMinor), 'failed');

/** Does something when its time has come. */
export function later(world: World, delayMs: number, act: () => void) {
  const dueAtMs = world.now() + delayMs;
  let isDone = false;
  world.tell({
    step(now) {
      if (isDone || now < dueAtMs) return;
      // Set before acting, so that an act which makes the world step again does not run twice.
      isDone = true;
      act();
    },
    isOver: () => isDone,
  });
}

export const reviewLater = (world: World, account: Account, movement: Movement) =>
  later(world, REVIEW_MS, () => decide(world, account, movement, 'approved'));
