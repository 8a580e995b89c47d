/** The one payment under way. Whoever claims it first tells the user how it ended; nobody else finds it again. */
import { onSignOut } from '@/core/session';

import type { PayDirection } from './payAmount';

export interface PayAttempt {
  intentId: string;
  direction: PayDirection;
  /** The deposited balance in rupees, where it was known. */
  balanceBefore: number | null;
  /** Rupees. */
  amount: number;
}

let remembered: PayAttempt | null = null;
onSignOut(() => {
  remembered = null;
});

export const rememberPayAttempt = (attempt: PayAttempt) => void (remembered = attempt);
export const readPayAttempt = () => remembered;

/** Payment pages on show. A second one begins before the first is told that it has ended. */
let handoffs = 0;
export const beginPayHandoff = () => void (handoffs += 1);
export const endPayHandoff = () => void (handoffs -= 1);

function claim(): PayAttempt | null {
  const claimed = remembered;
  remembered = null;
  return claimed;
}

export const claimPayAttempt = (intentId: string) => (remembered?.intentId === intentId ? claim() : null);

/** For a payment whose page is gone without a word; null while one is on show. */
export const claimDismissedPayAttempt = () => (handoffs > 0 ? null : claim());
