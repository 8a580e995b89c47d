import { path, request } from '@/api/request';
import { ApiError } from '@/core/errors';
import { isOutcomeUnknown } from '@/core/outcome';
import { readRecord } from '@/core/read';

import { readErrorBody } from '../pay/paySession';

const OUTCOMES = {
  ok: 'cancelled',
  already_done: 'cancelled',
  release_pending: 'release_pending',
  operator_attention: 'operator_attention',
} as const;

/** Cancelled with the money back, cancelled with the money on its way, or left for somebody to look at. */
export type WithdrawalCancelOutcome = (typeof OUTCOMES)[keyof typeof OUTCOMES];

const isOutcome = (text: unknown): text is keyof typeof OUTCOMES =>
  typeof text === 'string' && Object.hasOwn(OUTCOMES, text);

export class CancelWithdrawalError extends ApiError {
  override name = 'CancelWithdrawalError';

  constructor(
    message: string,
    status: number,
    /** The server's own word for why. */
    readonly code?: string,
  ) {
    super(message, status);
  }

  /** The server said no. Otherwise it may have cancelled all the same: a gateway answered, or the line was cut. */
  get isRefusal(): boolean {
    return this.status < 300 ? this.code !== undefined : !isOutcomeUnknown(this);
  }
}

async function refusal(response: Response) {
  const { code, message } = await readErrorBody(response);
  return new CancelWithdrawalError(message || `HTTP ${response.status}`, response.status, code);
}

/** Asked for twice, it is done once. */
export async function cancelPayWithdrawal(paymentRequestId: string): Promise<WithdrawalCancelOutcome> {
  const response = await request('payUngated', path`/v1/pay/withdrawals/${paymentRequestId}/cancel`, {
    method: 'POST',
    failure: refusal,
  });
  const { outcome } = readRecord(await response.json().catch(() => null));
  if (isOutcome(outcome)) return OUTCOMES[outcome];
  const code = typeof outcome === 'string' ? outcome : undefined;
  throw new CancelWithdrawalError('Withdrawal was not cancelled', response.status, code);
}
