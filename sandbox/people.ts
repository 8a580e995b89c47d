import type { Account } from './accounts';
import { perAccount } from './area';
import type { World } from './world';

interface Circle {
  followers: Set<Account>;
  following: Set<Account>;
  /** Who has looked at the profile, the newest last. */
  visitors: Set<Account>;
}
/** Whom a user knows. */
export const circleOf = perAccount((): Circle => ({
  followers: new Set(),
  following: new Set(),
  visitors: new Set(),
}));

/** True when it is news. */
export function follow(follower: Account, followed: Account): boolean {
  const isNew = !circleOf(followed).followers.has(follower);
  circleOf(followed).followers.add(follower);
  circleOf(follower).following.add(followed);
  return isNew;
}
export function unfollow(follower: Account, followed: Account) {
  circleOf(followed).followers.delete(follower);
  circleOf(follower).following.delete(followed);
}
export function visit(visitor: Account, visited: Account) {
  const { visitors } = circleOf(visited);
  visitors.delete(visitor);
  visitors.add(visitor);
}

/** What a user offers to those who copy their orders, and what that has earned. */
export const copyLeaderOf = perAccount(() => ({
  optedIn: false,
  enabled: false,
  commissionBps: 0,
  earned: 0,
}));

export interface Subscription {
  id: string;
  leader: Account;
  mirrorBps: number;
  maxNotionalMinor: number;
  eventTypes: string[];
  enabled: boolean;
  createdAtMs: number;
}
/** Whom a user copies, one subscription a leader. */
export const subscriptionsOf = perAccount(() => new Map<Account, Subscription>());

export type CopyTerms = Pick<Subscription, 'mirrorBps' | 'maxNotionalMinor' | 'eventTypes' | 'enabled'>;

/** Begins to copy a leader, or changes the terms. */
export function subscribe(copier: Account, leader: Account, terms: CopyTerms, nowMs: number): Subscription {
  const subscriptions = subscriptionsOf(copier);
  const known = subscriptions.get(leader);
  const { id, createdAtMs } = known ?? { id: `c-${copier.id}-${leader.id}`, createdAtMs: nowMs };
  const subscription = { ...terms, id, leader, createdAtMs };
  subscriptions.set(leader, subscription);
  return subscription;
}

export function* copiersOf(world: World, leader: Account): Generator<[Account, Subscription]> {
  for (const account of world.accounts.all.values()) {
    const subscription = account.crowd ? undefined : subscriptionsOf(account).get(leader);
    if (subscription) yield [account, subscription];
  }
}
