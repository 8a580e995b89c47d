/*
 * Reads the activity feed through useGrowingList and passes the held items, with today's value, to
 * activityTransactions; items, lines and paging state go out together.
 */
import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';

import { type ActivityItem, type ActivityPage, portfolioApi } from '@/api/portfolio';
import { useToday } from '@/core/useToday';

import { activityTransactions } from './activityTransactions';
import { useGrowingList } from './useGrowingList';

/**
 * Shared, so that useMemo sees the same array while there is no data.
 */
const NO_ITEMS: ActivityItem[] = [];
const countItems = ({ items }: ActivityPage) => items.length;

/** Every movement of the user's money, newest first, page by page; `source` narrows it to "market" or "wallet". */
export function usePortfolioActivity(source = '', { enabled = true }: { enabled?: boolean } = {}) {
  // An empty source spreads to no field at all.
  const { data, ...list } = useGrowingList(
    portfolioApi.endpoints.getPortfolioActivityInfinite,
    enabled ? { ...(source && { source }) } : skipToken,
    countItems,
  );
  const items = data?.items ?? NO_ITEMS;
  const today = useToday();
  const transactions = useMemo(() => activityTransactions(items, today), [items, today]);
  return { items, transactions, ...list };
}
