import { useCallback, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { MAX_MARKETS_PER_FILTER } from '@/api/filters';
import { useToast } from '@/core/show';

const NONE: readonly string[] = [];

/** The markets that the user has ticked, in that order. */
export function useSelection() {
  const { t } = useTranslation();
  const { show } = useToast();
  const [selection, setSelection] = useState(NONE);
  const latest = useRef(NONE); // two ticks may come before the next drawing, and the cards keep one and the same `toggle`
  const replace = useCallback((marketNos: readonly string[]) => {
    latest.current = marketNos;
    setSelection(marketNos);
  }, []);
  const clear = useCallback(() => replace(NONE), [replace]);
  const toggle = useCallback(
    (marketNo: string) => {
      const ticked = latest.current;
      if (ticked.includes(marketNo)) replace(ticked.filter((one) => one !== marketNo));
      else if (ticked.length < MAX_MARKETS_PER_FILTER) replace([...ticked, marketNo]);
      else show(t('filters.selectLimit', { max: MAX_MARKETS_PER_FILTER }), 'error');
    },
    [replace, show, t],
  );
  return { selection, toggle, clear };
}
