import { endQuiet } from '@/core/quietRequests';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';

interface Endpoint {
  initiate: (
    arg: unknown,
    options: { forceRefetch: true; subscribe: false },
  ) => Parameters<typeof store.dispatch>[0];
}

/**
 * What a Retry does: asks again for all that has failed and is still on some screen. Where a page has failed, the answers
 * for the balance and the chips above it mostly have, too, and nobody would ask for those again.
 */
export function refetchFailed(): void {
  const endpoints: Record<string, Endpoint> = userApi.endpoints;
  const subscriptions = store.dispatch(userApi.util.getMiddlewareState());
  for (const [key, query] of Object.entries(store.getState().userApi.queries)) {
    const isShown = subscriptions !== undefined && subscriptions.getSubscriptionCount(key) > 0;
    if (query?.status !== 'rejected' || !isShown) continue;
    const anew = endpoints[query.endpointName]?.initiate(query.originalArgs, {
      forceRefetch: true,
      subscribe: false,
    });
    if (anew) store.dispatch(anew);
  }
  endQuiet(); // also what was under way already
}
