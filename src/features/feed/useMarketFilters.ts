import { useTranslation } from 'react-i18next';

import { unwrapRtkError } from '@/api/adapters';
import {
  type MarketFilter,
  type SearchCriteria,
  useCreateMarketFilterMutation,
  useDeleteMarketFilterMutation,
  useGetMarketFiltersQuery,
  useRenameMarketFilterMutation,
  useToggleMarketInFilterMutation,
  useUpdateSavedSearchMutation,
} from '@/api/filters';
import { TAG, userApi } from '@/core/requestCache';
import { useToast } from '@/core/show';
import { useAppDispatch } from '@/core/store';
import { useAuthFetchEnabled } from '@/core/store/auth';

const NO_FILTERS: MarketFilter[] = [];

export function useMarketFilters() {
  const signedIn = useAuthFetchEnabled();
  // Not `data`: it outlives the sign-out and would show the last user's filters.
  const { currentData, isLoading, error, refetch } = useGetMarketFiltersQuery(undefined, { skip: !signedIn });
  return {
    filters: currentData ?? NO_FILTERS,
    loading: isLoading,
    error: unwrapRtkError(error),
    refetch: () => {
      if (signedIn) void refetch();
    },
  };
}

/** The changes that a user can make to the filters. None of them throws: a failure is told in a toast. */
export function useMarketFilterActions() {
  const { t } = useTranslation();
  const { show } = useToast();
  const dispatch = useAppDispatch();
  const [sendCreate, { isLoading: creating }] = useCreateMarketFilterMutation();
  const [sendRename] = useRenameMarketFilterMutation();
  const [sendCriteria] = useUpdateSavedSearchMutation();
  const [sendDelete] = useDeleteMarketFilterMutation();
  const [sendToggle] = useToggleMarketInFilterMutation();

  /** What the request brought, or null once its failure is told. */
  const valueOf = async <Value>(
    request: PromiseLike<{ data?: Value; error?: unknown }>,
  ): Promise<Value | null> => {
    const { data, error } = await request;
    if (error === undefined && data !== undefined) return data;
    show(unwrapRtkError(error)?.message || t('filters.genericError'), 'error');
    return null;
  };
  const succeeds = async (request: Parameters<typeof valueOf>[0]) => (await valueOf(request)) !== null;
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
      dispatch(userApi.util.invalidateTags([{ type: TAG.MarketFilters, id: 'LIST' }]));
      return added;
    },
  };
}
