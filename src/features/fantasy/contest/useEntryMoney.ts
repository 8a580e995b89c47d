import { useEffect, useRef } from 'react';

import { TAG, userApi } from '@/core/requestCache';
import { useAppDispatch } from '@/core/store';

import type { FantasyEntry } from '../data/entries';

const STALE = [TAG.Wallet, TAG.PortfolioBundle, TAG.PortfolioActivity, TAG.FantasyMyEntries].map((type) => ({
  type,
  id: 'LIST',
}));

/** Asks for the balance anew whenever `state` changes; an empty one is not known yet. */
export function useMoneyAfter(state: string) {
  const dispatch = useAppDispatch();
  const known = useRef('');
  useEffect(() => {
    if (!state) return;
    if (known.current && known.current !== state) dispatch(userApi.util.invalidateTags(STALE));
    known.current = state;
  }, [state, dispatch]);
}

/** An entry that is paid, refunded or won moves money, and nobody tells. */
export function useEntryMoney(
  entries: readonly Pick<FantasyEntry, 'status'>[],
  matchStatus: string | undefined,
) {
  useMoneyAfter(
    entries.length > 0 && matchStatus ? [matchStatus, ...entries.map(({ status }) => status)].join() : '',
  );
}
