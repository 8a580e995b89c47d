import { useEffect, useRef } from 'react';

import { TAG, userApi } from '@/core/requestCache';
import { useAppDispatch } from '@/core/store';

import type { FantasyEntry } from '../data/entries';

const STALE = [TAG.Wallet, TAG.PortfolioActivity, TAG.FantasyMyEntries].map((type) => ({ type, id: 'LIST' }));

/** An entry that is paid, refunded or won moves money, and nobody tells: the balance is asked for anew. */
export function useEntryMoney(
  entries: readonly Pick<FantasyEntry, 'status'>[],
  matchStatus: string | undefined,
) {
  const dispatch = useAppDispatch();
  const state =
    entries.length > 0 && matchStatus ? [matchStatus, ...entries.map(({ status }) => status)].join() : '';
  const known = useRef('');
  useEffect(() => {
    if (!state) return;
    if (known.current && known.current !== state) dispatch(userApi.util.invalidateTags(STALE));
    known.current = state;
  }, [state, dispatch]);
}
