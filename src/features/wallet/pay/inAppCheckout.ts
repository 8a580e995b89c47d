/** The payment page on show, at most one. The host component draws it; whoever opened it waits for its end. */
import { createModuleStore } from '@/core/moduleStore';
import { onSignOut } from '@/core/session';

import { beginPayHandoff, endPayHandoff } from './payAttempt';
import { parsePayReturn, type PayReturn } from './payReturnAddress';

export type CheckoutResult = ({ type: 'return' } & PayReturn) | { type: 'dismiss' };

interface Shown {
  url: string;
  resolve: (result: CheckoutResult) => void;
}

const shown = createModuleStore<Shown | null>(null);

export const subscribeInAppCheckout = shown.subscribe;
export const readInAppCheckoutUrl = () => shown.get()?.url ?? null;

function end(result: CheckoutResult) {
  const ended = shown.get();
  shown.set(null);
  ended?.resolve(result);
}

export const dismissInAppCheckout = () => end({ type: 'dismiss' });
/** The page has led to `address`, the way back. */
export const returnFromInAppCheckout = (address: string) =>
  end({ type: 'return', ...parsePayReturn(address) });

export function presentInAppCheckout(url: string): Promise<CheckoutResult> {
  dismissInAppCheckout();
  return new Promise((resolve) => shown.set({ url, resolve }));
}

export const closeCheckout = dismissInAppCheckout;
onSignOut(closeCheckout);

export async function openCheckout(url: string): Promise<CheckoutResult> {
  beginPayHandoff();
  try {
    return await presentInAppCheckout(url);
  } finally {
    endPayHandoff();
  }
}
