import { useTranslation } from 'react-i18next';

import { filtersApi, type MarketFilter, type SearchCriteria } from '@/api/filters';
import { invalidateMarketFilters } from '@/api/invalidation';
import { useServerChange } from '@/api/useServerChange';
import { useSignedInRead } from '@/api/useSignedInRead';
import { isMissing } from '@/core/errors';
import { useToast } from '@/core/show';

const { endpoints } = filtersApi;
const NO_FILTERS: MarketFilter[] = [];

export function useMarketFilters() {
  const read = useSignedInRead(endpoints.getMarketFilters, undefined);
  const { data: filters = NO_FILTERS, loading, error, refetch } = read;
  return { filters, loading, error, refetch };
}

/** The changes that a user can make to the filters. None of them throws: a failure is told in a toast. */
export function useMarketFilterActions() {
  const { t } = useTranslation();
  const { show } = useToast();
  const { mutateAsync: sendCreate, isPending: creating } = useServerChange(endpoints.createMarketFilter);
  const { mutateAsync: sendRename } = useServerChange(endpoints.renameMarketFilter);
  const { mutateAsync: sendCriteria } = useServerChange(endpoints.updateSavedSearch);
  const { mutateAsync: sendDelete } = useServerChange(endpoints.deleteMarketFilter);
  const { mutateAsync: sendToggle } = useServerChange(endpoints.toggleMarketInFilter);

  /** What the request brought, or null once its failure is told. */
  const valueOf = async <Value>(change: Promise<Value>): Promise<Value | null> => {
    try {
      return await change;
    } catch (error) {
      show((error instanceof Error && error.message) || t('filters.genericError'), 'error');
      if (isMissing(error)) invalidateMarketFilters(); // deleted on another phone, it would stay in all menus
      return null;
    }
  };
  const succeeds = async (request: Promise<unknown>) => (await valueOf(request)) !== null;
  const toggleMarket = (id: string, marketNo: string, add: boolean) =>
    succeeds(sendToggle({ id, marketNo, add }));

  return {
    creating,
    create: (name: string, criteria?: SearchCriteria) => valueOf(sendCreate({ name, criteria })),
    rename: (id: string, name: string) => valueOf(sendRename({ id, name })),
    saveSearchCriteria: (id: string, criteria: SearchCriteria) => valueOf(sendCriteria({ id, criteria })),
    remove: (id: string) => succeeds(sendDelete(id)),
    toggleMarket,
    /** One after the other, up to the first that fails. Tells how many are in the filter now. */
    addMarkets: async (id: string, marketNos: readonly string[]) => {
      let added = 0;
      for (const marketNo of marketNos) {
        if (!(await toggleMarket(id, marketNo, true))) break;
        added += 1;
      }
      invalidateMarketFilters();
      return added;
    },
  };
}
