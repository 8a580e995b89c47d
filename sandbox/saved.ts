import { perAccount } from './area';

/** Market numbers that a user has bookmarked, the newest last. */
export const bookmarksOf = perAccount(() => new Set<string>());

/** A list of markets, or a search that runs anew each time. */
interface Filter {
  id: string;
  name: string;
  kind: 'list' | 'query';
  criteria: object | null;
  marketNos: string[];
}
/** The oldest first. */
export const filtersOf = perAccount((): Filter[] => []);

/** A deposit or withdrawal that somebody looks at before it counts. */
export interface Movement {
  movementId: string;
  kind: 'recharge' | 'withdraw';
  status: 'pending' | 'approved' | 'rejected' | 'failed' | 'cancelled';
  reviewState: string | null;
  /** Under which the payment servers know a withdrawal. */
  paymentRequestId: string | null;
  amountMinor: number;
  feeMinor: number;
  atMs: number;
  /** As the database writes it. */
  createdAt: string;
}
/** The newest last. */
export const movementsOf = perAccount((): Movement[] => []);
