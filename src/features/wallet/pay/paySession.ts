import { request } from '@/api/request';
import { readRecord } from '@/core/read';

import { isSafeCheckout } from './checkoutAddress';
import type { PayDirection } from './payAmount';

/** Which balance a withdrawal draws on. */
export type PaySource = 'opinion' | 'fantasy' | 'affiliate';

/** The outside provider of crypto payments. */
export const CRYPTO_PROVIDER = 'cipherbc';

export interface PaySessionRequest {
  direction: PayDirection;
  /** As `formatPayAmount` writes it. */
  amount: string;
  returnUrl: string;
  source?: PaySource;
  couponCode?: string;
  provider?: typeof CRYPTO_PROVIDER;
  /** Where a crypto withdrawal goes. */
  cryptoAddress?: string;
}

export interface PaySession {
  checkoutUrl: string;
  /** Comes back on the return address. */
  intentId: string;
}

export class PaySessionError extends Error {
  override name = 'PaySessionError';

  constructor(
    message: string,
    /** 0 when nothing was asked of the server. */
    readonly status: number,
    readonly code?: string,
  ) {
    super(message);
  }
}

const textOrNothing = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** What a refusal of the payment API says; an answer that isn't one says nothing. */
export async function readErrorBody(response: Response): Promise<{ code?: string; message?: string }> {
  const { code, message } = readRecord(await response.json().catch(() => null));
  return { code: textOrNothing(code), message: textOrNothing(message) };
}

async function refusal(response: Response) {
  const { code, message } = await readErrorBody(response);
  return new PaySessionError(message || `HTTP ${response.status}`, response.status, code);
}

const CREATED = 201;

function readPaySession(body: unknown): PaySession {
  const { checkoutUrl, intentId } = readRecord(body);
  // The checkout would open no other address either, and only show an empty page.
  if (typeof checkoutUrl === 'string' && isSafeCheckout(checkoutUrl)) {
    const url = new URL(checkoutUrl);
    if (typeof intentId === 'string' && intentId && !url.username && !url.password)
      return { checkoutUrl: url.href, intentId };
  }
  throw new PaySessionError('Checkout could not be started.', CREATED);
}

/** Begins a deposit or a withdrawal. */
export async function createPaySession({
  direction,
  amount,
  returnUrl,
  source,
  couponCode,
  provider,
  cryptoAddress,
}: PaySessionRequest): Promise<PaySession> {
  const isDeposit = direction === 'payin';
  const response = await request('pay', '/v1/pay/sessions', {
    method: 'POST',
    body: {
      direction,
      amount,
      returnUrl,
      ...(!isDeposit && source && { source }),
      ...(isDeposit && couponCode && { couponCode }),
      ...(provider && { provider }),
      ...(!isDeposit && cryptoAddress && { cryptoAddress }),
    },
    failure: refusal,
  });
  if (response.status !== CREATED) throw await refusal(response);
  return readPaySession(await response.json().catch(() => null));
}
