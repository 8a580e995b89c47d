/*
 * Reads the account's restrictions from the server and serves them through the shared request
 * cache. The cached query runs the fetch, and the fetch hands the raw body to the coercion, which
 * puts a fallback in place of what is missing or unknown. So a body without a data record reads as
 * an account without restrictions.
 */
import { isRecord, readFlag, readOneOf, readRecord, readText, readTextAsSent } from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';

import { qraftReadFn } from './adapters';
import { readEveryRow } from './paging';
import { requestJson } from './request';

const SEVERITIES = ['none', 'review', 'soft_restrict', 'hard_block'] as const;
const CATEGORIES = ['account_security', 'wallet_verification', 'trading_safety'] as const;

export interface RiskItem {
  id: string;
  category: (typeof CATEGORIES)[number];
  /** Keys of the text catalogue. */
  titleKey: string;
  detailKey: string;
  since: string;
  affectsTrading: boolean;
}

/** Restrictions of the account; "hard_block" stops its trading. */
export interface RiskStatus {
  active: boolean;
  severity: (typeof SEVERITIES)[number];
  /** What the user quotes to the support. */
  supportReference: string | null;
  items: RiskItem[];
}

/**
 * One shared object stands for every answer without a data record, so nobody may change it in
 * place.
 */
export const EMPTY_RISK_STATUS: RiskStatus = {
  active: false,
  severity: 'none',
  supportReference: null,
  items: [],
};

export function coerceRiskStatus(body: unknown): RiskStatus {
  const { data } = readRecord(body);
  if (!isRecord(data)) return EMPTY_RISK_STATUS;
  // A row without an id is named by its place, the second one item-1, and an unknown category such
  // as weather reads as trading_safety.
  const items = readEveryRow(data.items, (item, index) => ({
    id: readText(item.id) || `item-${index}`,
    category: readOneOf(item.category, CATEGORIES, 'trading_safety'),
    titleKey: readText(item.titleKey),
    detailKey: readText(item.detailKey),
    since: readText(item.since) || new Date(0).toISOString(),
    affectsTrading: readFlag(item.affectsTrading),
  }));
  return {
    // A restriction that names no reason would leave the user without a way out.
    active: readFlag(data.active) && items.length > 0,
    severity: readOneOf(data.severity, SEVERITIES, 'none'),
    supportReference: readTextAsSent(data.supportReference),
    items,
  };
}

export const fetchMeRiskStatus = async (): Promise<RiskStatus> =>
  coerceRiskStatus(await requestJson('signedIn', '/v1/me/risk-status'));

/**
 * With keepUnusedDataFor at 0 the status is dropped once nothing uses it, so a later visit asks
 * the server again.
 */
export const riskStatusApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getMeRiskStatus: build.query<RiskStatus, void>({
      queryFn: () => qraftReadFn(fetchMeRiskStatus),
      providesTags: [{ type: TAG.MeRiskStatus, id: 'LIST' }],
      keepUnusedDataFor: 0,
    }),
  }),
});

export const { useGetMeRiskStatusQuery } = riskStatusApi;
