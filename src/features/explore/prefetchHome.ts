import { catalogApi } from '@/api/catalog';
import { cmsApi } from '@/api/cms';
import { eventsApi } from '@/api/events';
import { walletApi } from '@/api/wallet';
import { MOBILE_HOME_SCREEN_KEY } from '@/core/cmsContent';
import { store } from '@/core/store';
import { selectIsAuthenticated } from '@/core/store/auth';
import { LIST_PAGE_SIZE } from '@/features/feed/useListGrowth';

/** The first page as the home feed asks for it. */
const FIRST_EVENTS = { surface: 'home', fields: 'compact', limit: LIST_PAGE_SIZE, offset: 0 };

/** By then the page holds the answers itself; what nobody holds is dropped. */
const HELD_MS = 15_000;

/** Asks for what the home page opens with, long before that page can: first what is everybody's, then what is the user's. */
export async function prefetchHome(sessionRestored: Promise<void>): Promise<void> {
  const ask = store.dispatch;
  const everybodys = [
    ask(eventsApi.endpoints.listEventsInfinite.initiate(FIRST_EVENTS)),
    ask(cmsApi.endpoints.getCmsScreen.initiate(MOBILE_HOME_SCREEN_KEY)),
    ask(catalogApi.endpoints.getCatalogEventTypes.initiate()),
  ];
  await sessionRestored;
  const isSignedIn = selectIsAuthenticated(store.getState());
  const users = isSignedIn ? [ask(walletApi.endpoints.getWallet.initiate())] : [];
  setTimeout(() => [...everybodys, ...users].forEach((question) => question.unsubscribe()), HELD_MS);
}
