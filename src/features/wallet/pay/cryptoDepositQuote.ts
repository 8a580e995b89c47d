import { requestJson } from '@/api/request';
import { readRecord } from '@/core/read';

import { CRYPTO_PROVIDER } from './paySession';

export interface CryptoDepositQuote {
  /** What the provider asks for. */
  usdt: string;
  /** Rupees that about so much USDT is worth. */
  creditInr: string | null;
}

/** Null when there is none to be had: the deposit doesn't depend on it. */
export async function fetchCryptoDepositQuote(amount: string): Promise<CryptoDepositQuote | null> {
  try {
    const path = `/v1/pay/${CRYPTO_PROVIDER}/deposit-quote`;
    const { usdt, creditInr } = readRecord(await requestJson('pay', path, { query: { amount } }));
    if (typeof usdt !== 'string' || usdt === '') return null;
    return { usdt, creditInr: typeof creditInr === 'string' && creditInr ? creditInr : null };
  } catch {
    return null;
  }
}
