import type { TextKey } from '@/i18n/types';

import { PaySessionError } from './paySession';

export type MissingContact = 'email' | 'phone';

interface PayRefusal {
  /** To be linked before money can be taken out. */
  contact?: MissingContact;
  text?: TextKey;
}

/** By the names that the payment API gives them. */
const REFUSALS = new Map<string | undefined, PayRefusal>([
  ['amount_format', { text: 'wallet.enterAmount' }],
  ['deposits_disabled', { text: 'wallet.depositsUnavailable' }],
  ['withdrawals_disabled', { text: 'wallet.withdrawalsUnavailable' }],
  ['withdrawal_needs_email', { contact: 'email' }],
  ['withdrawal_needs_phone', { contact: 'phone' }],
]);

/** What the user has to know or do when a payment can't start; empty for what has no answer of its own. */
export const readPayRefusal = (failure: unknown): PayRefusal =>
  (failure instanceof PaySessionError && REFUSALS.get(failure.code)) || {};
