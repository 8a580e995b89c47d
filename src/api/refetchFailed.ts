import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';

interface Endpoint {
  initiate: (
    arg: unknown,
    options: { forceRefetch: true; subscribe: false },
  ) => Parameters<typeof store.dispatch>[0];
}

/**
 * Asks again for all that has failed. Where a page has, the answers for the balance and the chips above it mostly have,
 * too, and nobody would ask for those again.
 */
export function refetchFailed(): void {
  const endpoints: Record<string, Endpoint> = userApi.endpoints;
  for (const query of Object.values(store.getState().userApi.queries)) {
    if (query?.status !== 'rejected') continue;
    const anew = endpoints[query.endpointName]?.initiate(query.originalArgs, {
      forceRefetch: true,
      subscribe: false,
    });
    if (anew) store.dispatch(anew);
  }
}
