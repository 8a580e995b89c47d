/** Bonus offers for deposits, from the payment API. */
import { readAmountOrNull, readList, readOneOf, readRecord, readTextOrNull } from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';

import { qraftReadFn } from './adapters';
import { requestJson } from './request';

export interface DepositCoupon {
  code: string;
  rewardKind: 'fixed' | 'percent';
  fixedMinor: number | null;
  /** Of the deposit; 10000 is all of it. */
  percentBps: number | null;
  /** Largest bonus. */
  capMinor: number | null;
  /** Deposits for which the coupon counts. */
  minDepositMinor: number | null;
  maxDepositMinor: number | null;
  /** The wallet that gets the bonus. */
  creditWallet: 'bonus' | 'deposited';
  validUntil: string | null;
  usage: 'once' | 'multiple';
  /** The same on coupons that belong together. */
  groupKey: string | null;
}

/** An empty text was sent on purpose, unlike nothing at all. */
const readBonusFigure = (value: unknown) => (value === '' ? 0 : readAmountOrNull(value));

function readWholeMinor(value: unknown): number | null {
  const minor = readAmountOrNull(value);
  return minor !== null && Number.isSafeInteger(minor) && minor >= 0 ? minor : null;
}

export function coerceDepositCoupons(body: unknown): DepositCoupon[] {
  return readList(readRecord(body).coupons, (coupon) => {
    const { code } = coupon;
    const rewardKind = readOneOf(coupon.rewardKind, ['fixed', 'percent'] as const, null);
    if (typeof code !== 'string' || code === '' || !rewardKind) return null;
    return {
      code,
      rewardKind,
      fixedMinor: readBonusFigure(coupon.fixedMinor),
      percentBps: readBonusFigure(coupon.percentBps),
      capMinor: readBonusFigure(coupon.capMinor),
      minDepositMinor: readWholeMinor(coupon.minDepositMinor),
      maxDepositMinor: readWholeMinor(coupon.maxDepositMinor),
      creditWallet: readOneOf(coupon.creditWallet, ['deposited'] as const, 'bonus'),
      validUntil: readTextOrNull(coupon.validUntil),
      usage: readOneOf(coupon.usage, ['multiple'] as const, 'once'),
      groupKey: readTextOrNull(coupon.groupKey),
    };
  });
}

export const listDepositCoupons = async (): Promise<DepositCoupon[]> =>
  coerceDepositCoupons(await requestJson('pay', '/v1/pay/coupons'));

/** The offer behind a code that the user typed; null when there is none. */
export async function lookupDepositCoupon(code: string): Promise<DepositCoupon | null> {
  const body = await requestJson('pay', '/v1/pay/coupons/lookup', { query: { code } });
  return coerceDepositCoupons({ coupons: [readRecord(body).coupon] })[0] ?? null;
}

export const couponsApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    listDepositCoupons: build.query<DepositCoupon[], void>({
      queryFn: () => qraftReadFn(listDepositCoupons),
      providesTags: [{ type: TAG.DepositCoupons, id: 'LIST' }],
    }),
  }),
});

export const { useListDepositCouponsQuery } = couponsApi;
